namespace Orvane.Server;

/// <summary>
/// Links to accounts of a platform's game service. This server cannot verify such accounts, and an unverified id must not grant
/// access, so it never finds or stores a link.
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
