using System.Globalization;
using Orvane.Assets;
using Orvane.Stages;

namespace Orvane.Commons;

/// <summary>Displays units in widgets, so that all screens use the same formats. Statistics are in PartyHelper.Status.cs.</summary>
public static partial class PartyHelper
{
    /// <summary>
    /// Plays "appear" once, then loops "idle". Begins with the bounce after the fall, because the fall starts behind most titles.
    /// </summary>
    public static readonly Action<FlipbookAnimation> DefaultAnimation = animation => animation
        .Play(new("appear", loop: false) { LabelStart = "land" }, clearNextAnimation: true).Next("idle", loop: true);

    /// <summary>Indexed by <see cref="ElementType"/>.</summary>
    public static readonly string[] ElementNames = ["", "火", "水", "木", "光", "闇"];

    private static readonly Color NotObtainedColor = new(0.5f, 0.5f, 0.5f);

    public static void SetIcon(Picture image, Party? party) => UIHelper.SetSprite(image, party?.SpecForm.icon.Asset);
    public static void SetPanel(Picture image, Party party) => image.Sprite = party.SpecForm.icon.Asset;
    public static void SetDisplayName(Text text, Party party) => SetDisplayName(text, party.SpecForm);
    public static void SetDisplayName(Text text, PartySpecForm spec) => text.Content = spec.displayName;
    public static void SetTitle(Text text, Party party) => text.Content = party.SpecForm.title;
    public static void SetTitleName(Text text, Party party) => text.Content = $"{party.SpecForm.title} {party.SpecForm.displayName}";
    public static void SetMaxLevelWithSlash(Text text, Party party) => text.Content = $"/{party.CurrentMaxLevel}";
    public static void SetLevelWithMaxLevel(Text text, Party party) => text.Content = $"Lv.{party.Level}/{party.CurrentMaxLevel}";

    public static void SetLevelWithMaxLevel(Text levelText, Text maxText, Party party)
    {
        UIHelper.SetNumber(levelText, party.Level);
        SetMaxLevelWithSlash(maxText, party);
    }

    public static void SetLevel(Text text, Party? party) => SetLevel(text, party?.Level ?? 0);

    /// <summary>Writes "Lv.12". Level 0 hides the text.</summary>
    public static void SetLevel(Text text, int level)
    {
        text.Content = $"Lv.{level}";
        text.IsEnabled = level > 0;
    }

    /// <summary>Writes the value that the list is sorted by. For rarity, the stars are shown instead of the text.</summary>
    public static void SetLabel(SortType sortType, Text text, Party party, Picture? rarityImage = null)
    {
        text.IsEnabled = sortType != SortType.Rarity;
        rarityImage?.IsEnabled = sortType == SortType.Rarity;
        switch (sortType)
        {
            case SortType.None or SortType.Date or SortType.Level or SortType.Id:
                SetLevel(text, party);
                break;
            case SortType.Rarity when rarityImage is not null:
                UIHelper.SetSmallRarityStars(rarityImage, party.SpecForm.rarity);
                break;
            case SortType.Cost:
                SetCost(text, party);
                break;
            case SortType.Life:
                SetLife(text, party);
                break;
            case SortType.CombatAttack:
                SetCombatAttack(text, party);
                break;
            case SortType.StrikeAttack:
                SetStrikeAttack(text, party);
                break;
            case SortType.MagicPower:
                SetMagicPower(text, party);
                break;
            case SortType.ElementType:
                text.Content = ElementNames[(int)party.SpecForm.elementType];
                break;
            case SortType.UnitType:
                text.Content = Consts.UnitTypeName[party.SpecForm.type];
                break;
        }
    }

    public static void SetExperienceBar(Picture image, Party party)
    {
        image.Sprite = GlobalAssets.GetSprite("UnitExpBarSprites", party.IsMaxLevel ? 1 : 0);
        image.Fill = party.IsMaxLevel ? 1 : party.ExperienceRate;
        image.IsEnabled = image.Fill != 0;
    }

    public static void SetExperienceText(Text text, Party party) =>
        text.Content = party.IsMaxLevel ? "次のLvまで-" : $"次のLvまで{party.ExperienceForLevelingUp}";

    public static void SetEvolvedCount(Text text, Party party) => text.Content = party.evolvedCount == 0 ? "" : $"+{party.evolvedCount}";

    public static void SetLimitOverCount(Picture image, Party party) =>
        UIHelper.SetSprite(image, party.LimitOverCount > 0 ? GlobalAssets.GetSprite("LimitOverSprites", party.LimitOverCount - 1) : null);

    public static void SetPartyCount(Text text) =>
        text.Content = $"{GameData.Instance.Parties.Count}匹/{GameData.Instance.maxPartyStockCount}匹";

