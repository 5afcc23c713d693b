namespace Orvane.Server;

/// <summary>What the endpoints of one batch share.</summary>
internal sealed class Batch(Store store, Cipher cipher, Random random, DateTimeOffset now, Account? account)
{
    private Player? _player;

    public Store Store => store;
    public Cipher Cipher => cipher;
    public Random Random => random;

    /// <summary>Local time: a day ends when the players' day ends.</summary>
    public DateTimeOffset Now => now;

    public required Memory Memory { get; init; }

    public required ServerOptions Options { get; init; }

    /// <summary>The device that the batch came from.</summary>
    public required string ClientId { get; init; }

    /// <summary>Who sent the batch; none before the sign-up.</summary>
    public Player Player => _player ??= account is not null && store.Load(account.PlayerId) is { } player
        ? player
        : throw new Refusal(Refusal.NotAllowed);

    public bool IsOutOfStep => account is not null && (_player ??= store.Load(account.PlayerId)) is { IsOutOfStep: true };

    public bool IsToday(long time) => DateTimeOffset.FromUnixTimeSeconds(time).ToOffset(now.Offset).Date == now.Date;

    /// <summary>The device has used its key: nobody gets that key a second time, nor the player with the password that led here.</summary>
    public void Confirm()
    {
        if (account is not { IsConfirmed: false })
            return;
        account = account with { IsConfirmed = true };
        store.Bind(account);
        if (store.MigrationOf(account.PlayerId) is { } migration)
            store.Set(migration with { Password = null });
    }

    /// <summary>From here on the batch speaks for this account, or for nobody.</summary>
    public void Enter(Account? other)
    {
        account = other;
        _player = null;
    }

    public void Save()
    {
        if (_player is not null)
            store.Save(_player);
    }

    /// <summary>After the batch was undone: the next answers ask the client to synchronise.</summary>
    public void MarkOutOfStep()
    {
        _player = null;
        if (account is null || store.Load(account.PlayerId) is not { } player)
            return;
        player.IsOutOfStep = true;
        store.Save(_player = player);
    }
}
