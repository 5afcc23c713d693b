namespace Orvane.Gallery;

/// <summary>Every piece of the kit, in all its states, to be tried with the finger.</summary>
public sealed class Widgets : Exhibit
{
    public override void Build(GameObject sheet) => Make("gallery/widgets", sheet);

    public override IEnumerable<IEnumerable<string?>> Visit(Hand hand) =>
    [
        Look(0.3, ""),
        Act(hand.Tap("TabB/Closed")),
        Act(hand.Tap("Next")),
        Look(1, "after taps"),
    ];
}
