/*
 * Carries the player's selection through the screens of one quest type. The base constructor looks
 * up the open quest of the type it is given, so quest can start as null. After that, the Chapter,
 * Area and Stage setters also update the levels that depend on them, whereas assigning a plain
 * field changes nothing else. The subclasses differ in what they preselect and in how much of the
 * selection a new chapter overwrites.
 */
using Orvane.Chapters;
using Orvane.Stages;

namespace Orvane;

// One class per quest type. The converting constructors copy the world and the area.

public class NormalQuestParameter : QuestParameter
{
    public NormalQuestParameter()
        : this(QuestType.Normal) { }

    /// <summary>
    /// Writes the fields directly and copies no chapter; quest remains the open normal quest, not
    /// the world event's.
    /// </summary>
    public NormalQuestParameter(WorldEventQuestParameter other)
        : this() => (world, area) = (other.world, other.area);

    private protected NormalQuestParameter(QuestType type)
        : base(type) { }

    public Difficulty Difficulty { get; set; }

    /// <summary>The default of quest screens that a developer opens without a parameter.</summary>
    public static NormalQuestParameter OfFirstChapter() => new() { Chapter = GameData.Instance.Chapters.Find(QuestType.Normal)[0] };

    public override Chapter? Chapter
    {
        get => base.Chapter;
        set
        {
            // The base setter must run first because it overwrites area, world and quest. The Area
            // setter then replaces area and takes world from it.
            base.Chapter = value;
            if (value?.Form is Normal normal)
                Area = normal.Area;
        }
    }
}

public sealed class WorldEventQuestParameter : NormalQuestParameter
{
    /// <summary>
    /// Written only by the Stage setter, so assigning Chapter or Area later leaves the old stage
    /// here.
    /// </summary>
    private WorldEventStage? _stage;

    public WorldEventQuestParameter()
        : base(QuestType.WorldEvent) { }

    public WorldEventQuestParameter(QuestParameter other)
        : this() => (world, area) = (other.world, other.area);

    /// <summary>Setting it also updates the area.</summary>
    public WorldEventStage? Stage
    {
        get => _stage;
        set
        {
            _stage = value;
            Area = value?.Area;
        }
    }
}

public sealed class KeyQuestParameter : QuestParameter
{
    public StageForm? stage;

    public KeyQuestParameter()
        : base(QuestType.Key) { }

    public KeyQuestParameter(NormalQuestParameter other)
        : this() => (world, area) = (other.world, other.area);
}

public sealed class WeeklyQuestParameter : QuestParameter
{
    public StageForm? stage;

    public WeeklyQuestParameter()
        : base(QuestType.Weekly) { }

    public WeeklyQuestParameter(NormalQuestParameter other)
        : this() => (world, area) = (other.world, other.area);
}

public sealed class ChallengeQuestParameter : QuestParameter
{
    /// <summary>Whether the screen may show the collaboration reward popup.</summary>
    public bool CanCollaboPopupReward;

    public ChallengeQuestParameter()
        : base(QuestType.Challenge) { }

    public ChallengeQuestParameter(QuestParameter other)
        : this() => (world, area) = (other.world, other.area);
}

public sealed class RunningQuestParameter : QuestParameter
{
    /// <summary>
    /// world stays null while no running quest is open, or if the quest's first stage is not a
    /// World.
    /// </summary>
    public RunningQuestParameter()
        : base(QuestType.Running) => world = quest?.Stages.FirstOrDefault() as World;

    public RunningWorld? RunningWorld => world as RunningWorld;

    /// <summary>The default of the running screens when a developer opens them without a parameter.</summary>
    public static RunningQuestParameter OfFirstWorld()
    {
        // Index 0 throws unless the player has reached a running world. The initializer below
        // overrides the constructor's lookup, so no running quest needs to be open.
        var world = GameData.Instance.Chapters.GetBelongingWorlds(QuestType.Running)[0];
        return new RunningQuestParameter { world = world, quest = world.Quest };
    }
}

public sealed class AdventQuestParameter : QuestParameter
{
    public AdventQuestParameter()
        : base(QuestType.Advent) => world = quest?.Stages.FirstOrDefault() as World;

    public AdventArea? AdventArea => area as AdventArea;
    public AdventWorld? AdventWorld => world as AdventWorld;

    /// <summary>The default of the advent screens when they are opened without a parameter.</summary>
    public static AdventQuestParameter OfFirstChapter() =>
        new() { Chapter = QuestForm.Find(QuestType.Advent)!.StartingChapters[0].Belonging };
}

/// <summary>For battles outside the regular quests, such as the tutorial. The quest is set through the chapter.</summary>
public sealed class OthersQuestParameter : QuestParameter
{
    public OthersQuestParameter()
        : base(QuestType.Others) => quest = null;

    public override Chapter? Chapter
    {
        get => base.Chapter;
        set
        {
            // Undoes the base setter's change to world. With world A selected, a chapter from
            // world B changes area and quest but leaves A; a null chapter clears those two and
            // still leaves A.
            var before = world;
            base.Chapter = value;
            world = before;
        }
    }
}

public static class QuestParameterFactory
{
    /// <summary>
    /// Yields null only for a number outside the enum, such as 7.
    /// </summary>
    public static QuestParameter? Create(QuestType type) => type switch
    {
        QuestType.Normal => new NormalQuestParameter(),
        QuestType.Key => new KeyQuestParameter(),
        QuestType.Weekly => new WeeklyQuestParameter(),
        QuestType.WorldEvent => new WorldEventQuestParameter(),
        QuestType.Challenge => new ChallengeQuestParameter(),
        QuestType.Running => new RunningQuestParameter(),
        QuestType.Advent => new AdventQuestParameter(),
        QuestType.Others => new OthersQuestParameter(),
        _ => null,
    };
}
