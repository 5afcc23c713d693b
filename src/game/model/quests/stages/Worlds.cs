using Orvane.Assets;

namespace Orvane.Stages;

/// <summary>An island: a page of the quest screens, with its areas.</summary>
public class World : StageForm
{
    /// <summary>The first image is shown on the home screen.</summary>
    private readonly SpriteContainers _worldImages = new();
    private readonly SpriteContainer _lockWorldImage = new();

    /// <summary>The map, followed by the marker of each area.</summary>
    private readonly SpriteContainers _worldMiniImages = new();
    private readonly int _areaId;
    private readonly SlateContainers _slates = new();
    private readonly SpriteContainer _treasureWorldBg = new();
    private readonly TreasurePowerContainer _treasurePower = new();

    public string description => Description;

    /// <summary>The world's number.</summary>
    public int No => _areaId;
    public Area[] Areas => [.. Stages.OfType<Area>()];
    public Area? LastStage => Areas.LastOrDefault();
    public Sprite?[] WorldImages => _worldImages.Assets;
    public Sprite? WorldHomeImage => WorldImages.FirstOrDefault();
    public Sprite? LockWorldHomeImage => _lockWorldImage.Asset;
    public Sprite?[] WorldMiniImages => _worldMiniImages.Assets;
    public Sprite? WorldMiniBaseImage => WorldMiniImages.FirstOrDefault();
    public SlateForm[] Slates => _slates.Existing;
    public Sprite? TreasureWorldBg => _treasureWorldBg.Asset;
    public TreasurePowerForm? TreasurePower => _treasurePower.Form;

    public virtual bool IsLocked => false;
    public override bool IsComplete(ChapterForm? target = null) => AreStagesComplete(target);

    /// <summary>The areas that the player has reached.</summary>
    public virtual List<Area> CalculateBelongingAreas() => [.. Areas.Where(area => area.IsBelonging)];

    public void AddWorldImageToRequest()
    {
        Asset.AddToRequest(_worldImages.GetAssetNames(), Asset.DependencyMode.None);
        if (_lockWorldImage.GetAssetName().Length > 0)
            Asset.AddToRequest(_lockWorldImage.GetAssetName(), Asset.DependencyMode.None);
    }

    public void AddTreasureWorldBgToRequest() => Asset.AddToRequest(_treasureWorldBg.GetAssetName(), Asset.DependencyMode.None);
}

public sealed class AdventWorld : World
{
    private readonly SpriteContainers _ruleSprites = new();

    public Sprite?[] RuleSprites => _ruleSprites.Assets;
}

public sealed class KeyWorld : World;

public sealed class RunningWorld : World
{
    private readonly SpriteContainer _banner = new();
    private readonly SpriteContainers _ruleSprites = new();

    public Sprite? Banner => _banner.Asset;
    public Sprite?[] RuleSprites => _ruleSprites.Assets;
}

/// <summary>A world that is open on the weekday of its first chapter.</summary>
public sealed class WeeklyWorld : World
{
    public override bool InDuration(DateTime day) =>
        Areas is [{ Chapters: [Chapters.Weekly { AppearingDays: [var first, ..] }, ..] }, ..]
        && (int)first == (int)day.DayOfWeek
        && base.InDuration(day);
}

/// <summary>A world that can be locked until another world is complete.</summary>
public sealed class WorldEventWorld : World
{
    private readonly StageContainer _clearWorld = new();

    public World? ClearWorld => _clearWorld.Form as World;

    public override bool IsLocked =>
        ClearWorld is { } world && GameData.Instance.Chapters.FindWorld(world.id)?.IsComplete() != true;
}
