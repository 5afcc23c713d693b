namespace Orvane.Commons;

/// <summary>The animations for finding a slate piece and completing a slate.</summary>
public static class SlateHelper
{
    public const string GetPrefabAssetName = "slatePieceGet.prefab";
    public const string CompletePrefabAssetName = "slatePieceComplete.prefab";

    /// <summary>Plays the animation of a found piece once. <see cref="GetPrefabAssetName"/> must have been requested.</summary>
    public static SpritePlayer CreateGetFlipbook(GameObject root, SlatePieceForm piece, Action<SpritePlayer>? onPlayEnd = null)
    {
        var player = PlayOnce(GetPrefabAssetName, root, onPlayEnd);
        SetTextures(player, piece);
        return player;
    }

    /// <summary>Plays the animation of a completed slate once. <see cref="CompletePrefabAssetName"/> must have been requested.</summary>
    public static SpritePlayer CreateCompleteFlipbook(GameObject root, Action<SpritePlayer>? onPlayEnd = null) =>
        PlayOnce(CompletePrefabAssetName, root, onPlayEnd);

    /// <summary>Replaces the placeholder piece in the animation with this piece's picture.</summary>
    public static void SetTextures(SpritePlayer player, SlatePieceForm piece) => player.Part("piece")!.Sprite = piece.Icon;

    public static bool IsOwned(Slate slate, SlatePieceForm piece) => slate.SlatePieces.Contains(piece);

    private static SpritePlayer PlayOnce(string assetName, GameObject root, Action<SpritePlayer>? onPlayEnd)
    {
        var player = GameObjectPool.Instantiate(assetName, root)!.InChildren<SpritePlayer>(includeInactive: true)!;
        FlipbookHelper.Bind(root, player);
        player.Ended = () => onPlayEnd?.Invoke(player);
        player.Play(0, times: 1);
        return player;
    }
}
