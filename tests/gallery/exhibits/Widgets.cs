namespace Orvane.Gallery;

/// <summary>The basic kit parts in all their states; they respond to input.</summary>
public sealed class Widgets : Exhibit
{
    public override void Build(GameObject sheet) => Instantiate("gallery/widgets", sheet);

    public override IEnumerable<IEnumerable<string?>> Script(InputDriver hand) =>
    [
        WaitAndCapture(0.3, ""),
        Act(hand.Tap("TabB/Closed")),
        Act(hand.Tap("Next")),
        WaitAndCapture(1, "after taps"),
    ];
}
