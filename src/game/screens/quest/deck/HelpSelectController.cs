namespace Orvane;

/// <summary>Lets the player pick another player's cat as a helper. The choice is written into the <see cref="PartyParameter"/>.</summary>
public sealed class HelpSelectController : PopupController
{
    public static string PrefabName => "HelpSelect";
}
