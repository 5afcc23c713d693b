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
                AccountData.Instance.Save();
                isDone = true;
            })
            .Request(Net.RequestingLevel.Must);
        test.RunUntil(() => isDone);
    }

    /// <summary>Unlocks chapters on the server, which refuses battles in locked ones.</summary>
    public static void Unlock(this TestGame test, params int[] chapters)
    {
        var player = test.Server.Players.Single();
        Array.ForEach(chapters, id => player.AddChapter(id));
        test.Server.Change(player);
    }
}
