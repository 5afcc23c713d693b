using System.Collections.Immutable;
using Orvane.Rooms;

namespace Orvane.Server;

/// <summary>State shared by the endpoints of one batch.</summary>
internal sealed class Batch(Store store, Cipher cipher, Random random, DateTimeOffset now, Account? account)
{
    private Player? _player;
    private int _passwordHashes;

    public Store Store => store;
    public Cipher Cipher => cipher;
    public Random Random => random;

    /// <summary>Local time, so that days end at the players' midnight.</summary>
    public DateTimeOffset Now => now;

    public required TransientState Transient { get; init; }

    /// <summary>The registered rooms by name. Changes take effect only if the batch is committed.</summary>
    public required ImmutableDictionary<string, Room> RoomDirectory { get; set; }
    public required RoomService RoomService { get; init; }

    public required ServerOptions Options { get; init; }

    /// <summary>The id of the device that sent the batch.</summary>
    public required string ClientId { get; init; }

    /// <summary>The game version of that device.</summary>
    public required string ClientVersion { get; init; }

    /// <summary>The sender's name in the log.</summary>
    public string Sender { get; } = NameOf(account);

    /// <summary>The player who sent the batch. Throws a refusal before sign-up.</summary>
    public Player Player => FindPlayer() ?? throw new Refusal(Refusal.NotAllowed);

    public bool IsOutOfStep => FindPlayer() is { IsOutOfStep: true };

    /// <summary>A later day counts as today, so that setting the clock back does not repeat daily rewards.</summary>
    public bool IsToday(long time) => DateOf(time) >= now.Date;

    /// <summary>The end of today.</summary>
    public long Midnight
    {
        get
        {
            var tomorrow = now.Date.AddDays(1);
            return new DateTimeOffset(tomorrow, Options.Clock.LocalTimeZone.GetUtcOffset(tomorrow)).ToUnixTimeSeconds();
        }
    }

    public DateTime DateOf(long time) => ToLocal(time).Date;

    /// <summary>What the log calls the sender of a request: the player's code, if the device has signed up.</summary>
    public static string NameOf(Account? account) => account?.PlayerCode ?? "newcomer";

    /// <summary>Call before hashing a password. Hashing is slow and blocks all other players, so a batch may do it only once.</summary>
    public void CountPasswordHash() => Refusal.Unless(++_passwordHashes == 1);

    /// <summary>Records that the device has used its secret, which is then never sent again.</summary>
    public void Confirm()
    {
        if (account is not { IsConfirmed: false })
            return;
        account = account with { IsConfirmed = true };
        store.Bind(account);
    }

    /// <summary>Saves the current player and runs the rest of the batch as another account, or as none if null.</summary>
    public void SwitchAccount(Account? other)
    {
        Save();
        account = other;
        _player = null;
    }

    public void Save()
    {
        if (_player is not null)
            store.Save(_player);
    }

    /// <summary>Call after a rollback: later responses tell the client to synchronise.</summary>
    public void MarkOutOfStep()
    {
        _player = null;
        if (account is null || store.Load(account.PlayerId) is not { } player)
            return;
        player.IsOutOfStep = true;
        store.Save(_player = player);
    }

    private DateTimeOffset ToLocal(long time) =>
        TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(time), Options.Clock.LocalTimeZone);

    private Player? FindPlayer()
    {
        if (_player is null && account is not null)
        {
            _player = store.Load(account.PlayerId);
            if (_player is not null)
                SetTime(_player);
        }
        return _player;
    }

    /// <summary>
    /// Times of a later day count as today, so after a visit with a wrong date there would be no daily reward until that date. From the
    /// day after the clock was put right, such times are lowered to the beginning of the day before.
    /// </summary>
    private void SetTime(Player player)
    {
        var last = player.LastBatchAt;
        player.SetTime(now.ToUnixTimeSeconds());
        // The client asks for all bonuses or for none, and those of today's events may still be due.
        if (DateOf(last) > now.Date.AddDays(1))
            player.User.LoginBonusUpdatedAt = now.AddDays(-1).ToUnixTimeSeconds();
        if (DateOf(last) >= now.Date)
            return;
        var dayBefore = last - (long)ToLocal(last).TimeOfDay.TotalSeconds;
        player.ChangeTimes(time =>
        {
            if (DateOf(time) <= now.Date)
                return time;
            player.IsOutOfStep = true;
            return dayBefore;
        });
    }
}
