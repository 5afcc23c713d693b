using Orvane.Assets;

namespace Orvane;

/// <summary>The open rooms of one chapter, nearest first. Takes a <see cref="QuestParameter"/>.</summary>
public sealed class RoomSelectController : AppController
{
    public static string PrefabName => "RoomSelect";

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= NormalQuestParameter.OfFirstChapter();
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        if (((QuestParameter)parameter!).world is { } world)
            Form.AddToRequest<StageForm>(world.Areas.Select(area => area.id).Append(world.id), Asset.DependencyMode.WithChild);
        MusicHelper.AddMainToRequest();
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnBackKey()
    {
        if (!LoadingPopupController.Exists)
            OnClose();
    }

    public void OnClose()
    {
        NetplayManager.Instance!.Abort();
        // The password popup may have been open, with its host's progress in the parameter.
        ((QuestParameter)parameter!).UseOwnChapter();
        Create<QuestDeckSelectController>(parameter);
    }
}
