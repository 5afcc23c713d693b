namespace Orvane.Tests;

public sealed class NetworkFaultTests
{
    /// <summary>The client repeats each batch until it gets a readable response.</summary>
    [Fact]
    public void Requests_apply_exactly_once_under_random_network_faults()
    {
        using var fixture = new ServerFixture();
        var random = new Random(5);
        var faults = new Action[]
        {
            () => { }, () => { }, () => fixture.Server.Faults.DropReplyAfterApplying(), () =>
                fixture.Server.Faults.FailWithServerError(times: 2),
            () => fixture.Server.Faults.CorruptReply(), () =>
                fixture.Server.Faults.CloseForMaintenance(), () => fixture.Server.Faults.RefuseSignature(),
        };
        var (coins, medals, refused) = (0, 0, 0);
        for (var i = 0; i < 400; i++)
        {
            var requests = new List<(string, object?)>();
            var (coinsAfter, medalsAfter) = (coins, medals);
            for (var count = random.Next(1, 5); count > 0; count--)
            {
                var amount = random.Next(1, 100);
                if (random.Next(2) == 0)
                {
                    requests.Add(("/users/debug_add", new { normal_coin = amount, medal = 1 }));
                    (coinsAfter, medalsAfter) = (coinsAfter + amount, medalsAfter + 1);
                }
                else
                {
                    requests.Add(("/parties/power_up", new { party_id = 40, cost = amount * 3, level = 1 }));
                    coinsAfter -= amount * 3;
                }
            }

            faults[random.Next(faults.Length)]();
            BatchResponse? response = null;
            while (response is not ({ Status: 200 } or { Message: InsufficientFunds }))
                response = TrySend(fixture, $"bad {i}", [.. requests]);
            if (response.Status == 200)
                (coins, medals) = (coinsAfter, medalsAfter);
            else
                refused++;
            if (fixture.Player.OwnedUnit(40).Level > 40)
                fixture.Change(player => player.OwnedUnit(40).Level = 1);
        }
        Assert.Equal((coins, medals), (fixture.Player.User.NormalCoin, fixture.Player.User.Medal));
        Assert.InRange(refused, 1, 999);
    }

    private const string InsufficientFunds = "必要な数が足りません,cancel";

    private static BatchResponse? TrySend(ServerFixture fixture, string transaction, (string, object?)[] requests)
    {
        try
        {
            return fixture.Send(transaction, requests);
        }
        catch (Exception error) when (error is System.Security.Cryptography.CryptographicException or InvalidDataException)
        {
            return null;
        }
    }
}
