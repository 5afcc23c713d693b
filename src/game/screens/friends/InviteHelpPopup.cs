namespace Orvane.Invites;

public sealed class InviteHelpPopup : RootObject;
