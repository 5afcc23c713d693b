using Orvane.Assets;
using Orvane.Stages;

namespace Orvane.Belongings;

/// <summary>
/// The chapters that the player has unlocked, and the worlds derived from them. The grouping is cached until the next change,
/// because screens read it often.
/// </summary>
public sealed class ChapterBelongings : FormBelongings<ChapterForm, Chapter>
{
    [NotSaved]
    private Dictionary<QuestType, List<ChapterForm>>? _cache;

    [NotSaved]
    private World[] _worlds = [];

    /// <summary>Adds the chapter, replacing any existing progress.</summary>
    public Chapter AddForce(Chapter chapter)
    {
        Add(chapter);
        return chapter;
    }

    public void ClearCache() => Initialize();

    public override void Initialize()
    {
        base.Initialize();
        _cache = null;
    }

    public Chapter[] Find(QuestType questType) => [.. FindForms(questType).Select(Find).OfType<Chapter>()];

    public ChapterForm[] FindForms(QuestType questType) => [.. ByType.GetValueOrDefault(questType, [])];

    /// <summary>The unlocked worlds of a quest type, in the order of unlocking.</summary>
    public World[] GetBelongingWorlds(QuestType type) =>
        [.. FindForms(type).Select(form => form.ParentStage?.FindRoot()).OfType<World>().Distinct()];

    public World[] GetNormalWorlds() => [.. Worlds.Where(world => world.Quest?.QuestType == QuestType.Normal)];

    /// <summary>The worlds of a kind of quest that are open now, sorted by id.</summary>
    public World[] GetWorlds(QuestType type) => [.. Worlds.Where(world => world.Quest?.QuestType == type && IsOpen(world))];

    /// <summary>The currently open worlds of all quest types except Normal.</summary>
    public World[] GetEventWorlds() => [.. Worlds.Where(world => world.Quest?.QuestType != QuestType.Normal && IsOpen(world))];

    public World? FindWorld(int id) => Array.Find(Worlds, world => world.id == id);

    public bool IsComplete(ChapterForm form) => Find(form)?.IsComplete() ?? false;

    public void AddWorldAssetToRequest(Asset.DependencyMode dependencyMode)
    {
        foreach (var world in Worlds)
            Form.AddToRequest<StageForm>(world.id, dependencyMode);
    }

    public void AddWorldImageToRequest()
    {
        foreach (var world in Worlds.Where(world => world.InDuration(ServerTime.Now)))
            world.AddWorldImageToRequest();
    }

    public void AddTreasureWorldBgToRequest()
    {
        foreach (var world in GetNormalWorlds())
            world.AddTreasureWorldBgToRequest();
    }

    private Dictionary<QuestType, List<ChapterForm>> ByType
    {
        get
        {
            if (_cache is null)
                BuildCache();
            return _cache!;
        }
    }

    /// <summary>Sorted by id.</summary>
    private World[] Worlds
    {
        get
        {
            if (_cache is null)
                BuildCache();
            return _worlds;
        }
    }

    /// <summary>Skips chapters whose record no longer exists.</summary>
    private void BuildCache()
    {
        _cache = [];
        var worlds = new SortedDictionary<int, World>();
        foreach (var form in _values.Select(chapter => chapter.Form).OfType<ChapterForm>())
        {
            if (form.Quest is not { } quest)
                continue;
            if (!_cache.TryGetValue(quest.QuestType, out var forms))
                _cache[quest.QuestType] = forms = [];
            forms.Add(form);
            if (form.ParentStage?.FindRoot() is World world)
                worlds[world.id] = world;
        }
        _worlds = [.. worlds.Values];
    }

    private static bool IsOpen(World world) => world.Quest?.InDuration(ServerTime.Now) ?? false;
}
