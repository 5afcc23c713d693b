using Orvane.Assets;

namespace Orvane.Stages;

/// <summary>A part of a world with a map of its own.</summary>
public class Area : StageForm
{
    private readonly int _areaId;
    private readonly SpriteContainer _areaSelectBg = new();

    /// <summary>The battle backgrounds.</summary>
    private readonly SpriteContainers _battle50Bgs = new();

    /// <summary>The area's number in its world.</summary>
    public int No => _areaId;
    public World? World => ParentStage as World;
    public Sprite? AreaSelectBg => _areaSelectBg.Asset;
    public Sprite?[] BattleBgs => _battle50Bgs.Assets;
    public virtual int AreaSelectBgNo => _areaId;

    public override bool IsComplete(ChapterForm? target = null) => AreChaptersComplete(null);
    public override bool IsFullComplete() => Chapters.Length > 0 && Array.TrueForAll(Chapters, chapter => chapter.IsFullComplete());
    public virtual float CalculateClearRate() => QuestUtil.CalculateClearRate(Chapters);

    private protected float CalculateClearRateOfStages() => QuestUtil.CalculateClearRate([.. Stages.SelectMany(stage => stage.Chapters)]);
}

/// <summary>An area made of stages, each with one chapter per difficulty.</summary>
public class NormalArea : Area
{
    /// <summary>Cycles through three backgrounds.</summary>
    public override int AreaSelectBgNo => (No - 1) % 3 + 1;
    public override bool IsComplete(ChapterForm? target = null) => AreStagesComplete(target);
    public override float CalculateClearRate() => CalculateClearRateOfStages();
}

public sealed class WorldEventArea : NormalArea
{
    public new WorldEventWorld? World => base.World as WorldEventWorld;
}

public sealed class KeyArea : Area
{
    public readonly KeyStageType stageType;

    public new KeyWorld? World => base.World as KeyWorld;
    public override float CalculateClearRate() => CalculateClearRateOfStages();
}

public sealed class WeeklyArea : Area
{
    public new WeeklyWorld? World => base.World as WeeklyWorld;
    public override bool IsComplete(ChapterForm? target = null) => AreChaptersComplete(target);
    public override float CalculateClearRate() => CalculateClearRateOfStages();
}

/// <summary>One battle of a normal area, with a chapter for each difficulty.</summary>
public class NormalStage : StageForm
{
    public Area? Area => ParentStage as Area;

    /// <summary>The last stage of the area is the boss stage.</summary>
    public override bool IsBoss => ParentStage is { Stages: [.., var last] } && last.id == id;
    public override bool IsComplete(ChapterForm? target = null) => Array.Exists(Chapters, chapter => chapter.IsComplete(target));
    public float CalculateClearRate() => QuestUtil.CalculateClearRate(Chapters);
}

public sealed class WorldEventStage : NormalStage
{
    public new WorldEventArea? Area => base.Area as WorldEventArea;
}
