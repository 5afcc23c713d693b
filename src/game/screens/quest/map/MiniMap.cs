using Orvane.Stages;

namespace Orvane.AreaSelects;

/// <summary>A small picture of the world, with a dot for each area and a highlight on the one that is shown.</summary>
public sealed class MiniMap : Component
{
    private readonly Picture _world = null!;
    private readonly PageNaviPoint _dots = null!;

    public void SetAreaMap(World world)
    {
        UIHelper.SetSprite(_world, world.WorldMiniBaseImage ?? world.WorldHomeImage);
        _dots.Create(world.Areas.Length);
    }

    public void ChangeAreaMap(int areaIndex) => _dots.SetCurrentPoint(areaIndex);
}
