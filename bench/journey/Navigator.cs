/*
 * Drives the player's hand to a footer tab, to home or to the deck selection of a chapter.
 * OpenDeck picks the route by quest type: three types go through home and the world's page, the
 * others through the map, which is reused if it is already open. ClearTheWay runs around the
 * changes of screen, because a popup or story in front would get in the way of the next tap. A
 * world, page or map that cannot be reached ends in a TourException.
 */
using System.Numerics;
using Orvane.AreaSelects;
using Orvane.Commons;
using Orvane.Homes;
using Orvane.Stages;

namespace Orvane.Bench;

/// <summary>Finds the way from screen to screen, and deals with the popups and stories on the way.</summary>
internal sealed class Navigator(Hand hand)
{
    private const int MaxInterruptions = 60;

    private static readonly Vector2 Island = new(292, 650);
    private static readonly Vector2 AboveLoginSheet = new(320, 1000);

    private GameObject Scene => hand.Player.Game.Scene.Root;

    /// <summary>Reads stories and closes popups until a screen is in front, or a popup that the caller wants.</summary>
    public void ClearTheWay(Func<bool>? isWanted = null)
    {
        // Without isWanted the comparison is null != true, which holds, so popups and stories are
        // dismissed alike. Front is read anew each round, since closing one may reveal another.
        for (var count = 0; Hand.Front is PopupController or StoryController && isWanted?.Invoke() != true; count++)
        {
            if (count == MaxInterruptions)
                throw new TourException($"{Hand.Front.Object.Name} does not close. On the screen: {hand.Player.ScreenText}");
            Dismiss();
        }
    }

    /// <summary>Goes to the screen of a footer tab.</summary>
    public void OpenTab(string tab)
    {
        ClearTheWay();
        // A screen without the tab gets one step back, which must lead to a screen that has it.
        if (Hand.Front is not HomeController && !hand.CanTap(tab))
            hand.Back();
        ClearTheWay();
        hand.Tap(tab);
    }

    public void GoHome()
    {
        ClearTheWay();
        if (Hand.Front is not HomeController)
            OpenTab("HomeTab");
        ClearTheWay();
    }

    /// <summary>Goes to the deck selection of a solo battle.</summary>
    public void OpenDeck(ChapterForm chapter)
    {
        // Details already open for this chapter stay, so that the default case can skip the map.
        ClearTheWay(() => ShowsDetailsOf(chapter));
        switch (chapter.Quest!.QuestType)
        {
            case QuestType.Advent:
                OpenWorld(chapter.World!);
                hand.Tap("StartBtn", "SingleBtn");
                break;
            case QuestType.Challenge:
                OpenWorld(chapter.World!);
                hand.Pick($"Chapter{chapter.id}");
                hand.Tap("ChallengeBtn");
                break;
            case QuestType.Running:
                OpenWorld(chapter.World!);
                hand.Tap("StartBtn");
                TapOnMap($"Level{((RunningArea)chapter.Area!).Lv}");
                hand.Tap($"Chapter{chapter.id}", "BattleBtn");
                break;
            default:
                if (!ShowsDetailsOf(chapter))
                    OpenOnMap(chapter);
                hand.Tap("SingleBtn");
                break;
        }
    }

    private static bool ShowsDetailsOf(ChapterForm chapter) =>
        Hand.Front is ChapterDetailController { parameter: QuestParameter quest } && quest.Chapter?.Id == chapter.id;

    private void Dismiss()
    {
        switch (Hand.Front)
        {
            case StoryController:
                hand.Step("story read");
                hand.Look();
                break;
            // The guard covers both types: with a CloseBtn within reach, they fall to the default
            // case.
            case LoginSheetController or SpecialLoginBonusPopupController when !hand.CanTap("CloseBtn"):
                hand.TapAt(AboveLoginSheet);
                break;
            default:
                hand.Back();
                break;
        }
    }

    private void OpenWorld(World world)
    {
        GoHome();
        // If the scene has no page of this world, the button is tapped once and FindPage searches
        // again.
        if (FindPage() is null)
            hand.Tap("QuestChangeBtn");
        // The page must be on the screen first, because Island is a fixed point, whichever world
        // is shown there.
        hand.TurnTo(FindPage() ?? throw new TourException($"Home does not show world {world.id}."), "PrevWorldBtn", "NextWorldBtn");
        hand.TapAt(Island);
        ClearTheWay();

        GameObject? FindPage() => Scene.AllInChildren<WorldPage>().Find(page => page.Form.id == world.id)?.Object;
    }

    private void OpenOnMap(ChapterForm chapter)
    {
        if (Hand.Front is not AreaSelectController { parameter: QuestParameter quest } || quest.world?.id != chapter.World!.id)
            OpenWorld(chapter.World!);
        var map = RootObject.GetInstance<AreaSelect>() ?? throw new TourException($"The map of chapter {chapter.id} did not open.");
        // Each tap waits until the screen is at rest, so the test reads the new difficulty.
        while (chapter is Chapters.Normal && map.DifficultySelecter.Difficulty != chapter.Difficulty)
            hand.Tap("DifficultyBtn");
        TapOnMap($"Chapter{chapter.id}");
    }

    private void TapOnMap(string name)
    {
        hand.TurnTo(hand.Player.Input.Find(name), "PrevAreaBtn", "NextAreaBtn");
        hand.Tap(name);
    }
}
