using Orvane.Server;
using Orvane.Users;
using static Orvane.Net;

namespace Orvane.Tests;

/// <summary>Under any network fault, each request is applied once on the server and its callback runs once, in order.</summary>
public sealed class ExactlyOnceTests
{
    [Fact]
    public void A_request_whose_response_is_lost_is_charged_once()
    {
        using var test = TestGame.Empty();
        test.SignUp();
        Net.Instance.AddRequest(new DebugAddRequest { NormalCoin = 5000 });
        AppNet.Synchronize();
        test.RunUntil(() => GameData.Instance.Player.NormalCoin >= 5000);

        var (player, cat) = (GameData.Instance.Player, GameData.Instance.Parties.Find(1)!);
        var answered = 0;
        test.Server.Faults.DropReplyAfterApplying("/parties/power_up.mpac");
        for (var i = 0; i < 4; i++)
        {
            var cost = cat.NormalCoinForLevelingUp;
            player.SpendNormalCoin(cost);
            cat.SetLevel(cat.Level + 1, resetExperience: true);
            Net.Instance.AddRequest(new Parties.PowerUpRequest(cat.Id, cost, level: 1), _ => answered++).Request(RequestingLevel.Should);
            test.Step(2);
        }
        test.RunUntil(() => answered == 4, frames: 900);
        Assert.Equal(player.NormalCoin, ServerCoins(test));
        Assert.Equal(5, test.Server.Players.Single().Parties.Single(unit => unit.PartyId == cat.Id).Level);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Requests_apply_exactly_once_under_random_network_faults(int seed)
    {
        using var test = TestGame.Empty(seed);
        var net = new GameObject("net").Add<RetryingNet>();
        test.SignUp();
        var random = new Random(seed);
        var coins = ServerCoins(test);
        var completed = new List<int>();
        var queued = 0;

        for (var round = 0; round < 400; round++)
        {
            var action = random.Next(12);
            if (action < 6)
            {
                var number = queued++;
                var gain = random.Next(1, 100);
                coins += gain;
                net.AddRequest(new DebugAddRequest { NormalCoin = gain }, _ => completed.Add(number));
            }
            else if (action < 9)
            {
                net.Request((RequestingLevel)random.Next(4));
            }
            else if (action == 9)
            {
                net.StopRequestCoroutine();
            }
            else
            {
                InjectFault(test.Server.Faults, random.Next(8));
            }
            test.Run(random.Next(3) == 0 ? random.NextDouble() * 20 : 0.02);
            net.PressRetry();
        }

        test.Server.Faults.Clear();
        for (var i = 0; i < 10; i++)
        {
            net.Request(RequestingLevel.Must);
            test.Run(10);
            net.PressRetry();
        }
        Assert.Equal(Enumerable.Range(0, queued), completed);
        Assert.Equal(coins, ServerCoins(test));
        Assert.Equal(0, net.OverlayCount);
    }

    private static int ServerCoins(TestGame test) => test.Server.Players.Single().User.NormalCoin;

    private static void InjectFault(Faults faults, int kind)
    {
        switch (kind)
        {
            case 0:
                faults.DropReplyAfterApplying();
                break;
            case 1:
                faults.DelayReply(TimeSpan.FromSeconds(11));
                break;
            case 2:
                faults.FailWithServerError();
                break;
            case 3:
                faults.CorruptReply();
                break;
            case 4:
                faults.CloseForMaintenance();
                break;
            case 5:
                faults.RefuseSignature();
                break;
            case 6:
                faults.RestartInTheMiddle();
                break;
            default:
                faults.DropReplyAfterApplying(times: 3);
                break;
        }
    }

    /// <summary>A queue that remembers the last error, so that the test can press "retry".</summary>
    private sealed class RetryingNet : Net
    {
        private ErrorType? _shown;

        public int OverlayCount { get; private set; }

        public void PressRetry()
        {
            if (_shown is not { } error)
                return;
            _shown = null;
            Retry(error);
        }

        protected override void OnShowLoadingDialog() => OverlayCount++;
        protected override void OnCloseLoadingDialog() => OverlayCount = Math.Max(0, OverlayCount - 1);
        protected override void OnRaiseError(ErrorType errorType) => _shown = errorType;
        protected override void OnSynchronize() { }
        protected override void OnCompleted() { }
    }
}
