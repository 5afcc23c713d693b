namespace Orvane.Gallery;

/// <summary>One screen in three window shapes: it must be centred, sharp and scaled to fit.</summary>
public sealed class WindowSizes : Exhibit
{
    public override void Build(GameObject sheet) => Make("gallery/list", sheet);

    public override IEnumerable<IEnumerable<string?>> Visit(Hand hand) =>
    [
        Look(0.3, "360x640"),
        Look(0, "1280x800"),
        Look(0, "1080x2340"),
    ];
}
