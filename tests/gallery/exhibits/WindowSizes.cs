namespace Orvane.Gallery;

/// <summary>One screen in three window shapes: it must be centred, sharp and scaled to fit.</summary>
public sealed class WindowSizes : Exhibit
{
    public override void Build(GameObject sheet) => Instantiate("gallery/list", sheet);

    public override IEnumerable<IEnumerable<string?>> Script(InputDriver hand) =>
    [
        WaitAndCapture(0.3, "360x640"),
        WaitAndCapture(0, "1280x800"),
        WaitAndCapture(0, "1080x2340"),
    ];
}
