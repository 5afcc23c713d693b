/*
 * Shows a chapter's number and name on a pooled banner while a flipbook plays, then hides itself.
 * TryShow builds the banner with its two labels and starts Uncover, which a frame later fades the
 * labels and removes the blank. The sprite player's "ZoomEnd" event leads to End, which cleans up.
 */
namespace Orvane.Battles;

/// <summary>The title banner that covers the field at the start of a battle.</summary>
public sealed class BattleStart : Component
{
    private const string PrefabAssetName = "battleStart.prefab";

    private readonly FlipbookAnimation _flipbookRoot = null!;
    private readonly Template _namePrefab = null!;
    private readonly Template _numPrefab = null!;

    /// <summary>Covers the screen until the banner is shown.</summary>
    private readonly GameObject _blank = null!;

    private GameObject? _banner;
    private GameObject? _numText;
    private GameObject? _nameText;

    /// <summary>
    /// The name is cut out of the title to get the number line: "Stage 3 Harbor" with the name
    /// "Harbor" leaves "Stage 3" after trimming.
    /// </summary>
    public void TryShow(string chapterTitle, string chapterName)
    {
        Object.ActiveSelf = true;
        _banner = GameObjectPool.Instantiate(PrefabAssetName, _flipbookRoot.Object);
        if (_banner?.Get<SpritePlayer>() is not { } player)
        {
            End();
            return;
        }
        player.EventPassed = text =>
        {
            if (text.Contains("ZoomEnd", StringComparison.Ordinal))
                End();
        };
        _flipbookRoot.Initialize(-1, 0);
        _flipbookRoot.Play("battleStart", loop: false, FlipbookAnimation.PlayAtOnce);
        // Most chapter titles include the name, which has its own line below.
        _numText =
            CreateLabel(_numPrefab, player, "paper/StageNumber", chapterTitle.Replace(chapterName, "", StringComparison.Ordinal).Trim());
        _nameText = CreateLabel(_namePrefab, player, "paper/StageName", chapterName);
        Start(Uncover());
    }

    public void DestroyBlank() => _blank.Destroy();

    private static GameObject CreateLabel(Template template, SpritePlayer player, string part, string text)
    {
        var made = template.Instantiate(player.Part(part)!.Object);
        made.Get<Text>()!.Content = text;
        return made;
    }

    private IEnumerator<Wait> Uncover()
    {
        yield return Wait.Frame;
        _numText?.Get<Animator>()?.Play("FadeText");
        _nameText?.Get<Animator>()?.Play("FadeText");
        DestroyBlank();
    }

    /// <summary>
    /// Also runs when TryShow got no banner or no player, so the labels and the banner can be null
    /// here. The labels hang under the banner's parts and are destroyed first, so that they do not
    /// go back to the pool with it.
    /// </summary>
    private void End()
    {
        DestroyBlank();
        _numText?.Destroy();
        _nameText?.Destroy();
        if (_banner.IsAlive())
            GameObjectPool.Destroy(_banner);
        Object.ActiveSelf = false;
    }
}
