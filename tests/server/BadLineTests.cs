namespace Orvane.Tests;

public sealed class BadLineTests
{
    /// <summary>The client repeats each batch until it gets a readable response.</summary>
    [Fact]
    public void Requests_apply_exactly_once_under_random_network_faults()
    {
        using var sky = new Sky();
        var random = new Random(5);
        var faults = new Action[]
        {
            () => { }, () => { }, () => sky.Server.Faults.DropReplyAfterApplying(), () => sky.Server.Faults.FailWithServerError(times: 2),
            () => sky.Server.Faults.AnswerGarbage(), () => sky.Server.Faults.CloseForMaintenance(), () => sky.Server.Faults.RefuseSignature(),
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
            Answer? answer = null;
            while (answer is not ({ Status: 200 } or { Message: Short }))
                answer = TrySend(sky, $"bad {i}", [.. requests]);
            if (answer.Status == 200)
                (coins, medals) = (coinsAfter, medalsAfter);
            else
                refused++;
            if (sky.Player.OwnedUnit(40).Level > 40)
                sky.Change(player => player.OwnedUnit(40).Level = 1);
        }
        Assert.Equal((coins, medals), (sky.Player.User.NormalCoin, sky.Player.User.Medal));
        Assert.InRange(refused, 1, 999);
    }

    private const string Short = "必要な数が足りません,cancel";

    private static Answer? TrySend(Sky sky, string transaction, (string, object?)[] requests)
    {
        try
        {
            return sky.Send(transaction, requests);
        }
        catch (Exception error) when (error is System.Security.Cryptography.CryptographicException or InvalidDataException)
        {
            return null;
        }
    }
}
