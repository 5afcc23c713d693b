namespace Orvane.GachaAnimations;

/// <summary>Makes the picture of a capsule follow an animated part of the machine.</summary>
public sealed class GachaBallBinder : Component
{
    private GameObject? _owner;

    public void SetOwner(GameObject owner) => _owner = owner;

    protected override void OnLate()
    {
        if (!_owner.IsAlive())
            Object.Destroy();
        else if (_owner.IsActive)
            (Object.LocalPosition, Object.LocalScale) = (_owner.LocalPosition, _owner.LocalScale);
    }
}
