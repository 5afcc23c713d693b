namespace Orvane.Battles;

/// <summary>An area that no flight ends in: a cat that gets slow inside crosses it at the speed that it has then.</summary>
public sealed class NoTrespassing : Component, IContactStay, IContactLeave
{
    public float minSpeed = 2;

    /// <summary>Whoever is faster is left alone.</summary>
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
