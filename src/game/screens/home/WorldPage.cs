/*
 * Shows one world as a page of a scrolling view. Create instantiates the prefab and calls Set,
 * which fills in the texts and records the position of the view. OnLate then derives the scale,
 * the opacity and the visibility of the details from the page's distance to that position.
 */
using System.Numerics;
using Orvane.Stages;

namespace Orvane.Homes;

/// <summary>A world with its name and stars. It shrinks and fades with its distance from the centre.</summary>
public sealed class WorldPage : Component
{
    /// <summary>Below this scale the name and stars are hidden.</summary>
    private const float MinScaleForInfo = 0.83f;

    private readonly Text _completeStar = null!;
    private readonly Text _worldName = null!;
    private readonly GameObject _cleared = null!;
    private readonly WorldPanel _worldPanel = null!;
    private readonly GameObject _starInfo = null!;
    private readonly GameObject _nameInfo = null!;
    private World _form = null!;
    /// <summary>
    /// Read once in Set, so OnLate relies on the view staying where it was.
    /// </summary>
    private Vector2 _scrollViewPosition;
    private bool _isComplete;

    public World Form => _form;

    public static WorldPage Create(World world, GameObject parent, Action<WorldPanel> onPress)
    {
        var page = RootObject.GetAsset<Home, Template>("WorldPagePrefab")!.Instantiate(parent).Get<WorldPage>()!;
        page.Set(world, onPress);
        return page;
    }

    protected override void OnLate()
    {
        var distance = Vector2.Distance(ToVector2(Object.Position), _scrollViewPosition);
        // At distance 1 the scale is 0.87 and the alpha 0.81, with the details shown; at distance
        // 2 they are 0.74 and 0.62, with the details hidden.
        var scale = Math.Clamp(1 - 0.13f * distance, 0, 1);
        Object.LocalScale = new Vector3(scale);
        _worldPanel.SetAlpha(scale >= 0.9f ? 1 : 1 - 0.19f * distance);

        var hasInfo = scale > MinScaleForInfo;
        _starInfo.ActiveSelf = _nameInfo.ActiveSelf = hasInfo;
        _cleared.ActiveSelf = hasInfo && _isComplete;
    }

    private static Vector2 ToVector2(Vector3 position) => new(position.X, position.Y);

    private void Set(World world, Action<WorldPanel> onPress)
    {
        _form = world;
        _isComplete = world.IsComplete();
        _worldPanel.Set(world, onPress);
        // Needs the page to be in the hierarchy already, two levels below the object whose
        // position counts as the centre.
        _scrollViewPosition = ToVector2(Object.Parent!.Parent!.Position);

        // Distinct keeps a chapter that is reached both through its area and through a stage from
        // counting its stars twice.
        var chapters =
            world.Areas.SelectMany(area => area.Chapters.Concat(area.Stages.SelectMany(stage => stage.Chapters))).Distinct().ToArray();
        _completeStar.Content = $"{QuestUtil.CalculateGainedStarCount(chapters)}/{QuestUtil.CalculateTotalStarCount(chapters)}";
        _worldName.Content = world.Quest?.QuestType switch
        {
            QuestType.Normal => $"WORLD {world.No}  {world.displayName}",
            QuestType.WorldEvent => $"イベント  {world.displayName}",
            _ => world.displayName,
        };
    }
}
