using Orvane.Assets;

namespace Orvane;

/// <summary>
/// The possible rewards of a clear. Chapters, stages and quests each have such a table. A reward type that a chapter's table
/// doesn't define is inherited from the nearest ancestor that does.
/// </summary>
public sealed class ChapterReward
{
    /// <summary>Returned by lookups that find no table.</summary>
    public static readonly ChapterReward Empty = new();

    // Priced coins for the first clear, for each star, and for the whole area.
    public readonly int firstComplete;
    public readonly int bronzeComplete;
    public readonly int silverComplete;
    public readonly int goldComplete;
    public readonly int stageComplete;
    private readonly EvolutiveItemReward[] _evolutiveItemRewards = [];
    private readonly TreasureContainers _treasures = new();
    private readonly CustomizeItemReward[] _customizeItemRewards = [];
    private readonly SlatePieceContainers _slatePieces = new();
    private readonly float _slatePieceRate;
    private readonly SpecialQuestItemReward[] _specialQuestItemRewards = [];

    /// <summary>Given once, when the world is complete.</summary>
    private readonly ShipContainer _ship = new();

    public EvolutiveItemReward[] EvolutiveItems => _evolutiveItemRewards;
    public TreasureForm[] Treasures => _treasures.Existing;
    public CustomizeItemReward[] CustomizeItems => _customizeItemRewards;
    public SlatePieceForm[] SlatePieces => _slatePieces.Existing;
    public SpecialQuestItemReward[] SpecialQuestItemRewards => _specialQuestItemRewards;
    public ShipForm? Ship => _ship.Form;
    public int ShipId => _ship.Id;

    public float SlatePieceRate => TimeCampaignHelper.isEnabled(TimeCampaignType.SlateReward) ? _slatePieceRate * 1.5f : _slatePieceRate;

    public bool HasEvolutiveItems => _evolutiveItemRewards.Length > 0;
    public bool HasTreasures => _treasures.Count > 0;
    public bool HasCustomizeItems => _customizeItemRewards.Length > 0;
    public bool HasSlatePieces => _slatePieces.Count > 0;
    public bool HasShip => _ship.IsValid();

    /// <summary>The diamonds for a reward type: the first positive amount on the child or its ancestors.</summary>
    public static int GetComplatedCoin(RewardType type, IQuestChild? child)
    {
        for (; child is not null; child = child.Parent)
        {
            if (child.ChapterReward.CoinOf(type) is > 0 and var coin)
                return coin;
        }
        return 0;
    }

    /// <summary>
    /// The nearest table that defines the reward type. For diamonds it is the child's own table, even if the amount is inherited.
    /// </summary>
    public static ChapterReward FindChapterReward(RewardType type, IQuestChild? child)
    {
        if (IsCoin(type))
            return child is not null && GetComplatedCoin(type, child) > 0 ? child.ChapterReward : Empty;
        for (; child is not null; child = child.Parent)
        {
            if (child.ChapterReward.Has(type))
                return child.ChapterReward;
        }
        return Empty;
    }

    public static bool Contains(RewardType type, IQuestChild? child) => FindChapterReward(type, child) != Empty;

    public void AddEvolutiveItemToRequest(Asset.DependencyMode mode)
    {
        foreach (var item in _evolutiveItemRewards)
            Form.AddToRequest<EvolutiveItemForm>(item.Id, mode);
    }

    public void AddTreasureToRequest(Asset.DependencyMode mode) => Form.AddToRequest<TreasureForm>(_treasures.Ids, mode);

    public void AddSlatePieceToRequest(Asset.DependencyMode mode)
    {
        if (mode != Asset.DependencyMode.None)
            Form.AddToRequest<SlatePieceForm>(_slatePieces.Ids, mode);
    }

    public void AddShipToRequest(Asset.DependencyMode mode) => Form.AddToRequest<ShipForm>(ShipId, mode);

    /// <summary>Whether the reward is a diamond bonus.</summary>
    public static bool IsCoin(RewardType type) =>
        type is >= RewardType.FirstCompletedCoin and <= RewardType.GoldCompletedCoin or RewardType.StageCompletedCoin;

    private int CoinOf(RewardType type) => type switch
    {
        RewardType.FirstCompletedCoin => firstComplete,
        RewardType.BronzeCompletedCoin => bronzeComplete,
        RewardType.SilverCompletedCoin => silverComplete,
        RewardType.GoldCompletedCoin => goldComplete,
        RewardType.StageCompletedCoin => stageComplete,
        _ => 0,
    };

    private bool Has(RewardType type) => type switch
    {
        RewardType.EvolutiveItem => HasEvolutiveItems,
        RewardType.Treasure => HasTreasures,
        RewardType.CustomizeItem => HasCustomizeItems,
        RewardType.SlatePiece => HasSlatePieces,
        RewardType.SpecialQuestItem => _specialQuestItemRewards.Length > 0,
        RewardType.Ship => HasShip,
        _ => false,
    };

    public sealed class EvolutiveItemReward
    {
        private readonly EvolutiveItemContainer _container = new();
        private readonly float _rate;

        public int Id => _container.Id;
        public EvolutiveItemForm? Form => _container.Form;
        public float Rate => _rate;
    }

    public sealed class SpecialQuestItemReward
    {
        private readonly SpecialQuestItem.Type _type;
        private readonly float _rate;

        public SpecialQuestItem.Type Type => _type;
        public float Rate => _rate;
    }

    public sealed class CustomizeItemReward
    {
        private readonly CustomizeItemGrade _grade;
        private readonly float _rate;

        public CustomizeItemGrade Grade => _grade;
        public float Rate => _rate;
    }
}
