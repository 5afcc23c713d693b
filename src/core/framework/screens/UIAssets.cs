namespace Orvane;

/// <summary>A table of templates and sprites by name.</summary>
public sealed class UIAssets
{
    private readonly List<Asset> _assets = [];
    private Dictionary<string, Asset>? _hash;

    /// <summary>The entries by name. Names must be unique.</summary>
    public IReadOnlyDictionary<string, Asset> Hash
    {
        get
        {
            InitializeIfStill();
            return _hash!;
        }
    }

    public void Add(Asset asset)
    {
        _assets.Add(asset);
        _hash = null;
    }

    public void Initialize() => _hash = _assets.ToDictionary(asset => asset.name);

    public void InitializeIfStill()
    {
        if (_hash is null)
            Initialize();
    }

    /// <summary>Drops entries without a name and sorts the others.</summary>
    public void Defragment()
    {
        _assets.RemoveAll(asset => asset.name.Length == 0);
        _assets.Sort((a, b) => string.CompareOrdinal(a.name, b.name));
        _hash = null;
    }

    /// <summary>Returns the first sprite or template with this name, or null.</summary>
    public T? GetAsset<T>(string name)
        where T : class => GetAssetArray<T>(name) is [var first, ..] ? first : null;

    /// <summary>Returns all sprites or all templates with this name, or null if the name is unknown.</summary>
    public T[]? GetAssetArray<T>(string name)
        where T : class =>
        !Hash.TryGetValue(name, out var asset) ? null : (typeof(T) == typeof(Sprite) ? (object)asset.sprites : asset.templates) as T[];

    public sealed class Asset
    {
        public string name = "";
        public Template[] templates = [];
        public Sprite[] sprites = [];
    }
}
