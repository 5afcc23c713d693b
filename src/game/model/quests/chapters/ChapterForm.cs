using System.Numerics;
using Orvane.Assets;
using Orvane.Stages;

namespace Orvane;

/// <summary>One battle: its cost, its enemy waves and its rewards.</summary>
public abstract partial class ChapterForm : DurationForm, IQuestChild
{
    /// <summary>The name used in titles, if it differs from the display name.</summary>
    private readonly string _description = "";
    public readonly int ap;

    /// <summary>The coin reward ranges from this value (inclusive) to <see cref="maxNormalCoin"/> (exclusive).</summary>
    public readonly int minNormalCoin;
    public readonly int maxNormalCoin;
    private readonly int _playerExp;
    private readonly int _unitExp;
    [NonDependency]
    private readonly ChapterReward _chapterReward = new();

    /// <summary>Entries 1, 2 and 3 are the time limits in seconds for one, two and three stars.</summary>
    public readonly int[] gradeClearTimes = [];
    public readonly string note = "";

    /// <summary>A fixed deck for this chapter; empty if players use their own.</summary>
    public readonly ConstantDeck[] constantDeck = [];
    [NonDependency]
    public readonly Ship? constantShip;
    public readonly Wave[] waves = [];

    /// <summary>The enemies shown in the preview, by their <see cref="Wave.FixedEnemy.instanceId"/>.</summary>
    public readonly int[] pickupEnemyIds = [];
    private readonly StageContainer _parentStage = new();

    /// <summary>The position on the area map.</summary>
    private readonly Vector3 _position;
    private readonly Difficulty _difficulty;
    private readonly ItemType _consumableItemType;
    [ResourceId(nameof(_consumableItemType), nameof(_consumableItemCount))]
    private readonly int _consumableItemId;
    private readonly int _consumableItemCount;

    /// <summary>The chapters unlocked by clearing this one.</summary>
    private readonly ChapterContainers _gainedChapters = new();

    public string Description => _description.Length > 0 ? _description : displayName;
    public int PlayerExp => _playerExp;
    public int UnitExp => _unitExp;
    public Vector3 Position => _position;
    public Difficulty Difficulty => _difficulty;
    public ItemType ConsumableItemType => _consumableItemType;
    public int ConsumableItemId => _consumableItemId;
    public int ConsumableItemCount => _consumableItemCount;
    public StageForm? ParentStage => _parentStage.Form;
    public QuestForm? Quest => ParentStage?.Quest;
    public ChapterForm[] GainedChapters => FilterOpen(_gainedChapters.Existing);

    /// <summary>The player's record of the chapter.</summary>
    public Chapter? Belonging => GameData.Instance.Chapters.Find(this);

    public ChapterReward ChapterReward => _chapterReward;
    public QuestChildType QuestChildType => QuestChildType.Chapter;
    public virtual IQuestChild? Parent => ParentStage;
    public virtual IQuestChild[] Children => [];
    public virtual string Title => "";
    public virtual string DisplayName => displayName;
    public virtual Area? Area => ParentStage as Area;
    public virtual World? World => Area?.World;
    public virtual Sprite?[] BattleBgs => Area?.BattleBgs ?? [];
    public virtual bool IsAlertWhenBattleDataExist => true;
    public virtual bool CanContinue => true;

    /// <summary>Only the master client can pause a battle.</summary>
    public virtual bool CanPauseBattle => Netplay.Client.IsMaster;
    public virtual bool IsBoss => false;
    public virtual bool HasElement => false;
    public virtual bool IsBelonging => Belonging is not null;

    /// <summary>The next chapter of the same difficulty.</summary>
    public virtual ChapterForm? Next => null;

    public virtual bool IsComplete(ChapterForm? target = null) => Belonging?.IsComplete() ?? false;
    public virtual bool IsFullComplete(ChapterForm? target = null) => Belonging?.IsFullComplete() ?? false;

    /// <summary>Whether the clear that was just recorded is the first.</summary>
    public virtual bool IsCompletePrevious => Belonging?.IsCompletePrevious() ?? false;
    public virtual bool ParentAreaIsCompleted(ChapterForm? target = null) => Area?.IsComplete(target) ?? false;

    public List<IQuestChild> CalculateBelongingQuestChildren() => [];

