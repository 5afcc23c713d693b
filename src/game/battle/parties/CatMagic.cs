using System.Numerics;

namespace Orvane.Battles;

/// <summary>The casts of a magician, which casts a limited number of times, whenever a flying friend touches it.</summary>
internal sealed class CatMagic(PartyUnit cat)
{
    /// <summary>The position of the cast counter on a cat whose model has no part for it.</summary>
    private static readonly Vector3 MagicCountPosition = new(0.55f, 0.55f, 0);

    private MagicCount? _magicCountLabel;
    private int _usedShotCount;

    public int RemainingShotCount => cat.Status.magicCount - _usedShotCount;

    /// <inheritdoc cref="PartyUnit.MagicCount"/>
    public MagicCount? MagicCount => _magicCountLabel;

    public void PrepareMagicCount()
    {
        if (RemainingShotCount <= 0 || RootObject.GetAsset<Battle, Template>("MagicCountPrefab") is not { } template)
            return;
        var place = (cat.Controller as FlipbookUnitController)?.FindTransforms("magic_num") is [var part, ..]
            ? part
            : new GameObject("magic_num", cat.Object) { LocalPosition = MagicCountPosition };
        _magicCountLabel = template.Instantiate(Battle.Instance.MagicCountLabelRoot).Get<MagicCount>()!;
        _magicCountLabel.SetOwner(place);
        _magicCountLabel.SetValue(RemainingShotCount);
    }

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
    /// <param name="strikedUnit">The friend that touched the cat, or null if it is gone.</param>
    public void Cast(Unit? strikedUnit, string id)
    {
        IncreaseUsedShotCount();
        cat.Form?.Magic?.Shoot(cat, strikedUnit, id, cat.Controller.MagicMuzzlePosition);
        UnitManager.Instance?.OnLaunchedMagic.Invoke(cat);
    }
}