    public static void SetPage(Text text, int current, int total) => UIHelper.SetPage(text, current, total);

    /// <summary>Shows the unit's point bonus in the open challenge quest, or hides the badge if it has no bonus.</summary>
    public static void SetUnitBonus(GameObject bonus, Text text, Party? party, bool isFriend)
    {
        var rate = FindChallengeBonusRate(party, isFriend);
        bonus.ActiveSelf = rate is not null;
        if (rate is null)
            text.Content = "";
        else
            SetBonusText(text, rate.Value);
    }

    /// <summary>Leaves the text unchanged if the unit has no bonus in the open challenge quest.</summary>
    public static void SetUnitBonusText(Text text, Party party, bool isFriend)
    {
        if (FindChallengeBonusRate(party, isFriend) is { } rate)
            text.Content = $"討伐pt + {GetBonusValue(rate)}%";
    }

    public static void SetBonusText(Text text, float rate) => text.Content = $"+{GetBonusValue(rate)}";

    /// <summary>A rate as a percentage with at most one decimal: 0.125 gives "12.5".</summary>
    public static string GetBonusValue(float rate) => (MathF.Round(rate * 1000) / 10).ToString("G7", CultureInfo.InvariantCulture);

    /// <summary>Colours the text white or grey, so it needs a dark background or an outline.</summary>
    public static void SetBonusLevelTitle(Text text, PartyLevelBonusForm.Bonus bonus, bool isObtained)
    {
        var unit = bonus.BoostType == PartyLevelBonusForm.BoostType.Percent ? "%" : "";
        text.Content = $"{bonus.DisplayName} {UIHelper.WithSymbol(bonus.Boost)}{unit}";
        text.Color = isObtained ? Color.White : NotObtainedColor;
    }

    public static string GetGradeUpChange(Party party, int levelBefore, int levelAfter) =>
        UIHelper.Format(GameText.Instance.gradeUpChange, party.SpecForm.displayName, levelBefore, levelAfter);

    /// <summary>Describes what the player got instead of <paramref name="count"/> copies of a unit at its maximum grade-up.</summary>
    public static string GetGradeUpOver(Party party, int count)
    {
        var (amount, currency) = party.IsSurplusPresent
            ? ($"{party.MaxGradeUpOverRarePresent.GetContent().DisplayName} {count}", ResourceType.LimitOver)
            : ($"{count * party.SellNormalCoin}", ResourceType.NormalCoin);
        var texts = GameText.Instance;
        return UIHelper.Format(texts.gradeUpOver, party.SpecForm.displayName, amount, texts.resourceCurrencies[(int)currency]);
    }

    public static string GetDeckTab(int deckIndex) => $"{GameText.Instance.sceneDeckSingle} {deckIndex + 1}/{Consts.DeckCount}";

    public static bool DeckEmptyCheck(int deckIndex) => Array.TrueForAll(GameData.Instance.Parties.Deck[deckIndex], party => party is null);

    /// <summary>Like the overload for a spec, but a null unit leaves the root unchanged.</summary>
    public static FlipbookAnimation? CreateFlipbook(
        GameObject root, Party? party, bool showRarity = false, Action<FlipbookAnimation>? animate = null) =>
        party is null ? null : CreateFlipbook(root, party.SpecForm, showRarity, animate);

    /// <summary>
    /// Replaces the root's children with the animated character, whose assets must have been requested. Returns null if there is no
    /// character to show.
    /// </summary>
    public static FlipbookAnimation? CreateFlipbook(
        GameObject root, PartySpecForm? spec, bool showRarity = false, Action<FlipbookAnimation>? animate = null)
    {
        var animation = FlipbookHelper.Replace(root, spec?.FlipbookRef, animate ?? DefaultAnimation);
        if (showRarity)
            RarityBadge.Create(root, spec);
        return animation;
    }

    /// <summary>Shows each unit under the root's child of the same index.</summary>
    public static void CreateFlipbooks(GameObject root, IReadOnlyList<Party?> parties, bool showRarity = false) =>
        FlipbookHelper.FillSlots(root, parties, (slot, party) => CreateFlipbook(slot, party, showRarity));

    /// <summary>Loads all assets of the icon's unit behind the loading overlay.</summary>
    public static void RequestAssets(PartyIcon icon, Action completion)
    {
        Form.AddToRequest<PartyForm>(icon.Party!.Id, Asset.DependencyMode.All);
        Asset.Request(completion, dontShowLoading: false);
    }

    private static float? FindChallengeBonusRate(Party? party, bool isFriend) =>
        party is not null && QuestForm.FindChallenge() is { Stages: [{ Stages: [ChallengeArea area, ..] }, ..] }
        && area.IsBonusUnit(party.Form)
            ? ChallengeInfo.ComputeUnitBonusRate(party, area, isFriend)
            : null;
}
