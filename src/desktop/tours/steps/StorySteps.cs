/*
 * Opens a story and taps through it line by line. Read looks at the story's state in each round
 * and picks one short sequence of frames: read a new line, wait, or tap. Its deadline covers the
 * whole story and is checked between these sequences.
 */
using Orvane.Commons;
using Orvane.Frameworks;
using Orvane.Stories;

namespace Orvane.Desktop;

/// <summary>Steps that open and read stories.</summary>
internal static class StorySteps
{
    private const double LongestStory = 600;

    /// <summary>Opens a story that returns to the home screen.</summary>
    [Step("story open", Settles = true)]
    private static IEnumerable<int> Open(TourPlayer player, int storyId)
    {
        Controller.Create<StoryController>(
            new StoryParameter { storyId = storyId, onComplete = () => Controller.Create<HomeController>() });
        return [];
    }

    /// <summary>Reads the open story to its end. With a name, takes a picture of every line: NAME-01, NAME-02 and so on.</summary>
    [Step("story read", Settles = true)]
    private static IEnumerable<int> Read(TourPlayer player, string pictures = "")
    {
        var story = StoryPlayer.Instance ?? throw new TourException("No story is open.");
        var deadline = player.Game.Time.Real + LongestStory;
        var count = 0;
        while (!story.IsFinished)
        {
            if (player.Game.Time.Real > deadline)
                throw new TourException($"The story is stuck at action {story.ActionId}.");
            // An unread line is read and numbered, the count rising only when pictures are wanted.
            // Otherwise it waits one frame while the game takes no input, and taps to move on when
            // it does.
            var frames = StoryLogHelper.Instance.CurrentLogPanel is { AlreadyRead: false } panel
                ? ReadLine(player, panel, pictures.Length > 0 ? $"{pictures}-{++count:D2}" : null)
                : player.Game.Events.IsOn ? [0] : Tap(player);
            foreach (var frame in frames)
                yield return frame;
        }
    }

    private static IEnumerable<int> ReadLine(TourPlayer player, LogPanel panel, string? picture)
    {
        var actors = StorySSHelper.Instance.FindAll();
        // The line counts as finished when the caption is complete and no actor is walking. An
        // actor destroyed meanwhile is ignored, so it cannot hold up the story.
        var typed = player.Until(
            () => !panel.IsCaptioning && !actors.Any(actor => actor is { IsDestroyed: false, IsWalking: true }),
            "The line never ends.");
        // The picture must come before the tap, because the tap moves the story on.
        return typed.Concat(player.Settle()).Concat(picture is null ? [] : ScreenSteps.Picture(player, picture)).Concat(Tap(player));
    }

    private static IEnumerable<int> Tap(TourPlayer player) => player.Input.Hold(new System.Numerics.Vector2(320, 700), seconds: 0);
}
