namespace Orvane;

/// <summary>Fills a deck automatically.</summary>
public sealed class RecommendedOrganizationController : DeckEditController
{
    public static string PrefabName => "RecommendedOrganization";

    /// <summary>The back key is ignored during the tutorial.</summary>
    public override void OnBackKey()
    {
        if (GameData.Instance.Player.IsTutorialFinished)
            base.OnBackKey();
    }
}
