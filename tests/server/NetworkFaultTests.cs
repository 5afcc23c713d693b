/*
 * Sends 400 random batches to one server while faults are injected, and repeats each batch until
 * the server accepts it or refuses it for lack of funds. A local count of coins and medals follows
 * the accepted batches, and must equal the player's balance at the end. A batch applied twice or
 * lost would make the two differ. The fixed seed repeats the same sequence in each run.
 */
namespace Orvane.Tests;

public sealed class NetworkFaultTests
{
    /// <summary>The client repeats each batch until it gets a readable response.</summary>
    [Fact]
    public void Requests_apply_exactly_once_under_random_network_faults()
    {
        using var fixture = new ServerFixture();
        var random = new Random(5);
        // Two of the seven entries do nothing, so some batches run without a new fault.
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
            // The outcome is computed aside because a batch counts as a whole. With 3 coins,
            // adding 4 and recovering twice gives 7, 2 and then too few, so the coins stay at 3.
            var (coinsAfter, medalsAfter) = (coins, medals);
            for (var count = random.Next(1, 5); count > 0; count--)
            {
                var amount = random.Next(1, 9);
                if (random.Next(2) == 0)
                {
                    requests.Add(("/users/debug_add", new { priced_coin = amount, medal = 1 }));
                    (coinsAfter, medalsAfter) = (coinsAfter + amount, medalsAfter + 1);
                }
                else
                {
                    requests.Add(("/users/full_recovery", null));
                    coinsAfter -= 5;
                }
            }

            faults[random.Next(faults.Length)]();
            BatchResponse? response = null;
            for (var tries = 0; response is not ({ Status: 200 } or { Message: InsufficientFunds }); tries++)
            {
                Assert.True(tries < 10, response?.Message);
                // The transaction name stays the same for each try, which lets the server
                // recognise a repeated batch.
                response = TrySend(fixture, $"bad {i}", [.. requests]);
            }
            if (response.Status == 200)
                (coins, medals) = (coinsAfter, medalsAfter);
            else
                refused++;
        }
        Assert.Equal((coins, medals), (fixture.Player.User.PricedCoin, fixture.Player.User.Medal));
        // At least one refusal must occur, or the rollback would go untested.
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
            // Null stands for an unreadable reply and makes the caller try again.
            return null;
        }
    }
}
