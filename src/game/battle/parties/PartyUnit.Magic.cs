using System.Numerics;

namespace Orvane.Battles;

// A magician casts when a friend in flight touches it, a few times in its life.
public partial class PartyUnit
{
    private const string MagicCountRootObjectName = "num_root";

    private MagicCount? _magicCountLabel;
    private int _usedShotCount;

    public int RemainingShotCount => Status.magicCount - _usedShotCount;

    /// <summary>Shows how often the cat can still cast; none for one that can't.</summary>
    public MagicCount? MagicCount => _magicCountLabel;

    private PartyNetplayController NetplayController => (PartyNetplayController)UnitNetplayController;

    /// <summary>Casts in every player's game.</summary>
    /// <param name="strikedUnit">The friend who touched the cat.</param>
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

    /// <summary>The magic of the cat's kind leaves its muzzle.</summary>
    internal void CastMagic(Unit? strikedUnit, string id)
    {
        IncreaseUsedShotCount();
        Form?.Magic?.Shoot(this, strikedUnit, id, Controller.MagicMuzzlePosition);
        UnitManager.Instance?.OnLaunchedMagic.Invoke(this);
    }

    private void PrepareMagicCount()
    {
        if (RemainingShotCount <= 0 || !Battle.HasInstance || Controller.FlipbookRoot is not { Children: [var animation, ..] }
            || RootObject.GetAsset<Battle, Template>("MagicCountPrefab") is not { } template)
        {
            return;
        }
        var root = animation.Find(MagicCountRootObjectName) ?? new GameObject(MagicCountRootObjectName, animation);
        Controller.AddSubFlipper(root);
        _magicCountLabel = template.Make(Battle.Instance.MagicCountLabelRoot).Get<MagicCount>()!;
        _magicCountLabel.SetOwner(NumberNode(animation, root));
        _magicCountLabel.SetValue(RemainingShotCount);
    }

    /// <summary>The part that shows where the number stands. It may hang beside the root, and comes to it then.</summary>
    private static GameObject NumberNode(GameObject animation, GameObject root)
    {
        var ground = FindGround(root) ?? FindGround(animation);
        if (ground is null)
            return root;
        ground.SetParent(root);
        return ground.Find("cast_num") ?? ground.Find("magic_num") ?? ground;

        static GameObject? FindGround(GameObject parent) => parent.Find("magic_num_bg") ?? parent.Find("cast_num_bg");
    }
}
