namespace Orvane;

/// <summary>Releases a character's assets when the object that shows it is destroyed.</summary>
public sealed class FlipbookReferenceCleaner : Component
{
    private FlipbookReference? _ref;

    public FlipbookReference? FlipbookRef
    {
        get => _ref;
        set
        {
            _ref?.ClearCache();
            _ref = value;
        }
    }

    protected override void OnDestroyed() => FlipbookRef = null;
}
