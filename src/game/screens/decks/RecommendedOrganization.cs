/*
 * Works on its own RecommendationConfig, which LoadRecommendationConfig builds from the saved one
 * and the toggle handlers then change. The decision button has DeckBuilder pick a team from the
 * player's cats with these options, stores the options and the team, and closes. The back button
 * closes without storing either.
 */
namespace Orvane.RecommendedOrganizations;

/// <summary>The view of the automatic deck builder. The options are remembered only when the player decides.</summary>
public sealed class RecommendedOrganization : RootObject
{
    public readonly Rectangle tutorialTapArea = null!;

    // The toggles of each group are in the order of their enum's values.
    private readonly ToggleGroup _importanceToggles = null!;
    private readonly ToggleGroup _elementToggles = null!;

    private DeckSelectParameter _param = null!;
    private RecommendationConfig _recommendationConfig = null!;

    private static GameData Data => GameData.Instance;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (DeckSelectParameter)parameter!;
        LoadRecommendationConfig();
        base.WillAppear(parameter, completion);
    }

    public Party?[] GetRecommendParty() => DeckBuilder.GetRecommendParty(Data.Parties.Belongings, _recommendationConfig);

    public void OnPressDecisionBtn()
    {
        var parties = GetRecommendParty();
        // If no cat fits, the deck and the saved options stay as they were and the popup stays
        // open, so other options can be tried. A team with some empty slots is accepted.
        if (Array.TrueForAll(parties, party => party is null))
        {
            DialogHelper.CreateDialog("おまかせ編成", "この属性のネコは、まだいません。\nチームは、そのままにしておきます。");
            return;
        }
        Data.UserRecommendationConfig = _recommendationConfig;
        // The deck is updated before the popup closes, because the deck list redraws its visible
        // page from it afterwards.
        Data.Parties.Deck.Update(_param.deckId, parties);
        Asset.IsForceUnloadNextTime = true;
        ClosePopup(notifyParent: true);
    }

    public void OnPressBackBtn() => ClosePopup(notifyParent: true);

    private void LoadRecommendationConfig()
    {
        _recommendationConfig = new RecommendationConfig(Data.UserRecommendationConfig);
        // The toggles are set without notifying, since the config already holds the values they
        // show.
        _importanceToggles.SelectWithoutNotify((int)_recommendationConfig.importanceType);
        _elementToggles.SelectWithoutNotify((int)_recommendationConfig.elementType);
    }

    private void OnImportanceChanged(int index) => _recommendationConfig.importanceType = (ImportanceType)index;
    private void OnElementChanged(int index) => _recommendationConfig.elementType = (ElementType)index;
}
