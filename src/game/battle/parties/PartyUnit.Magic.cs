using System.Numerics;

namespace Orvane.Battles;

// A magician casts when a flying friend touches it, a limited number of times.
public partial class PartyUnit
{
    /// <summary>The position of the cast counter on a cat whose model has no part for it.</summary>
    private static readonly Vector3 MagicCountPosition = new(0.55f, 0.55f, 0);

    private MagicCount? _magicCountLabel;
    private int _usedShotCount;

    public int RemainingShotCount => Status.magicCount - _usedShotCount;

    /// <summary>The label with the remaining casts, or null if there are none.</summary>
    public MagicCount? MagicCount => _magicCountLabel;

    private PartyNetplayController NetplayController => (PartyNetplayController)UnitNetplayController;

    /// <summary>Casts the cat's magic on every client.</summary>
    /// <param name="strikedUnit">The friend that touched the cat.</param>
    public void ShootMagic(Unit strikedUnit) => NetplayController.ShootMagic(strikedUnit);

    public void LaunchShots(IReadOnlyList<ShotLauncherForm?> launchers, float value, BoostProperties property) =>
        NetplayController.LaunchShots([.. launchers.OfType<ShotLauncherForm>()], value, property);

    public void IncreaseUsedShotCount()
    {
        _usedShotCount++;
        if (RemainingShotCount <= 0)
            DestroyMagicCount();
        else if (_magicCountLabel.IsAlive())
            _magicCountLabel.SetValue(RemainingShotCount);
    }

    public void DestroyMagicCount()
    {
        if (_magicCountLabel.IsAlive())
            _magicCountLabel.Object.Destroy();
        _magicCountLabel = null;
    }

    /// <summary>Fires the cat's magic on this client.</summary>
    internal void CastMagic(Unit? strikedUnit, string id)
    {
        IncreaseUsedShotCount();
        Form?.Magic?.Shoot(this, strikedUnit, id, Controller.MagicMuzzlePosition);
        UnitManager.Instance?.OnLaunchedMagic.Invoke(this);
    }

    private void PrepareMagicCount()
    {
        if (RemainingShotCount <= 0 || RootObject.GetAsset<Battle, Template>("MagicCountPrefab") is not { } template)
            return;
        var place = (Controller as FlipbookUnitController)?.FindTransforms("magic_num") is [var part, ..]
            ? part
            : new GameObject("magic_num", Object) { LocalPosition = MagicCountPosition };
        _magicCountLabel = template.Instantiate(Battle.Instance.MagicCountLabelRoot).Get<MagicCount>()!;
        _magicCountLabel.SetOwner(place);
        _magicCountLabel.SetValue(RemainingShotCount);
    }
}
