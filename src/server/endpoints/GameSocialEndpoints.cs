using System.Security.Cryptography;
using System.Text;

namespace Orvane.Server;

/// <summary>
/// Links players to accounts of a platform's games service. The id of such an account is public, so it counts only with a token that
/// the service confirms; see <see cref="ServerOptions.VerifyPlatformToken"/>.
/// </summary>
internal sealed class GameSocialEndpoints : Endpoints
{
    private const string SignedOut = "-";

    /// <summary>Moves the linked player, if there is one, to the requesting device.</summary>
    [Path("/game_socials/find_platform_user_id")]
    public object Find(string platformUserId, string platformToken = "")
    {
        if (!IsProved(platformUserId, platformToken) || Store.FindByPlatformId(platformUserId) is not { } linked)
            return new { exist = false };
        Refusal.Unless(Store.FindAccount(Batch.ClientId) is not { } own || own.PlayerId == linked.User.Id);
        var account = new Account(linked.User.Id, Batch.ClientId, RandomNumberGenerator.GetBytes(32));
        Store.Bind(account);
        Batch.SwitchAccount(account);
        return new { exist = true, secret = Batch.Cipher.Seal(account.Secret, account.ClientId) };
    }

    [Path("/game_socials/update")]
    public object Update(string platformUserId, string platformToken = "", bool force = false)
    {
        if (!IsProved(platformUserId, platformToken))
            return new { status = "unverified" };
        if (Player.PlatformUserId == platformUserId)
            return new { status = "ok" };
        var other = Store.FindByPlatformId(platformUserId);
        if (!force && (other is not null || Player.PlatformUserId is not null))
            return new { status = "ng" };
        if (other is not null)
        {
            other.PlatformUserId = null;
            Store.Save(other);
        }
        Player.PlatformUserId = platformUserId;
        return new { status = "ok" };
    }

    [Path("/game_socials/remove")]
    public void Remove() => Player.PlatformUserId = null;

    private bool IsProved(string platformUserId, string token)
    {
        Refusal.Unless(platformUserId != SignedOut);
#pragma warning disable CA5351 // The hash only names the account, as the protocol defines; the token is the proof.
        return Batch.Options.VerifyPlatformToken?.Invoke(token) is { } id
            && Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(id))) == platformUserId;
#pragma warning restore CA5351
    }
}
