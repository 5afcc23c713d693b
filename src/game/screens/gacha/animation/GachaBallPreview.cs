namespace Orvane.GachaAnimations;

/// <summary>The row of capsules that are still to be opened in a multi draw. They are opened from right to left.</summary>
public sealed class GachaBallPreview : Component
{
    private readonly Template _icon = null!;
    private readonly GameObject _icons = null!;
    private readonly GameObject _currentBall = null!;

    /// <summary>By rarity, from one star.</summary>
    private readonly Sprite[] _ballIconSprites = null!;

    private List<Picture> _image11Icons = [];

    /// <summary>Does nothing for a single unit.</summary>
    public void TryShowSpriteIcon11(GachaResultParty[] units)
    {
        if (units.Length < 2)
            return;
        Object.ActiveSelf = true;
        _image11Icons = ListHelper.Fill(_icons, _icon, units.Reverse(), (Picture picture, GachaResultParty unit) =>
            picture.Sprite = _ballIconSprites[Math.Max((int)unit.Party.SpecForm.rarity - 1, 0)]);
        _image11Icons.Reverse();
        _icons.Rectangle!.LayOut();
    }

    public void SetCurrentBall(int index)
    {
        if (index < _image11Icons.Count)
            _currentBall.LocalPosition = _image11Icons[index].Object.LocalPosition;
    }

    public void Remove(int index)
    {
        if (index < _image11Icons.Count)
            _image11Icons[index].IsEnabled = false;
        Object.ActiveSelf = index < _image11Icons.Count - 1;
    }
}
