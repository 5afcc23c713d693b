using System.Globalization;
using System.Numerics;

namespace Orvane.Battles;

/// <summary>Shows a cat's remaining magic casts. The label follows a part of the cat's model.</summary>
public sealed class MagicCount : Component
{
    private readonly Text _text = null!;
    private readonly Picture _badge = null!;

    private GameObject? _owner;

    public Text Text => _text;

    public void SetOwner(GameObject owner) => _owner = owner;

    public void SetValue(int value) => _text.Content = value.ToString(CultureInfo.InvariantCulture);

    protected override void OnLate()
    {
        if (!_owner.IsAlive())
        {
            Object.Destroy();
            return;
        }
        // A part that the current motion does not use sits at its parent's origin.
        _badge.IsEnabled = _text.IsEnabled = _owner.IsActive && _owner.LocalPosition != Vector3.Zero;
        if (_text.IsEnabled)
            Object.LocalPosition = new Vector3(Battle.Instance.GetUIPointToWorldPoint(_owner.Position), 0);
    }
}
