/*
 * Builds a catalogue entry in one call to Create, where isOwned decides both the picture and
 * whether _event receives the callbacks that RaisePress and RaiseLongPress use.
 */
namespace Orvane.Commons;

/// <summary>An entry of the unit catalogue. A unit that the player has never owned is a silhouette and ignores presses.</summary>
public sealed class LibraryIcon : UnitIcon
{
    private readonly Sprite _unknownIcon = null!;
    private UIEvent<LibraryIcon> _event = UIEvent<LibraryIcon>.Null;

    public PartySpecForm PartySpecForm { get; private set; } = null!;

    public static LibraryIcon Create(PartySpecForm form, bool isOwned, GameObject? parent, UIEvent<LibraryIcon>? uiEvent = null)
    {
        var icon = Create<LibraryIcon>(parent, "LibraryIconPrefab");
        icon.PartySpecForm = form;
        icon.Object.Name = $"{form.id}";
        // For an unowned unit the tile gets null, while PartySpecForm and the object's name still
        // identify the unit.
        icon._tile.Set(isOwned ? form : null);
        if (isOwned)
        {
            // Skipped for an unowned unit, so its _event stays Null and the caller's onCreate is
            // not raised.
            icon._event = uiEvent ?? UIEvent<LibraryIcon>.Null;
            icon._event.onCreate?.Invoke(icon);
        }
        else
        {
            UnitTile.SetFrame(icon.Object.Get<Picture>()!, RarityType.None);
            icon.SetBlank(icon._unknownIcon);
        }
        return icon;
    }

    protected override void RaisePress() => Raise(_event.onPress, this);
    protected override bool RaiseLongPress() => Raise(_event.onLongPress, this);
}
