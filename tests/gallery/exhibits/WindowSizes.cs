namespace Orvane.Gallery;

/// <summary>One screen in windows of three shapes: it is as large as it fits, sharp, and in the middle.</summary>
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
