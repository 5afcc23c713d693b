/*
 * Opens screens, popups, the film and slides for the tutorial, and drops battle data or the
 * netplay connection between steps. SceneSwitcher runs WillPlayRoutine, reads Parameter, creates
 * the screen or popup and waits for its completion callback; subclasses change only the parameter
 * or the preparation. The other waiting actions also start with a false flag, which a callback or
 * a static setter turns true.
 */
using Orvane.Assets;

namespace Orvane.ScenarioActions;

/// <summary>Opens a screen or popup and waits for the end of the transition.</summary>
public class SceneSwitcher : ScenarioActionForm
{
    [RefersTo(typeof(Template))]
    public readonly string sceneName = "";
    public readonly bool isPopup;

    /// <summary>
    /// Read after WillPlayRoutine has finished, so an override may rely on what that routine set
    /// up.
    /// </summary>
    protected virtual ControllerParameter? Parameter => null;

    public override IEnumerator<Wait> ExecuteRoutine()
    {
        // Must finish before the screen is created: for a battle this is what guarantees that the
        // room has been joined.
        yield return Wait.For(WillPlayRoutine());
        var isCompleted = false;
        // Both branches take the same two callbacks. The first ends the wait below; the second
        // aborts the whole scenario, so the wait need not handle that case.
        if (isPopup)
            PopupController.Create(sceneName, Parameter, (_, _) => isCompleted = true, (_, _) => ScenarioPlayer.Abort());
        else
            Frameworks.Controller.Create(sceneName, Parameter, (_, _) => isCompleted = true, (_, _) => ScenarioPlayer.Abort());
        yield return Wait.For(Until(() => isCompleted));
    }

    protected virtual IEnumerator<Wait> WillPlayRoutine()
    {
        yield return Wait.Frame;
    }
}

public sealed class TitleSceneSwitcher : SceneSwitcher
{
    private readonly TitleParameter.Restriction _restriction;

    protected override ControllerParameter Parameter => new TitleParameter { restriction = _restriction };
}

public sealed class HomeSceneSwitcher : SceneSwitcher
{
    private readonly bool _visibleDrRezo;
    private readonly QuestType _questType = QuestType.Normal;

    protected override ControllerParameter Parameter
    {
        get
        {
            var quest = QuestParameterFactory.Create(_questType)!;
            quest.visibleDrRezo = _visibleDrRezo;
            return quest;
        }
    }
}

/// <summary>Starts a solo battle with the chapter's own deck and ship. The server is not told.</summary>
public sealed class BattleSceneSwitcher : SceneSwitcher
{
    private readonly ChapterContainer _chapter = new();

    /// <summary>
    /// Reading this property has side effects: it builds a new parameter, makes it the current
    /// battle data and saves it. The base routine reads it once per run, in whichever branch it
    /// takes; another read would replace and save the data again.
    /// </summary>
    protected override ControllerParameter Parameter
    {
        get
        {
            var quest = QuestParameterFactory.Create(_chapter.Form!.Quest!.QuestType)!;
            quest.Chapter = new Chapter(_chapter.Id);
            var battle = new BattleParameter { battleMode = BattleMode.Single, questParameter = quest, sharedProperty = new() };
            // Set comes before Save because Save is called on BattleData.Instance.
            BattleData.Set(battle);
            BattleData.Instance.Save(isUpdatingBattleDataBeforeSaving: false);
            return battle;
        }
    }

    /// <summary>
    /// Replaces the base routine's one-frame wait with joining a room.
    /// </summary>
    protected override IEnumerator<Wait> WillPlayRoutine()
    {
        // Offline mode is switched on before the room is requested, and the routine then waits
        // until the client reports being in it. The menu is hidden only after that, just before
        // the battle screen is created.
        Netplay.Client.IsOffline = true;
        NetplayManager.Instance!.CreateRoom(new Dictionary<string, object?>(), Consts.MaxPlayerCountInMultiplay, _ => { });
        yield return Wait.For(Until(() => Netplay.Client.IsInRoom));
        MenuController.Menu?.Object.ActiveSelf = false;
    }
}

/// <summary>Plays the opening film until it ends or is skipped.</summary>
public sealed class Mp4Movie : ScenarioActionForm
{
    /// <summary>
    /// Static, so that code without a reference to this action can end the film; the value itself
    /// lives in the current ScenarioState.
    /// </summary>
    public static bool isFinished
    {
        get => ScenarioState.Current.IsMovieFinished;
        set => ScenarioState.Current.IsMovieFinished = value;
    }

    public override IEnumerator<Wait> ExecuteRoutine()
    {
        // Reset before the popup opens, since a true value left by an earlier showing would end
        // the wait at once.
        isFinished = false;
        PopupController.Create<OpeningMovieController>(new OpeningMovieParameter { closeType = OpeningMovieParameter.CloseType.CameraOff });
        yield return Wait.Until(() => isFinished);
    }
}

/// <summary>Shows slides until the player closes them.</summary>
public sealed class DescriptionImage : ScenarioActionForm
{
    private readonly string _title = "";
    private readonly SpriteContainers _sprites = new();

    public override IEnumerator<Wait> ExecuteRoutine()
    {
        var isCompleted = false;
        PopupController.Create<SpriteImagePopupController>(
            new SpriteImagePopupParameter { title = _title, sprites = _sprites.Assets, onCompleted = () => isCompleted = true });
        yield return Wait.Until(() => isCompleted);
    }
}

public sealed class WaitingClosePopup : ScenarioActionForm
{
    [RefersTo(typeof(Template))]
    private readonly string _sceneName = "";

    public override IEnumerator<Wait> ExecuteRoutine()
    {
        var isClosed = false;
        PopupController.AddClosedHandler(_sceneName, () => isClosed = true);
        try
        {
            yield return Wait.Until(() => isClosed);
        }
        finally
        {
            // Runs after the popup closes and also if the routine is disposed while waiting.
            // Removal goes by scene name, not by the handler itself.
            PopupController.RemoveClosedHandler(_sceneName);
        }
    }
}

/// <summary>Does nothing; the pause is the record's idle time.</summary>
public sealed class WaitingSecond : ScenarioActionForm;

public sealed class BattleDataRemover : ScenarioActionForm
{
    protected override void Execute() => BattleData.Instance.Remove(isClearInstance: true);
}

public sealed class DisconnectNetplay : ScenarioActionForm
{
    protected override void Execute() => NetplayManager.Instance!.Disconnect();
}

/// <summary>Records how the guide should be shown. Nothing reads the values at present.</summary>
public sealed class DrParameter : ScenarioActionForm
{
    internal const string DefaultFace = "navi000";

    private readonly bool _show;
    private readonly string _faceName = DefaultFace;

    public static bool ShowDrRezo => ScenarioState.Current.ShowDrRezo;
    public static string FaceName => ScenarioState.Current.FaceName;

    /// <summary>
    /// Both values go into the current ScenarioState, where the static properties above read them,
    /// so they outlast this action.
    /// </summary>
    protected override void Execute() => (ScenarioState.Current.ShowDrRezo, ScenarioState.Current.FaceName) = (_show, _faceName);
}
