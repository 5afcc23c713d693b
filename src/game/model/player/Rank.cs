namespace Orvane;

/// <summary>The player's rank, and his experience within it.</summary>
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

    // As they were before the last change, for who shows how they grow.
    public int PreviousExperience => _previousExperience;
    public int PreviousRank => _previousRank;

    /// <summary>Setting more than the rank takes raises the rank and fills the player's AP, each time anew.</summary>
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

    /// <summary>What the rank takes until the next one.</summary>
    public int ExperienceForRankingUp => GetExperienceForRankingUp(_rank);
    public float ExperienceRate => (float)_experience / ExperienceForRankingUp;
    public float PreviousExperienceRate => (float)_previousExperience / GetExperienceForRankingUp(_previousRank);
    public bool IsModified => _previousRank != _rank || _previousExperience != _experience;

    /// <summary>The highest rank there is.</summary>
    public int RankCap => _rankCap != 0 ? _rankCap : _rankCap = Asset.FindAssetNames<RankForm>().Length;
    public bool IsMaxRank => _rank == RankCap;

    public static implicit operator int(Rank rank) => rank._rank;

    public static int GetExperienceForRankingUp(int rank) => FormOf(rank).ExperienceForRankingUp;

    public bool IsRankUp(int additionalExperience) => _rank < RankCap && _experience + additionalExperience >= ExperienceForRankingUp;

    public int MaxFollowings() => FormOf(_rank).MaxFollowings;
    public int MaxFollowers() => FormOf(_rank).MaxFollowers;

    /// <summary>The experience that a growing bar stands for: 2.5 is half of what rank 2 takes.</summary>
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

    private static RankForm FormOf(int rank) => Asset.Load<RankForm>(rank) ?? throw new InvalidOperationException($"There is no rank {rank}.");
}
