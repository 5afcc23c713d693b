namespace Orvane;

/// <summary>The player's rank and the experience gained within it.</summary>
public sealed class Rank
{
    private int _previousExperience;
    private int _previousRank;
    private int _experience;
    private int _rank;

    [NotSaved]
    private int _rankCap;

    public Rank()
        : this(1, 0) { }

    public Rank(int rank, int experience)
    {
        _previousRank = _rank = rank;
        _previousExperience = _experience = experience < 1 ? 0 : Math.Min(experience, ExperienceForRankingUp);
    }

    public Rank(Users.RankResponse response)
        : this(response.Rank, response.Exp) { }

    public int Value => _rank;

    // The values before the last change, used to animate the gauge.
    public int PreviousExperience => _previousExperience;
    public int PreviousRank => _previousRank;

    /// <summary>Setting a value above the rank's requirement ranks up, repeatedly if needed, and refills AP each time.</summary>
    public int Experience
    {
        get => _experience;
        set
        {
            (_previousExperience, _previousRank) = (_experience, _rank);
            _experience = value;
            while (_rank < RankCap && _experience >= ExperienceForRankingUp)
            {
                _experience -= ExperienceForRankingUp;
                _rank++;
                RankUp();
            }
            if (IsMaxRank)
                _experience = Math.Min(_experience, ExperienceForRankingUp);
        }
    }

    /// <summary>The experience needed to go from the current rank to the next.</summary>
    public int ExperienceForRankingUp => GetExperienceForRankingUp(_rank);
    public float ExperienceRate => (float)_experience / ExperienceForRankingUp;
    public float PreviousExperienceRate => (float)_previousExperience / GetExperienceForRankingUp(_previousRank);

    /// <summary>What the last change has added, over all ranks that it passed.</summary>
    public int GainedExperience =>
        Enumerable.Range(_previousRank, _rank - _previousRank).Sum(GetExperienceForRankingUp) + _experience - _previousExperience;
    public bool IsModified => _previousRank != _rank || _previousExperience != _experience;

    /// <summary>The highest rank.</summary>
    public int RankCap => _rankCap != 0 ? _rankCap : _rankCap = Asset.FindAssetNames<RankForm>().Length;
    public bool IsMaxRank => _rank == RankCap;

    public static implicit operator int(Rank rank) => rank._rank;

    public static int GetExperienceForRankingUp(int rank) => FormOf(rank).ExperienceForRankingUp;

    public bool IsRankUp(int additionalExperience) => _rank < RankCap && _experience + additionalExperience >= ExperienceForRankingUp;

    public int MaxFollowings() => FormOf(_rank).MaxFollowings;
    public int MaxFollowers() => FormOf(_rank).MaxFollowers;

    /// <summary>Converts a gauge position to experience: 2.5 is half of the experience that rank 2 requires.</summary>
    public int GetExeperienceByTotalRate(float totalRate)
    {
        var rank = Math.Min((int)totalRate, RankCap);
        return (int)MathF.Ceiling(GetExperienceForRankingUp(rank) * (totalRate - rank));
    }

    private void RankUp()
    {
        var stamina = GameData.Instance.Player.Stamina;
        stamina.MaxValue = FormOf(_rank).MaxStamina;
        stamina.FullRecovery();
    }

    private static RankForm FormOf(int rank) =>
        Asset.Load<RankForm>(rank) ?? throw new InvalidOperationException($"There is no rank {rank}.");
}
