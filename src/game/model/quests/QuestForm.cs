using Orvane.Assets;

namespace Orvane;

/// <summary>A quest with its worlds.</summary>
public class QuestForm : DurationForm, IQuestChild
{
    private readonly string _description = "";
    private readonly NetworkMode _networkMode;
    private readonly StageContainers _stages = new();

    /// <summary>The chapters that are unlocked from the start.</summary>
    private readonly ChapterContainers _startingChapters = new();
    private readonly QuestType _questType;
    private readonly ChapterReward _chapterReward = new();

    public string Description => _description;
    public NetworkMode NetworkMode => _networkMode;
    public StageForm[] Stages => _stages.Existing;
    public ChapterForm[] StartingChapters => _startingChapters.Existing;
    public QuestType QuestType => _questType;

    public ChapterReward ChapterReward => _chapterReward;

    /// <summary>The beginning of a present's reason.</summary>
    public string RewardReason => $"「{displayName}」の報酬";
    public QuestChildType QuestChildType => QuestChildType.Quest;
    public virtual IQuestChild? Parent => null;
    public virtual IQuestChild[] Children => Stages;
    public virtual bool IsBoss => Array.Exists(Children, child => child.IsBoss);
    public virtual bool IsBelonging => Array.Exists(Children, child => child.IsBelonging);

    /// <summary>True as soon as any of its worlds is complete, whatever the target.</summary>
    public virtual bool IsComplete(ChapterForm? target = null) => Array.Exists(Children, child => child.IsComplete());

    /// <summary>The abbreviation of the quest type, for short captions.</summary>
    public string GetQuestTypeChar()
    {
        switch (_questType)
        {
            case QuestType.Normal:
                return "W";
            case QuestType.Key:
                return "KW";
            case QuestType.Weekly:
                return "WW";
            case QuestType.WorldEvent:
                return "EW";
            case QuestType.Challenge:
                return "CW";
            case QuestType.Running:
                return "RW";
            case QuestType.Advent:
                return "AW";
            default:
                Game.Current.Log.Error("一致するQuestTypeが存在しません");
                return "";
        }
    }

    /// <summary>The open quest of this id.</summary>
    public static QuestForm? Find(int id) => Array.Find(FindAll(), quest => quest.id == id);

    /// <summary>The first open quest of this type.</summary>
    public static QuestForm? Find(QuestType type) => Array.Find(FindAll(), quest => quest.QuestType == type);

    /// <summary>The quests that are open now.</summary>
    public static QuestForm[] FindAll()
    {
        var now = ServerTime.Now;
        return [.. Asset.LoadAll<QuestForm>().Where(quest => quest.InDuration(now))];
    }

    public static QuestForm? FindChallenge() => Find(QuestType.Challenge);

    public static bool IsChallengeOpened => FindChallenge() is not null;
}

public sealed class QuestContainer : Container<QuestForm>;

public sealed class QuestContainers : Containers<QuestContainer, QuestForm>;
