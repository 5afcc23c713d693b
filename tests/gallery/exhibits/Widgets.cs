namespace Orvane.Gallery;

/// <summary>Every piece of the kit, in all its states, to be tried with the finger.</summary>
public sealed class Widgets : Exhibit
{
    public override void Build(GameObject sheet) => Make("gallery/widgets", sheet);

    public override IEnumerable<IEnumerable<string?>> Visit(Hand hand)
    {
        yield return Look(0.3, "");
        yield return Act(hand.Tap("TabB/Closed"));
        yield return Act(hand.Tap("Next"));
        yield return Look(1, "after taps");
    }
}
