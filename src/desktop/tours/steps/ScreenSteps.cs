/*
 * Checks the text and controls that a player can see, and takes pictures. Text checks read the
 * screen afresh through ScreenReader, while target checks keep only matches in the front screen. A
 * failed check throws a TourException, mostly with the text on the screen added to explain it.
 */
using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>Steps that check what is on the screen.</summary>
internal static class ScreenSteps
{
    /// <summary>
    /// As an iterator it does nothing until enumerated, so callers can build the sequence early, as
    /// the story step does, and still get the picture at its turn. Layout faults are reported under
    /// the picture's name, and the idle check comes last because it takes frames of its own.
    /// </summary>
    [Step("picture", Settles = true)]
    internal static IEnumerable<int> Picture(TourPlayer player, string name)
    {
        yield return 0;
        player.Tour.TakePicture(name);
        player.CheckRedrawing();
        foreach (var fault in LayoutCheck.Run(player.Game))
            player.Tour.Report($"{name}: {fault}");
        foreach (var frame in IdleCheck.Run(player))
            yield return frame;
    }

    [Step("expect", Settles = true)]
    private static void Expect(TourPlayer player, string text) =>
        Check(player, Texts(player).Any(shown => shown.Contains(text)), $"\"{text}\" is not readable.");

    /// <summary>
    /// Also passes when the screen shows no text at all.
    /// </summary>
    [Step("expect no", Settles = true)]
    private static void ExpectNo(TourPlayer player, string text) =>
        Check(player, !Texts(player).Any(shown => shown.Contains(text)), $"\"{text}\" is readable.");

    [Step("expect in", Settles = true)]
    private static void ExpectIn(TourPlayer player, string name, string text)
    {
        // Read once into an array, so that the check and the failure message describe the same
        // texts.
        var texts = TextsIn(player, name).ToArray();
        var contents = string.Join(" | ", texts.Select(shown => shown.Content));
        if (!texts.Any(shown => shown.Contains(text)))
            throw new TourException($"\"{text}\" is not readable in {name}, only: {contents}");
    }

    [Step("expect count", Settles = true)]
    private static void ExpectCount(TourPlayer player, Target target, int count)
    {
        // Matches outside the front screen do not count, so a count of 0 means absent from the
        // front, not from the whole game.
        var found = InputDriver.InFrontScreen(target.FindAll(player.Game)).Count();
        Check(player, found == count, $"There are {found} of {target}, not {count}.");
    }

    [Step("expect disabled", Settles = true)]
    private static void ExpectDisabled(TourPlayer player, Target target) =>
        Check(player, !ControlOf(player, target).IsInteractable, $"{target} is enabled.");

    [Step("expect enabled", Settles = true)]
    private static void ExpectEnabled(TourPlayer player, Target target) =>
        Check(player, ControlOf(player, target).IsInteractable, $"{target} is disabled.");

    /// <summary>Stores the readable text of an object, such as a room number, for use as $VARIABLE.</summary>
    [Step("let text", Settles = true)]
    private static void LetText(TourPlayer player, string variable, string name) =>
        player.Tour.Variables[variable] = string.Concat(TextsIn(player, name).Select(shown => shown.Content));

    private static IEnumerable<ShownText> Texts(TourPlayer player) => new ScreenReader(player.Game).Texts();

    private static IEnumerable<ShownText> TextsIn(TourPlayer player, string name)
    {
        var parent = player.Input.Find(name);
        return Texts(player).Where(shown => shown.Label.Object.IsWithin(parent));
    }

    /// <summary>
    /// A text target matches the label inside a button, so the control is sought among its parents.
    /// A named object is sought downwards, among its children. Matches without a control are
    /// dropped, and the first remaining one wins.
    /// </summary>
    private static ISelectable ControlOf(TourPlayer player, Target target) =>
        InputDriver.InFrontScreen(target.FindAll(player.Game))
            .Select(match => target.IsText ? match.InParents<ISelectable>() : match.InChildren<ISelectable>())
            .OfType<ISelectable>().FirstOrDefault()
        ?? throw new TourException($"There is no button or toggle {target}. On the screen: {player.ScreenText}");

    private static void Check(TourPlayer player, bool holds, string failure)
    {
        if (!holds)
            throw new TourException($"{failure} On the screen: {player.ScreenText}");
    }
}
