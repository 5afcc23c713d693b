using Orvane.Chapters;
using Orvane.Nets;
using Orvane.Stages;

namespace Orvane;

/// <summary>The state of a challenge chapter: the next boss, and the points of its world.</summary>
public sealed class ChallengeInfo
{
    private static readonly Local<Dictionary<int, Point>> Points = new(() => []);

    private readonly ChapterContainer _challengeForm = new();
    private bool _previousBossIsRare;
    private bool _nextBossIsRare;
    private float _bonusRate;
    private int _lastBossLevel;

    public ChallengeInfo() { }

    public ChallengeInfo(ChapterForm? form) => _challengeForm.Set(form);

    public ChallengeInfo(Dictionary<string, object?> data) => Parse(data);

    public Challenge? ChallengeForm
    {
        get => _challengeForm.Form as Challenge;
        set => _challengeForm.Set(value);
    }

    public Wave[] Waves => (_nextBossIsRare ? ChallengeForm?.rareWaves : ChallengeForm?.waves) ?? [];
    public Sprite? BossIcon => _nextBossIsRare ? ChallengeForm?.RareBossIcon : ChallengeForm?.NormalBossIcon;
    public Sprite? Popup => _nextBossIsRare ? ChallengeForm?.RarePopup : ChallengeForm?.NormalPopup;
    public bool NextBossIsRare => _nextBossIsRare;
    public bool PreviousBossIsRare => _previousBossIsRare;

    /// <summary>The bonus rate that the deck earned in the latest clear.</summary>
    public float BonusRate
    {
        get => _bonusRate;
        set => _bonusRate = value;
    }

    public int LastBossLevel
    {
        get => _lastBossLevel;
        set => _lastBossLevel = value;
    }

    /// <summary>The points of the chapter's world; all its chapters share them.</summary>
    public Point CommonPoint
    {
        get
        {
            var world = ChallengeForm?.ParentStage?.FindRoot().id ?? 0;
            if (!Points.Value.TryGetValue(world, out var point))
                Points.Value[world] = point = new Point();
            return point;
        }
    }

    public int CurrentPoint
    {
        get => CommonPoint.currentPoint;
        set => CommonPoint.currentPoint = value;
    }

    public int PreviousPoint
    {
        get => CommonPoint.previousPoint;
        set => CommonPoint.previousPoint = value;
    }

    /// <summary>Clears the points of all worlds. Called when the player is reset and before the server's points are loaded.</summary>
    public static void ClearPoints() => Points.Clear();

    public void Complete(float time, int recentStarCount)
    {
        CalculateDefeatPoint(_lastBossLevel, _nextBossIsRare, time, recentStarCount);
        (ChallengeForm?.ParentStage as ChallengeArea)?.BossSelectAll();
    }

    /// <summary>Rolls whether the next boss is rare.</summary>
    public void BossSelect()
    {
        _previousBossIsRare = _nextBossIsRare;
        _nextBossIsRare = Game.Current.Random.NextSingle() < (ChallengeForm?.RareBossRate ?? 0);
    }

    /// <summary>Adds the points for a clear, based on the boss's level and rarity, the clear time and the bonus units.</summary>
    public void CalculateDefeatPoint(int level, bool isRare, float completeTime, int recentStarCount)
    {
        var basis = Consts.ChallengeDefeatPoints[Math.Clamp(level, 1, 100)];
        var gained = (int)(basis * TimeFactor(completeTime, recentStarCount));
        if (isRare)
            gained *= Consts.ChallengeRareBonus;
        _bonusRate = ComputeBonusRate();
        PreviousPoint = CurrentPoint;
        CurrentPoint += gained + (int)(gained * _bonusRate);
    }

    public float ComputeBonusRate()
    {
        var area = ChallengeForm?.ParentStage as ChallengeArea;
        var battle = BattleData.Instance;
        return battle?.Parties?.Sum(party => ComputeUnitBonusRate(party, area, party is not null && party.Id == battle.Friend?.Party?.Id))
            ?? 0;
    }

    /// <summary>The bonus rate of one unit in an area. A helper gives half.</summary>
    public static float ComputeUnitBonusRate(Party? party, ChallengeArea? area, bool isFriend)
    {
        if (party is null || area is null)
            return 0;
        IReadOnlyDictionary<RarityType, float> rates;
        if (IsContained(area.BonusParties, party.SpecForm))
            rates = party.IsEvolved ? Consts.EvolvedChallengeBonusRates : Consts.ChallengeBonusRates;
        else if (IsContained(area.ExsistingBonusParties, party.SpecForm))
            rates = party.IsEvolved ? Consts.EvolvedExisitingChallengeBonusRates : Consts.ExisitingChallengeBonusRates;
        else
            return 0;
        var rate = rates.GetValueOrDefault(party.SpecForm.rarity);
        if (isFriend)
            rate /= 2;
        return rate + rate * party.gradeUpCount;
    }

    /// <summary>Whether the target is an evolution stage of one of the families.</summary>
    public static bool IsContained(IEnumerable<PartyForm> partyForms, PartySpecForm target) =>
        partyForms.Any(family => Array.Exists(family.Forms, spec => spec?.id == target.id));

    public void AddParameter(Dictionary<string, object> parameters)
    {
        parameters["next_boss_is_rare"] = _nextBossIsRare;
        parameters["last_boss_level"] = _lastBossLevel;
        parameters["current_point"] = CurrentPoint;
        parameters["previous_point"] = PreviousPoint;
    }

    public void Parse(Dictionary<string, object?> data)
    {
        _challengeForm.Set(data.Int("chapter_id"));
        _nextBossIsRare = data.Flag("next_boss_is_rare");
        _lastBossLevel = data.Int("last_boss_level");
        // The server reports no points for a newly unlocked chapter, so keep the world's higher total.
        CurrentPoint = Math.Max(CurrentPoint, data.Int("current_point"));
        PreviousPoint = Math.Max(PreviousPoint, data.Int("previous_point"));
    }

    /// <summary>
    /// The time bonus, interpolated between the slowest and the fastest time for the star count. With three stars it peaks at 80%
    /// of the three-star time.
    /// </summary>
    private float TimeFactor(float time, int stars)
    {
        if (stars is < 0 or > Consts.StarCount)
            return 1;
        var (min, max) = (Consts.ChallengeTimeBonusMin[stars], Consts.ChallengeTimeBonusMax[stars]);
        if (stars == 0 || ChallengeForm?.gradeClearTimes is not { Length: > Consts.StarCount } times)
            return min;
        float slow = times[stars];
        var fast = stars < Consts.StarCount ? times[stars + 1] : slow * 0.8f;
        var share = slow == fast ? 0 : Math.Clamp((time - slow) / (fast - slow), 0, 1);
        return min + (max - min) * share;
    }

    public sealed class Point
    {
        public int currentPoint;
        public int previousPoint;
    }
}
