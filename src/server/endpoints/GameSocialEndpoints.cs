namespace Orvane.Server;

/// <summary>
/// Ties a player to an account at a games service. This server knows none that could vouch for a player, and a name alone opens no
/// account: so nobody is found and no link is made.
/// </summary>
internal sealed class GameSocialEndpoints : Endpoints
{
    [Path("/game_socials/find_platform_user_id")]
    public object Find() => new { exist = false };

    [Path("/game_socials/update")]
    public object Update() => new { status = "" };

    [Path("/game_socials/remove")]
    public void Remove() { }
}
