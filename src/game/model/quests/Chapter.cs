using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane;

/// <summary>
/// The player's progress in one chapter: play counts, stars and times. The same dictionary format is received from the server,
/// sent with each battle and shared in a room.
/// </summary>
public sealed class Chapter : FormAccessible<ChapterContainer, ChapterForm>, IParameterable
{
    private const float NoTime = -1;

    private ChallengeInfo? _challengeInfo;
    private int _starCount;
    private int _previousStarCount;
    private float _bestTime = NoTime;
    private float _previousBestTime = NoTime;
    private float _recentTime = NoTime;
    private int _challengingCount;
    private int _completeCount;
    private int _continueCount;
    private int _restoreCount;
    private bool _canGainedAnimation;
    private int _adventGainCount;

    public Chapter() { }

    public Chapter(int chapterId) => Id = chapterId;

    public Chapter(Dictionary<string, object?> data) => Parse(data);

    public QuestType? Type => Form?.Quest?.QuestType;

    /// <summary>The additional state of a challenge chapter; null for other quest types.</summary>
    public ChallengeInfo? ChallengeInfo
    {
        get
        {
            if (_challengeInfo is null && Type == QuestType.Challenge)
                SetDummyChallengeInfo();
            return _challengeInfo;
        }
    }

    public Wave[] Waves => ChallengeInfo?.Waves ?? Form?.waves ?? [];

    /// <summary>The stars of the best time.</summary>
    public int StarCount => _starCount;
    public int PreviousStarCount => _previousStarCount;

    /// <summary>In seconds; negative if no time has been recorded.</summary>
    public float BestTime => _bestTime;

    /// <inheritdoc cref="BestTime"/>
    public float previousBestTime => _previousBestTime;

    /// <inheritdoc cref="BestTime"/>
    public float RecentTime => _recentTime;
    public int RecentStarCount => Form?.CalculateStarCount(_recentTime) ?? 0;
    public int ChallengingCount => _challengingCount;
    public int CompleteCount => _completeCount;
    public int ContinueCount => _continueCount;
    public int RestoreCount => _restoreCount;
    public int AdventGainCount => _adventGainCount;

    /// <summary>Whether the chapter's panel has yet to play its unlock animation.</summary>
    public bool CanGainedAnimation
    {
        get => _canGainedAnimation;
        set => _canGainedAnimation = value;
    }

    public bool IsComplete() => _completeCount > 0;
    public bool IsFullComplete() => _starCount == Consts.StarCount;

    /// <summary>Whether the latest clear was the first.</summary>
    public bool IsCompletePrevious() => _completeCount == 1;

    /// <summary>Whether the latest clear was the first in the whole stage, at any difficulty.</summary>
    public bool isCompletePreviousStage() => IsCompletePrevious()
        && Form?.Parent?.Children.OfType<ChapterForm>().Sum(chapter => chapter.Belonging?.CompleteCount ?? 0) == 1;

    public bool ParentAreaIsCompleted(ChapterForm? target) => Form?.ParentAreaIsCompleted(target) ?? false;
    public bool ParentWorldIsCompleted() => Form?.ParentStage?.FindRoot().IsComplete() ?? false;

    public void Challenge() => _challengingCount++;
    public void Continue() => _continueCount++;
    public void Restore() => _restoreCount++;
    public void AddAdventUnitCount(int count) => _adventGainCount += count;
    public void SetDummyChallengeInfo() => _challengeInfo = new ChallengeInfo(Form);

    /// <summary>Records a clear.</summary>
    /// <returns>Whether it set a new best time.</returns>
    public bool Complete(float time)
    {
        _completeCount++;
        _previousStarCount = _starCount;
        _recentTime = time;
        if (ChallengeInfo is { } challenge)
        {
            challenge.Complete(time, RecentStarCount);

            // A resumed battle rolls the next boss a second time.
            if (!BattleData.Instance.isNew)
                challenge.BossSelect();
        }

        _previousBestTime = _bestTime;
        if (time <= 0 || _bestTime > 0 && _bestTime <= time)
            return false;
        _bestTime = time;
        _starCount = Form?.CalculateStarCount(time) ?? 0;
        return true;
    }

    public Chapter Clone() => (Chapter)MemberwiseClone();

    public Dictionary<string, object> CreateParameter()
    {
        var data = new Dictionary<string, object>
        {
            ["chapter_id"] = Id,
            ["star_count"] = _starCount,
            ["previous_star_count"] = _previousStarCount,
            ["best_time"] = _bestTime,
            ["previous_best_time"] = _previousBestTime,
            ["recent_time"] = _recentTime,
            ["challenging_count"] = _challengingCount,
            ["complete_count"] = _completeCount,
            ["continue_count"] = _continueCount,
            ["restore_count"] = _restoreCount,
            ["advent_gain_count"] = _adventGainCount,
        };
        ChallengeInfo?.AddParameter(data);
        return data;
    }

    public void Parse(Dictionary<string, object?> data)
    {
        Id = data.Int("chapter_id");
        _starCount = data.Int("star_count");
        _previousStarCount = data.Int("previous_star_count");
        _bestTime = data.Float("best_time");
        _previousBestTime = data.Float("previous_best_time");
        _recentTime = data.Float("recent_time");
        _challengingCount = data.Int("challenging_count");
        _completeCount = data.Int("complete_count");
        _continueCount = data.Int("continue_count");
        _restoreCount = data.Int("restore_count");
        _adventGainCount = data.Int("advent_gain_count");
        if (Type == QuestType.Challenge)
            _challengeInfo = new ChallengeInfo(data);
    }

    /// <summary>Parses the room host's progress without changing the local player's challenge points.</summary>
    public void ParseOfHost(Dictionary<string, object?> data)
    {
        Id = data.Int("chapter_id");
        var points = ChallengeInfo?.CommonPoint;
        var (current, previous) = (points?.currentPoint, points?.previousPoint);
        Parse(data);
        if (points is not null)
            (points.currentPoint, points.previousPoint) = (current!.Value, previous!.Value);
    }
}
