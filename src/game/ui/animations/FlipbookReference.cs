using Orvane.Assets;

namespace Orvane;

/// <summary>The assets of one character: a name such as "unit_001" identifies its template, motions and texture.</summary>
public sealed class FlipbookReference
{
    private static readonly Local<Dictionary<string, FlipbookReference>> MainCharacters = new(() => []);

    private readonly GameObjectContainer _prefab = new();
    private readonly ObjectContainer _animation = new();
    private readonly ObjectContainer _texture = new();

    /// <summary>The parts that look different on a mirrored character.</summary>
    public FlipbookFlipper.Data[] flipperData = [];

    public FlipbookReference() { }

    public FlipbookReference(string name)
    {
        SetPrefab(name + ".prefab");
        SetAnimation(name + ".asset");
        SetTexture(name + ".png");
    }

    /// <summary>The guide.</summary>
    public static FlipbookReference DrRezo => GetMainCharacter("unit_000");

    /// <summary>The guide's companion.</summary>
    public static FlipbookReference Rozi => GetMainCharacter("unit_311");

    public Template? Prefab => _prefab.Asset;
    public Skin? Animation => _animation.Load<Skin>();
    public Skin? Texture => _texture.Load<Skin>();

    /// <summary>The shared reference to a character that is not a unit.</summary>
    public static FlipbookReference GetMainCharacter(string name)
    {
        if (!MainCharacters.Value.TryGetValue(name, out var reference))
            MainCharacters.Value[name] = reference = new FlipbookReference(name);
        return reference;
    }

    public static void ClearMainCharacterCache() => MainCharacters.Value.Clear();

    public static FlipbookReference AddPartyToRequest(int id)
    {
        var reference = new FlipbookReference($"unit_{id:D3}");
        reference.AddAssetToRequest();
        return reference;
    }

    public static void AddBelongingPartiesToAsset()
    {
        foreach (var party in GameData.Instance.Parties.Belongings)
            party.SpecForm.FlipbookRef.AddAssetToRequest();
    }

    /// <summary>The launcher's ball in the colours of the five elements.</summary>
    public static void AddBallsToRequest()
    {
        for (var element = 1; element <= 5; element++)
            Asset.AddToRequest($"ball.{element}.png", Asset.DependencyMode.None);
        Asset.AddToRequest("ball.prefab", Asset.DependencyMode.None);
    }

    public void SetPrefab(string assetName) => _prefab.Set(assetName);
    public void SetAnimation(string assetName) => _animation.Set(assetName);
    public void SetTexture(string assetName) => _texture.Set(assetName);

    /// <summary>Whether the motions or the texture are unset.</summary>
    public bool Empty() => !_animation.IsEnabled || !_texture.IsEnabled;

    public void AddAssetToRequest()
    {
        Asset.AddToRequest(_prefab.GetAssetName(), Asset.DependencyMode.None);
        Asset.AddToRequest(_animation.GetAssetName(), Asset.DependencyMode.None);
        Asset.AddToRequest(_texture.GetAssetName(), Asset.DependencyMode.None);
    }

    /// <summary>Instantiates the character under an object. Returns null if its template is missing.</summary>
    public SpritePlayer? Create(GameObject root)
    {
        if (GameObjectPool.Instantiate(_prefab, root)?.InChildren<SpritePlayer>(includeInactive: true) is not { } player)
            return null;
        // The texture may be a recoloured variant of the skin that the motions belong to.
        player.Skin = Texture ?? Animation;
        root.GetOrAdd<FlipbookReferenceCleaner>().FlipbookRef = this;
        root.GetOrAdd<FlipbookFlipper>().Set(flipperData, player);
        // The previous character may still be under the root, because the pool takes it back only in the next frame.
        root.Get<FlipbookAnimation>()?.Flipbook = player;
        return player;
    }

    public void Clear()
    {
        _prefab.Clear();
        _animation.Clear();
        _texture.Clear();
        ClearCache();
    }

    /// <summary>Releases the loaded assets; they are reloaded on next use.</summary>
    public void ClearCache()
    {
        _prefab.ClearCache();
        _animation.ClearCache();
        _texture.ClearCache();
    }
}
