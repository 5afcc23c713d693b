/*
 * Holds display texts as the fields of one data asset, which Instance fetches through Asset.Load.
 * Callers read most fields directly. The count texts also have methods that put a number into them
 * through Format, and the party level bonus names have one that looks them up by index. The asset
 * therefore has to be loadable before the first use of Instance.
 */
using System.Globalization;
using Orvane.Assets;

namespace Orvane;

/// <summary>Texts shared by several screens. Arrays are indexed by the matching enum; texts with {0} are format strings.</summary>
public sealed class GameText : DataAsset
{
    /// <summary>
    /// The extension is part of the name, because Asset.Load expects it; ".asset" is the one that
    /// AssetNames lists for a DataAsset.
    /// </summary>
    public const string AssetName = "GameText.asset";

    /// <summary>
    /// The factory defers loading until the value is asked for. Asset.Load returns null for an
    /// asset that is not available, and the "!" only quiets the compiler, so a request for the
    /// asset must have completed by then unless it is built in.
    /// </summary>
    private static readonly Local<GameText> Loaded = new(() => Asset.Load<GameText>(AssetName)!);

    /// <summary>
    /// The empty defaults mean that a field without a text is never null: a string shows as
    /// nothing, while an array has no valid index.
    /// </summary>
    public readonly string[] resourceCurrencies = [];
    public readonly string[] resourceNames = [];
    /// <summary>
    /// Read through GetPartyLevelBonusType, so the order of the entries is part of their meaning.
    /// </summary>
    public readonly string[] resourcePartyLevelBonusTypes = [];
    public readonly string errorTimeout = "";
    public readonly string warningShortMedal = "";
    public readonly string warningShortNormalCoin = "";
    public readonly string warningShortDuvereCoin = "";
    public readonly string warningHasAlready = "";
    public readonly string warningMaxLevelAlready = "";
    public readonly string warningLuckNormalCoinOrItems = "";
    public readonly string min = "";
    public readonly string max = "";
    public readonly string second = "";
    public readonly string minute = "";
    public readonly string hour = "";
    public readonly string day = "";
    public readonly string lastLogin = "";
    public readonly string gradeUpChange = "";
    public readonly string gradeUpOver = "";
    /// <summary>
    /// This text and the next two are format strings with {0} for the number. Their methods fill it
    /// in; read directly, they still show the placeholder.
    /// </summary>
    public readonly string belongingCount = "";
    public readonly string denominatorCount = "";
    public readonly string requiredCount = "";
    public readonly string presentTutorialComplete = "";
    public readonly string presentMedalExchange = "";
    public readonly string presentGachaOmake = "";
    public readonly string presentOverRareMaxGradeUp = "";
    public readonly string presentSlateCompleted = "";
    public readonly string scenePresentListTitle = "";
    public readonly string scenePresentListMessage = "";
    public readonly string scenePresentListPopupTitle = "";
    public readonly string scenePresentListPopupMessage = "";
    public readonly string scenePresentListPopupMultiMessage = "";
    public readonly string scenePresentListPopupGradeUpMessage = "";
    public readonly string scenePresentListPopupGradeUpOverMessage = "";
    public readonly string scenePresentListPopupWarningMessage = "";
    public readonly string scenePresentListPopupMultiWarningMessage = "";
    public readonly string sceneLabCaption = "";
    public readonly string sceneLabShipLabel = "";
    public readonly string sceneLabTreasureLabel = "";
    public readonly string shipAbilityLabel = "";
    public readonly string[] shipEquipmentLabels = [];
    public readonly string[] shipEquipmentDescriptions = [];
    public readonly string sceneShipSelectTitle = "";
    public readonly string sceneShipSelectSubscription = "";
    public readonly string sceneShipPowerUpCostNormalCoinLabel = "";
    public readonly string sceneShipPowerUpHasNormalCoinLabel = "";
    public readonly string sceneGachaConfirmMessage = "";
    public readonly string sceneMedalExchangerMedal = "";
    public readonly string sceneMedalExchangerGiftMedal = "";
    public readonly string sceneMedalExchangerDetailSubscription = "";
    public readonly string sceneDeckSingle = "";
    public readonly string sceneDeckMulti = "";
    public readonly string sceneLoginBonusPopupMessageFirst = "";
    public readonly string sceneLoginBonusPopupMessageSecond = "";
    public readonly string sceneLimitedLoginBonusPopupMessageFirst = "";
    public readonly string sceneLimitedLoginBonusPopupMessageSecond = "";
    public readonly string sceneBattleSkillCount = "";
    public readonly string pushTitle = "";
    public readonly string recoverAP = "";
    public readonly string dailyMission = "";
    public readonly string InquiryTo = "";

    public static GameText Instance => Loaded.Value;

    /// <summary>
    /// For example, "x{0}" with 1200 gives "x1200".
    /// </summary>
    public string GetRequiredCount(int value) => Format(requiredCount, value);
    public string GetBelongingCount(int value) => Format(belongingCount, value);
    public string GetDenominatorCount(int value) => Format(denominatorCount, value);
    /// <summary>
    /// The type is a zero-based index and is not checked: a negative one, or one at or beyond the
    /// array's length, throws an IndexOutOfRangeException.
    /// </summary>
    public string GetPartyLevelBonusType(int type) => resourcePartyLevelBonusTypes[type];

    /// <summary>
    /// The invariant culture keeps numbers the same on every system; "{0:N0}" turns 1200 into
    /// "1,200" even where a point separates thousands. A text without {0} comes back unchanged and
    /// the value is dropped, but {1} or an unmatched brace throws a FormatException.
    /// </summary>
    private static string Format(string text, int value) => string.Format(CultureInfo.InvariantCulture, text, value);
}
