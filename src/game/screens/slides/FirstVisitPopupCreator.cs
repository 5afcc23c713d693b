/*
 * Runs a coroutine that waits for a quiet moment on the enclosing screen and then shows the
 * introduction slides. On the home screen, a receivable login bonus and its popup go first.
 */
namespace Orvane;

/// <summary>Introduces the screen that it is part of, the first time that the player opens it after the tutorial.</summary>
public sealed class FirstVisitPopupCreator : Component
{
    private const double Delay = 0.5;

    private readonly string _name = "";
    private readonly string _title = "";
    private readonly Sprite[] _sprites = [];

    private static User Player => GameData.Instance.Player;

    protected override void OnFirstFrame()
    {
        if (Player.IsTutorialFinished)
            Start(ShowWhenReady());
    }

    private IEnumerator<Wait> ShowWhenReady()
    {
        yield return Wait.Frame;
        if (Object.InParents<Homes.Home>() is { } home && Player.ReceivableLoginBounes())
            yield return Wait.While(() => Player.ReceivableLoginBounes() || home.isShowingLoginBonusPopup);
        var screen = Object.InParents<Frameworks.Controller>()!;
        // The screen must be undisturbed both before and after the delay. If something disturbs it
        // within the half second, the wait starts again.
        do
        {
            yield return Wait.While(() => !screen.IsUndisturbed);
            yield return Wait.Seconds(Delay);
        }
        while (!screen.IsUndisturbed);
        // The visit is recorded only after the waits, and the popup is created only if SetVisited
        // returns true.
        if (GameData.Instance.SetVisited(_name))
            CreatePopup();
    }

    private void CreatePopup() =>
        PopupController.Create<SpriteImagePopupController>(
            new SpriteImagePopupParameter { title = _title, sprites = _sprites, isUnasked = true });
}
