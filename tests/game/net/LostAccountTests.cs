using Orvane.Desktop;
using Orvane.TakeOvers;

namespace Orvane.Tests;

/// <summary>What the title does when the saved account is damaged or gone.</summary>
public sealed class LostAccountTests : IDisposable
{
    private readonly TestGame _test = StartAt.Title("two-worlds");
    private readonly string _playerId = GameData.Instance.Player.Id;

    public static TheoryData<string, bool> Damages => new()
    {
        { "logo", false }, { "logo", true }, { "preferences/ad.value", false }, { "preferences/ad.value", true },
    };

    [Theory]
    [MemberData(nameof(Damages))]
    public void The_hosted_server_hands_the_account_back(string file, bool isDeleted)
    {
        Damage(file, isDeleted);
        Restart(isHosted: true);
        _test.WaitForTitle();
        Assert.Equal(_playerId, GameData.Instance.Player.Id);
        Assert.Single(_test.Server.Players);
        Assert.Equal(!isDeleted, File.Exists(PathOf(file + ".bad")));
    }

    [Theory]
    [MemberData(nameof(Damages))]
    public void On_a_remote_server_the_player_is_asked_before_a_new_account_is_created(string file, bool isDeleted)
    {
        Damage(file, isDeleted);
        Restart(isHosted: false);
        _test.RunUntil(() => _test.Shows("読み込めませんでした"));
        _test.Run(1);
        Assert.Single(_test.Server.Players);
        _test.Tap("YesBtn");
        _test.RunUntil(() => _test.Server.Players.Count == 2);
    }

    [Fact]
    public void A_reset_creates_a_new_player_and_keeps_the_old_account_record()
    {
        Restart(isHosted: true);
        _test.WaitForTitle();
        var record = File.ReadAllText(PathOf("preferences/ad.value"));
        LocalPlayer.StartOver();
        _test.RunUntil(() => _test.Server.Players.Count == 2);
        _test.WaitForTitle();
        Assert.Equal(record, File.ReadAllText(PathOf("preferences/ad.value.old")));

        Damage("logo", isDeleted: true);
        Restart(isHosted: true);
        _test.WaitForTitle();
        Assert.Equal(_test.Server.Players[1].User.Id, GameData.Instance.Player.Id);
    }

    [Fact]
    public void The_old_account_record_brings_back_the_player_with_the_last_ship_and_nothing_of_the_newcomers()
    {
        var player = _test.Server.Players[0];
        player.AddShip(2);
        player.User.ShipId = 2;
        _test.Server.Change(player);
        LocalPlayer.StartOver();
        _test.RunUntil(() => _test.Server.Players.Count == 2);
        _test.WaitForTitle();

        const int mission = 31;
        MissionData.Instance.Missions.Add(mission);
        GameData.Instance.Save();

        File.Move(PathOf("preferences/ad.value.old"), PathOf("preferences/ad.value"), overwrite: true);
        Restart(isHosted: true);
        _test.WaitForTitle();
        Assert.Equal((_playerId, 2), (GameData.Instance.Player.Id, GameData.Instance.Player.ShipId));
        Assert.False(MissionData.Instance.Missions.Contains(mission));
    }

    [Fact]
    public void After_a_transfer_the_old_computer_says_that_the_account_has_moved()
    {
        Restart(isHosted: true);
        _test.WaitForTitle();
        var code = SetPassword();
        // The other device; what this one has saved stays as it is.
        AccountData.Instance.Reset();
        TakeOver(code, (_, _) => { });

        Restart(isHosted: true);
        _test.RunUntil(() => _test.Shows("別の端末に引っこしました"));
    }

    /// <summary>The second player on this computer has no password, so only the record leads back.</summary>
    [Fact]
    public void The_account_record_that_a_transfer_has_replaced_brings_its_player_back()
    {
        Restart(isHosted: true);
        _test.WaitForTitle();
        var code = SetPassword();
        LocalPlayer.StartOver();
        _test.RunUntil(() => _test.Server.Players.Count == 2);
        _test.WaitForTitle();
        var second = GameData.Instance.Player.Id;

        TakeOver(code, (clientId, secret) => Assert.True(AccountData.Instance.TryTakeOver(clientId, secret)));
        Restart(isHosted: true);
        _test.WaitForTitle();
        Assert.Equal(_playerId, GameData.Instance.Player.Id);

        File.Move(PathOf("preferences/ad.value.old2"), PathOf("preferences/ad.value"), overwrite: true);
        Restart(isHosted: true);
        _test.WaitForTitle();
        Assert.Equal(second, GameData.Instance.Player.Id);
    }

    [Fact]
    public void A_transfer_that_cannot_be_saved_leaves_the_former_account_on_disk()
    {
        var record = File.ReadAllText(PathOf("preferences/ad.value"));
        // Blocks the temporary file that each write begins with.
        Directory.CreateDirectory(PathOf("preferences/ad.value.new"));
        AccountData.Instance.Adopt(AccountData.CreateClientId(), "bmV3");
        Assert.Equal(record, File.ReadAllText(PathOf("preferences/ad.value")));
    }

    [Fact]
    public void A_server_that_cannot_start_shows_the_cause_and_can_be_retried()
    {
        var isFull = true;
        _test.Restart();
        Nets.Config.Load().HostedServer =
            new HostedServer(() => isFull ? throw new Server.StartupException("players.db", Server.StartupProblem.DiskFull) : _test.Server);
        _test.RunUntil(() => _test.Shows("空き容量が足りません"));
        _test.Run(1);
        isFull = false;
        _test.Tap("YesBtn");
        _test.WaitForTitle();
    }

    public void Dispose() => _test.Dispose();

    /// <returns>The transfer code of the current player, whose password is "neko2026".</returns>
    private string SetPassword()
    {
        var code = "";
        Net.Instance.AddRequest(new FindRequest(), reply => code = reply.migrationCode)
            .AddRequest(new UpdateRequest("neko2026"))
            .Request(Net.RequestingLevel.Must);
        _test.RunUntil(() => code.Length > 0);
        return code;
    }

    /// <param name="apply">Gets the new client id and its encrypted secret.</param>
    private void TakeOver(string code, Action<string, string> apply)
    {
        var isDone = false;
        var request = new ExecuteRequest { code = code, password = "neko2026", newClientId = AccountData.CreateClientId() };
        Net.Instance.AddRequest(request, reply => apply(request.newClientId, reply.secret)).Next(() => isDone = true)
            .Request(Net.RequestingLevel.Must);
        _test.RunUntil(() => isDone);
    }

    private string PathOf(string file) => Path.Combine(_test.Game.Data.Path, file);

    private void Damage(string file, bool isDeleted)
    {
        if (isDeleted)
            File.Delete(PathOf(file));
        else
            File.WriteAllBytes(PathOf(file), File.ReadAllBytes(PathOf(file))[..100]);
    }

    private void Restart(bool isHosted)
    {
        _test.Restart();
        Nets.Config.Load().HostedServer = isHosted ? new HostedServer(() => _test.Server) : null;
    }
}
