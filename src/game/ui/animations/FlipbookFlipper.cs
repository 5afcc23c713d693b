namespace Orvane;

/// <summary>
/// Swaps the cells of some parts when a character is mirrored, so that markings stay on their side and letters stay readable.
/// </summary>
public sealed class FlipbookFlipper : Component
{
    private bool _isReverse;
    private Data[] _data = [];
    private SpritePlayer? _flipbookRoot;

    public SpritePlayer? FlipbookRoot =>
        _flipbookRoot.IsAlive() ? _flipbookRoot : _flipbookRoot = Object.InChildren<SpritePlayer>(includeInactive: true);

    public void Set(Data[] data, SpritePlayer root)
    {
        _data = data;
        _flipbookRoot = root;
        Flip(isReverse: false, isForce: true);
    }

    public void Flip(bool isReverse, bool isForce)
    {
        if (_isReverse == isReverse && !isForce || _data.Length == 0 || FlipbookRoot is not { } player)
            return;
        foreach (var data in _data)
            player.Part(data.partId).Cell = isReverse ? data.rightCellIdx : data.leftCellIdx;
        _isReverse = isReverse;
    }

    /// <summary>A rig part index and the skin cell indices to use for each direction.</summary>
    public sealed class Data
    {
        public int leftCellIdx;
        public int rightCellIdx;
        public int partId;
    }
}
