namespace Orvane;

/// <summary>Lets go of a character's assets when the object that shows it goes.</summary>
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
