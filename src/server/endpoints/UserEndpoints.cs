using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Orvane.Server;

internal sealed class UserEndpoints : Endpoints
{
    private const int MaxNameLength = 12;
    private const int MaxNameBytes = 16 * MaxNameLength;
    private const int FullRecoveryPrice = 5;

    [Path("/users/ping")]
    public void Ping() => Player.LastLoginAt = Time;

    [Path("/users/sign_up")]
    public object SignUp()
    {
        // The response to an earlier attempt may have been lost, so the same device gets the same player.
        var account = Store.FindAccount(Batch.ClientId);
        if (account is null)
        {
            var player = NewPlayer.Create(Guid.NewGuid().ToString("N"), CreateUniqueCode(), Now);
            Batch.Options.PrepareNewPlayer?.Invoke(player);
            foreach (var (type, id, amount) in Batch.Transient.Gifts)
                player.Receive(type, id, amount, Now);
            account = new Account(player.User.Id, Batch.ClientId, RandomNumberGenerator.GetBytes(32));
            Store.Add(player);
            Store.Bind(account);
        }
        Batch.SwitchAccount(account);
        return new { secret = Batch.Cipher.Seal(account.Secret, account.ClientId) };
    }

    [Path("/users/find")]
    public object Find()
    {
        var user = Player.User;
        if (!IsToday(user.DailyHelpedChangedAt))
            user.DailyHelpedCoin = 0;
        new Pages(Batch).UpdateReadMark(Player);
        user.FollowsCount = Store.ChosenBy(user.Id).Count;
        user.FollowersCount = Store.FollowersOf(user.Id).Count;
        return new { user };
    }

    [Path("/users/synchronize")]
    public void Synchronize() => Player.IsOutOfStep = false;

    [Path("/users/home")]
    public object Home()
    {
        Player.LastLoginAt = Time;
        new Pages(Batch).UpdateReadMark(Player);
        return new { Player.User.InformationChecked };
    }

    [Path("/users/change_name")]
    public void ChangeName(string name)
    {
        var isTooLong = new StringInfo(name).LengthInTextElements > MaxNameLength || Encoding.UTF8.GetByteCount(name) > MaxNameBytes;
        if (name.EnumerateRunes().All(Profile.IsBlank))
            throw new Refusal("名前を入力してください");
        if (isTooLong)
            throw new Refusal($"名前は{MaxNameLength}文字までです");
        if (Neighbours.HasMark(name))
            throw new Refusal("（島民）は、島民だけのしるしです");
        Refusal.Unless(!name.EnumerateRunes().Any(Profile.BreaksLines));
        Player.User.Name = name;
    }

    [Path("/users/change_leader")]
    public void ChangeLeader(int partyId) => Player.User.LeaderPartyId = Player.OwnedUnit(partyId).PartyId;

    [Path("/users/full_recovery")]
    public void RecoverFully()
    {
        Player.PayPricedCoin(FullRecoveryPrice);
        Player.User.RaiseStamina(Player.User.MaxStamina, Time);
    }

    [Path("/users/item_recovery")]
    public void RecoverWithItem(int formId)
    {
        Player.TakeItem(ItemType.ApHealItem, formId, 1);
        Player.User.RaiseStamina(formId switch { 2 => 10, 3 => 30, 4 => 50, _ => Player.User.MaxStamina }, Time);
    }

    [Path("/users/search")]
    public object Search(string code) => Store.FindByCode(code) is { } found && found.User.Id != Player.User.Id
        ? new { status = "ok", user = new Friends(Batch).DescribeFound(found) }
        : new { status = "ng" };

    [Path("/users/advertising")]
    public void Advertise() { }

    [Path("/users/debug_add", IsForDevelopers = true)]
    public void Add(int normalCoin = 0, int duvereCoin = 0, int medal = 0, int pricedCoin = 0)
    {
        Player.AddNormalCoin(normalCoin);
        Player.AddDuvereCoin(duvereCoin);
        Player.AddMedal(medal);
        Player.AddPricedCoin(pricedCoin);
    }

    [Path("/users/debug_delete", IsForDevelopers = true)]
    public void Delete()
    {
        Store.Delete(Player.User.Id);
        Batch.SwitchAccount(null);
    }

    private string CreateUniqueCode()
    {
        while (true)
        {
            var code = Random.Next(100_000_000, 990_000_000).ToString(null, null);
            if (Store.FindByCode(code) is null)
                return code;
        }
    }
}
