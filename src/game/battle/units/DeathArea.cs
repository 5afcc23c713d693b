namespace Orvane.Battles;

/// <summary>Trigger around the battlefield that destroys any unit leaving it.</summary>
public sealed class DeathArea : Component, IContactStay
{
    public void OnContactStay(Contact contact)
    {
        if (contact.Other.Object.Get<Unit>() is { IsMine: true } unit)
            unit.Destroy(0, isContinue: false);
    }
}
