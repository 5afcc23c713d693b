namespace Orvane.Battles;

/// <summary>Whoever gets in here is gone. It lies around the field, for those who have left it.</summary>
public sealed class DeathArea : Component, IContactStay
{
    public void OnContactStay(Contact contact)
    {
        if (contact.Other.Object.Get<Unit>() is { IsMine: true } unit)
            unit.Destroy(0, isContinue: false);
    }
}
