namespace Orvane;

/// <summary>Gives some parts of a mirrored character other pictures, so that a patch stays on its side and letters can be read.</summary>
public sealed class FlipbookFlipper : Component
{
    private bool _isReverse;
    private Data[] _data = [];
    private SpritePlayer? _flipbookRoot;

    public SpritePlayer? FlipbookRoot => _flipbookRoot.IsAlive() ? _flipbookRoot : _flipbookRoot = Object.InChildren<SpritePlayer>(includeInactive: true);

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

    /// <summary>A part by its place in the rig, and its cells by theirs in the skin.</summary>
    public sealed class Data
    {
        public int leftCellIdx;
        public int rightCellIdx;
        public int partId;
    }
}
