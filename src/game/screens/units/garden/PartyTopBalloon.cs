using System.Numerics;

namespace Orvane.PartyTops;

/// <summary>The balloon above a tapped garden cat, with its level, its experience and the power-up button.</summary>
public sealed class PartyTopBalloon : Component
{
    /// <summary>How far the balloon's centre can be from the middle of the screen, and its tail from the centre.</summary>
    private const float MaxX = 160;
    private const float MaxTailX = 110;

    private static readonly Vector3 BalloonOffset = new(0, 1, 0);

    private readonly Text _levelText = null!;
    private readonly Picture _expBar = null!;
    private readonly GameObject _tail = null!;

    /// <summary>The unit shown, or null while the balloon is hidden.</summary>
    public Party? selectedParty { get; private set; }

    /// <summary>Shows the balloon for a unit, or hides it for null.</summary>
    public void SetBalloon(Party? party)
    {
        selectedParty = party;
        Object.ActiveSelf = party is not null;
        if (party is null)
            return;
        PartyHelper.SetExperienceBar(_expBar, party);
        UIHelper.SetNumber(_levelText, party.Level);
    }

    /// <summary>Places the balloon above a world position, within the screen.</summary>
    public void UpdateBalloon(Vector3 position)
    {
        var place = Object.Parent!.ToLocal(position + BalloonOffset);
        var x = Math.Clamp(place.X, -MaxX, MaxX);
        Object.LocalPosition = new Vector3(x, place.Y, 0);
        _tail.LocalPosition = _tail.LocalPosition with { X = Math.Clamp(place.X - x, -MaxTailX, MaxTailX) };
    }
}
