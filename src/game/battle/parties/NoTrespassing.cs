namespace Orvane.Battles;

/// <summary>An area where cats must not land: a cat that slows down inside keeps its current speed until it has left.</summary>
public sealed class NoTrespassing : Component, IContactStay, IContactLeave
{
    public float minSpeed = 2;

    /// <summary>Faster cats are not affected.</summary>
    public float maxSpeed = 4;

    private readonly Dictionary<PartyUnit, float> speeds = [];

    public void OnContactStay(Contact contact)
    {
        if (PartyUnit.GetStrike(contact.Other) is not { } unit)
            return;
        var speed = unit.Velocity.Length();
        if (speed > maxSpeed)
            return;
        if (speed < minSpeed)
            speeds.Remove(unit);
        else if (speeds.TryGetValue(unit, out var kept))
            unit.Velocity *= kept / speed;
        else
            speeds[unit] = speed;
    }

    public void OnContactLeave(Contact contact)
    {
        if (contact.OtherBody?.Object.Get<PartyUnit>() is { } unit)
            speeds.Remove(unit);
    }
}
