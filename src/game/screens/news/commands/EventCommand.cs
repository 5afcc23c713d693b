namespace Orvane.Informations;

/// <summary>Opens an event's world, if the event is running.</summary>
public sealed class EventCommand(int stageId) : ICommand
{
    public void Execute(InformationBrowser browser)
    {
        if (GameData.Instance.Chapters.GetEventWorlds().FirstOrDefault(world => world.id == stageId) is { } world)
            Homes.Home.OpenWorld(world);
    }
}
