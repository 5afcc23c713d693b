using Orvane.Assets;

namespace Orvane;

/// <summary>A rank of the player; its id is the rank.</summary>
public sealed class RankForm : Form
{
    private readonly int _experienceForRankingUp;
    private readonly int _maxStamina;
    private readonly int _maxFollowings;
    private readonly int _maxFollowers;

    /// <summary>The experience needed to reach the next rank.</summary>
    public int ExperienceForRankingUp => _experienceForRankingUp;
    public int MaxStamina => _maxStamina;
    public int MaxFollowings => _maxFollowings;
    public int MaxFollowers => _maxFollowers;
}

public sealed class RankContainer : Container<RankForm>;

public sealed class RankContainers : Containers<RankContainer, RankForm>;
