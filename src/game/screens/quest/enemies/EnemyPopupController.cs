namespace Orvane;

/// <summary>Lists every kind of enemy in a chapter. Takes a <see cref="QuestParameter"/>.</summary>
public sealed class EnemyPopupController : PopupController
{
    public static string PrefabName => "EnemyPopup";

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= NormalQuestParameter.OfFirstChapter();
        base.OnWillAppear(ref parameter, completion);
    }
}
