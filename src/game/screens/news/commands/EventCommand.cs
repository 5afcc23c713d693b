namespace Orvane.Informations;

/// <summary>Opens an event's world, if the event is running.</summary>
public sealed class EventCommand(int stageId) : ICommand
{
    public void Execute(InformationBrowser browser)
    {
        if (GameData.Instance.Chapters.GetEventWorlds().FirstOrDefault(world => world.id == stageId) is not { } world)
            return;
        if (world is Stages.WorldEventWorld { IsLocked: true, ClearWorld: { } required })
            PopupHelper.PopupLockedQuest(required.displayName);
        else if (QuestParameterFactory.Create(world.Quest!.QuestType) is { } parameter)
            Homes.Home.CreateQuestController(world, parameter);
    }
}
