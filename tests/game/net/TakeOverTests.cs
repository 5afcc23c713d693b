using Orvane.TakeOvers;

namespace Orvane.Tests;

public sealed class TakeOverTests
{
    [Fact]
    public void An_account_is_transferred_with_its_code_and_password()
    {
        using var test = TestScreens.Start();
        test.SignUp();
        var player = test.Server.Players.Single().User.Id;
        var code = "";
        Net.Instance.AddRequest(new FindRequest(), reply => code = reply.migrationCode)
            .AddRequest(new UpdateRequest("neko2026"))
            .Request(Net.RequestingLevel.Must);
        test.RunUntil(() => code.Length > 0);

        // The other device starts with an unregistered account.
        AccountData.Instance.Reset();
        var fresh = AccountData.Instance.clientId;
        TakeOver("neko2027");
        test.RunUntil(() => test.Shows("キャンセル"));
        Assert.Equal((fresh, ""), (AccountData.Instance.clientId, AccountData.Instance.secret));
        Net.Instance.Cancel();

        TakeOver("neko2026");
        test.RunUntil(() => AccountData.Instance.secret.Length > 0);
        AppNet.Synchronize();
        test.RunUntil(() => GameData.Instance.Player.Id == player);

        void TakeOver(string password)
        {
            var request = new ExecuteRequest { code = code, password = password, newClientId = AccountData.CreateClientId() };
            Net.Instance.AddRequest(request, reply =>
            {
                AccountData.Instance.clientId = request.newClientId;
                AccountData.Instance.SetEncryptedSecret(reply.secret);
            }).Request(Net.RequestingLevel.Must);
        }
    }
}
