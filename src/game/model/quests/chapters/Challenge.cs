/*
 * Supplies the pictures, rewards and music of a challenge battle, in a normal and a rare variant
 * where the boss matters. The variant is not rolled here: BattleBgs reads it from the player's
 * record of the chapter. Pictures fall back to the parent area, while rewards, music and the
 * notice come from that area alone.
 */
using Orvane.Assets;
using Orvane.Stages;

namespace Orvane.Chapters;

/// <summary>A challenge battle that ends with a normal or a rare boss. Pictures that it doesn't define come from its area.</summary>
public sealed class Challenge : ChapterForm
{
    /// <summary>Played when the next boss is rare.</summary>
    public readonly Wave[] rareWaves = [];
    private readonly float _rareBossRate;
    private readonly int _levelFloor;
    private readonly int _levelCeil;
    private readonly int _dangerLevel;
    private readonly SpriteContainer _normalBossIcon = new();
    private readonly SpriteContainer _rareBossIcon = new();
    private readonly SpriteContainer _normalPopup = new();
    private readonly SpriteContainer _rarePopup = new();
    private readonly SpriteContainers _normalBattleBgs = new();
    private readonly SpriteContainers _rareBattleBgs = new();

    public float RareBossRate => _rareBossRate;
    public int LevelFloor => _levelFloor;
    public int LevelCeil => _levelCeil;
    public int DangerLevel => _dangerLevel;

    public Sprite? NormalBossIcon => OwnOrInherited(_normalBossIcon, ChallengeArea?.normalBossIcon);
    public Sprite? RareBossIcon => OwnOrInherited(_rareBossIcon, ChallengeArea?.rareBossIcon);
    public Sprite? NormalPopup => OwnOrInherited(_normalPopup, ChallengeArea?.normalPopup);
    public Sprite? RarePopup => OwnOrInherited(_rarePopup, ChallengeArea?.rarePopup);
    /// <summary>
    /// Must use base.BattleBgs, the area's backgrounds: the override below calls this property, so
    /// a plain BattleBgs would recurse without end.
    /// </summary>
    public Sprite?[] NormalBattleBgs => _normalBattleBgs.Count > 0 ? _normalBattleBgs.Assets : base.BattleBgs;
    public Sprite?[] RareBattleBgs => _rareBattleBgs.Count > 0 ? _rareBattleBgs.Assets : base.BattleBgs;

    public ChallengeReward[] Rewards => ChallengeArea?.Rewards ?? [];
    public ChallengeRepeatReward[] RepeatRewards => ChallengeArea?.RepeatRewards ?? [];
    public CollaboReward[] CollaboRewards => ChallengeArea?.CollaboRewards ?? [];
    public Sprite? CollaboRewardBanner => ChallengeArea?.collaboRewardBanner.Asset;
    public string CollaboNoticeMessage => ChallengeArea?.collaboNoticeMessage ?? "";
    public string BattleBGM => ChallengeArea?.battleBGM ?? "";
    public string BossBGM => ChallengeArea?.bossBGM ?? "";

    public override string Title => $"チャレンジクエスト {Description}";
    public override bool IsBoss => true;
    /// <summary>
    /// Comparing with true makes a missing record or missing ChallengeInfo count as a normal boss.
    /// </summary>
    public override Sprite?[] BattleBgs => Belonging?.ChallengeInfo?.NextBossIsRare == true ? RareBattleBgs : NormalBattleBgs;

    /// <summary>
    /// Null if the parent stage is of another type; rewards are then empty, texts "" and inherited
    /// pictures null.
    /// </summary>
    private ChallengeArea? ChallengeArea => ParentStage as ChallengeArea;

    /// <summary>
    /// Decides by the asset name, not the loaded sprite, so a chapter picture that is named but
    /// yields null is not replaced by the area's.
    /// </summary>
    private static Sprite? OwnOrInherited(SpriteContainer own, SpriteContainer? area) =>
        own.GetAssetName().Length > 0 ? own.Asset : area?.Asset;
}
