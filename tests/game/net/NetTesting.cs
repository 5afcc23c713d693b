/*
 * Signs a player up through the shared request queue and steps the game until the reply has been
 * handled.
 */
using Orvane.Users;

namespace Orvane.Tests;

internal static class NetTesting
{
    /// <summary>Registers the game's player with the server.</summary>
    public static void SignUp(this TestGame test)
    {
        var isDone = false;
        Net.Instance.AddRequest(new SignUpRequest(), reply => AccountData.Instance.SetEncryptedSecret(reply.secret))
            .Next(() =>
            {
                // The reply callback above has already set the secret, so this save includes it.
                AccountData.Instance.Save();
                isDone = true;
            })
            .Request(Net.RequestingLevel.Must);
        test.RunUntil(() => isDone);
    }
}