    public bool IsHalfAP => NicoNicoManager.IsActive || TimeCampaignHelper.isEnabled(TimeCampaignType.ApHalf);
    public int ConsumeAp => IsHalfAP ? (ap + 1) / 2 : ap;

    /// <summary>The stars earned by a clear time. A time equal to a limit counts as within it.</summary>
    public int CalculateStarCount(float seconds)
    {
        for (var stars = 0; stars < gradeClearTimes.Length - 1; stars++)
        {
            if (seconds > gradeClearTimes[stars + 1])
                return stars;
        }
        return Consts.StarCount;
    }

    /// <summary>Rolls the coin reward for a clear with the given number of stars.</summary>
    public int CalculateNormalCoin(int starCount)
    {
        var factor = Quest?.QuestType is QuestType.Normal or QuestType.WorldEvent
            && TimeCampaignHelper.isEnabled(TimeCampaignType.CoinReward) ? 2 : 1;
        var coin = minNormalCoin < maxNormalCoin ? Game.Current.Random.Next(minNormalCoin, maxNormalCoin) : minNormalCoin;
        return factor * (int)MathF.Ceiling(coin * Consts.NormalCoinStarBonusRates[starCount]);
    }

    public Party[] CreateDeckFromConstant()
    {
        var slots = GameData.Instance.IsPrototype ? constantDeck : constantDeck.Take(Consts.DeckPartyCount);
        return [.. slots.Select(slot => slot.CreateParty())];
    }

    public List<Wave.FixedEnemy> GetFixedEnemies() => [.. waves.SelectMany(wave => wave.fixedEnemies)];

    public List<Wave.RandomEnemy> GetRandomEnemies() => [.. waves.SelectMany(wave => wave.randomSpawnEnemies)];

    public List<Enemy> CalculatePickupEnemyList()
    {
        var enemies = GetFixedEnemies();
        return [.. pickupEnemyIds.Select(id => enemies.Find(enemy => enemy.instanceId == id)?.enemy).OfType<Enemy>()];
    }

    public bool IsValidReward => IsValid();

    public static ChapterForm[] FindByQuestType(QuestType type) =>
        [.. Asset.LoadAll<ChapterForm>().Where(chapter => chapter.Quest?.QuestType == type)];

    /// <summary>Requests the assets of all possible rewards.</summary>
    public void AddRewardToRequest()
    {
        Asset.AddToRequest(Asset.FindAssetNames<CustomizeItemForm>(), Asset.DependencyMode.None);
        AddGainChapterToRequest();
        AddChapterRewardToRequest();
    }

    public void AddGainChapterToRequest()
    {
        foreach (var chapter in GainedChapters.Concat(ParentStage?.GainedChapters ?? []))
            chapter.AddChapterRewardToRequest();
        Asset.AddToRequest(Asset.FindAssetNames<SlateForm>(), Asset.DependencyMode.None);
    }

    public void AddChapterRewardToRequest()
    {
        ChapterReward.FindChapterReward(RewardType.EvolutiveItem, this).AddEvolutiveItemToRequest(Asset.DependencyMode.None);
        ChapterReward.FindChapterReward(RewardType.Treasure, this).AddTreasureToRequest(Asset.DependencyMode.WithChild);
        ChapterReward.FindChapterReward(RewardType.SlatePiece, this).AddSlatePieceToRequest(Asset.DependencyMode.All);
        ChapterReward.FindChapterReward(RewardType.Ship, this).AddShipToRequest(Asset.DependencyMode.All);
    }

    internal static ChapterForm[] FilterOpen(ChapterForm[] chapters)
    {
        var now = ServerTime.Now;
        return Array.FindAll(chapters, chapter => chapter.InDuration(now));
    }

    /// <summary>One slot of a chapter's fixed deck.</summary>
    public sealed class ConstantDeck
    {
        [RefersTo(typeof(PartyForm))]
        public readonly int partyId;
        public readonly int level = 1;
        public readonly int evolvedCount;

        public Party CreateParty()
        {
            var party = new Party(partyId) { evolvedCount = evolvedCount };
            party.SetLevel(level, resetExperience: false);
            return party;
        }
    }
}

public sealed class ChapterContainer : Container<ChapterForm>;

public sealed class ChapterContainers : Containers<ChapterContainer, ChapterForm>;
