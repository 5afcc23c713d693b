using System.Numerics;
using Orvane.Battles;
using Orvane.QuestDeckSelects;

namespace Orvane.ScenarioActions;

public sealed class WaitingTapPosition : WaitingTap;

public sealed class WaitingTapDuverePanel : WaitingTap
{
    private readonly int _slotId;

    protected override void OnTapCollider() => Battle.Instance.DuverePanel.SetActiveUnitButton(_slotId);
}

/// <summary>Fires the bomb, but not after a time-out. A <see cref="JudgeTapBeam"/> tells the two apart.</summary>
public sealed class WaitingTapBeam : WaitingTap
{
    protected override void OnTapCollider()
    {
        ScenarioState.Current.TappedBeam = !IsTimeout;
        if (!IsTimeout)
            Battle.Instance.Energy.OnPressBombButton();
    }
}

/// <summary>A tap on a menu screen, whose template lays out the area.</summary>
public abstract class WaitingTapForHome<TView> : WaitingTap
    where TView : RootObject
{
    protected static TView View => RootObject.GetInstance<TView>()!;

    /// <summary>Two opposite corners of the area, in world units.</summary>
    protected abstract (Vector3, Vector3) Corners { get; }

    protected override Box? PrepareCollider() =>
        RootObject.GetInstance<TView>()?.Object.InChildren<Camera>() is { } camera && Corners is var (corner, opposite)
            ? ToScreen(camera, corner, opposite)
            : null;

    protected static (Vector3, Vector3) CornersOf(Rectangle area) => CornersOf(area.Object, area.Box.Min, area.Box.Max);

    protected static (Vector3, Vector3) CornersOf(BoxCollider area) =>
        CornersOf(area.Object, area.Offset - area.Size / 2, area.Offset + area.Size / 2);

    private static (Vector3, Vector3) CornersOf(GameObject owner, Vector2 min, Vector2 max) =>
        (owner.ToWorld(new Vector3(min, 0)), owner.ToWorld(new Vector3(max, 0)));
}

/// <summary>Opens the map of the first world, which begins with its story.</summary>
public sealed class WaitingTapWorld : WaitingTapForHome<Homes.Home>
{
    protected override (Vector3, Vector3) Corners => CornersOf(View.tutorialTapArea);

    protected override void OnTapCollider() => Homes.Home.CreateQuestController(
        GameData.Instance.Chapters.GetNormalWorlds().First(), QuestParameterFactory.Create(QuestType.Normal)!);
}

/// <summary>A fixed square at the lower left of the home screen. The tap does nothing by itself.</summary>
public sealed class WaitingTapGachaFromHome : WaitingTap
{
    protected override Box? PrepareCollider() => RootObject.GetInstance<Homes.Home>()?.Object.InChildren<Camera>() is { } camera
        ? ToScreen(camera, new Vector3(-2.8f, -4, 0), new Vector3(-1.8f, -5, 0))
        : null;
}

public sealed class WaitingTapArea : WaitingTapForHome<AreaSelects.AreaSelect>
{
    protected override (Vector3, Vector3) Corners => CornersOf(View.tutorialTapArea);

    protected override void OnTapCollider() => View.Object.InChildren<AreaSelects.ChapterPanel>()!.OnPressPanel();
}

public sealed class WaitingTapSolo : WaitingTapForHome<ChapterDetails.ChapterDetail>
{
    protected override (Vector3, Vector3) Corners => CornersOf(View.tutorialTapArea);

    protected override void OnTapCollider() => View.OnPressSingleBtn();
}

public sealed class WaitingTapQuestDeckSelect : WaitingTapForHome<QuestDeckSelect>
{
    protected override (Vector3, Vector3) Corners => CornersOf(View.tutorialTapArea);

    // As the last action, it starts the battle only after the server has accepted the completion. Otherwise the battle's screen
    // would replace an error dialog of that request, and the player would go on with the tutorial unfinished.
    protected override void OnTapCollider()
    {
        if (nextScenarioId < 1)
            Net.Instance.Next(View.OnPressStartButton);
        else
            View.OnPressStartButton();
    }
}

public sealed class WaitingTapPartyTop : WaitingTapForHome<PartyTops.PartyTop>
{
    protected override (Vector3, Vector3) Corners => CornersOf(View.tutorialTapArea);

    protected override void OnTapCollider() => View.OnPressTeamBtn();
}
