using System.Security.Cryptography;

namespace Orvane.Server;

/// <summary>Moves a player to another device.</summary>
internal sealed class TakeOverEndpoints : Endpoints
{
    private const string CodeLetters = "23456789ABCDEFGHJKLMNPQRSTUVWXYZ";
    private const int CodeLength = 10;
    private const int SaltLength = 16;
    private const int HashLength = 32;
    private const int Rounds = 100_000;

    /// <summary>A code of another computer's own server is the likeliest mistake.</summary>
    private const string MoveFolder = "\n別のコンピューターから引っこすときは、\n「milfio」フォルダをコピーしてください";

    [Path("/take_overs/find")]
    public object Find()
    {
        var migration = Store.MigrationOf(Player.User.Id);
        if (migration is null)
        {
            // No password matches these bytes. Null would mean that an earlier version has cleared it.
            var password = RandomNumberGenerator.GetBytes(SaltLength + HashLength);
            Store.Set(migration = new Migration(Player.User.Id, RandomNumberGenerator.GetString(CodeLetters, CodeLength), password));
        }
        return new { migrationCode = migration.Code };
    }

    [Path("/take_overs/update")]
    public void Update(string password)
    {
        if (password.Length is < 8 or > 12)
            throw new Refusal("パスワードの形式が正しくありません");
        Find();
        var salt = RandomNumberGenerator.GetBytes(SaltLength);
        Store.Set(Store.MigrationOf(Player.User.Id)! with { Password = [.. salt, .. Hash(password, salt)] });
    }

    /// <summary>
    /// Binds the player to the device that sends the right code and password. Both stay valid, for the way back and in case the
    /// response is lost.
    /// </summary>
    [Path("/take_overs/execute")]
    public object Execute(string migrationCode, string password, string clientId)
    {
        var migration = Store.FindMigration(migrationCode);
        if (!Batch.Transient.TransferAttempts.IsAllowed(migrationCode, Now))
            throw new Refusal("何度もまちがえたので、1時間ほどお待ちください");
        if (migration is { Password: null })
            throw new Refusal("このコードのパスワードは、\nもう使えません。\nデータのある端末の「引き継ぎ設定」で、\n決めなおしてください");
        if (migration?.Password is not { } kept
            || !CryptographicOperations.FixedTimeEquals(Hash(password, kept[..SaltLength]), kept.AsSpan(SaltLength)))
        {
            // Codes that do not exist are not counted, because they would fill the memory.
            throw new Refusal("引き継ぎコードかパスワードがちがいます" + (Batch.Options.IsHosted ? MoveFolder : ""))
            {
                AfterRollback = migration is null ? null : () => Batch.Transient.TransferAttempts.Count(migrationCode, Now),
            };
        }
        // Binding the sending device anew would shut it out if the response were lost.
        var current = Store.FindAccount(Batch.ClientId);
        if (current?.PlayerId == migration.PlayerId)
            throw new Refusal("このデータは、もうこの端末にあります");
        if (current is not null && Store.MigrationOf(current.PlayerId) is { Password: null })
            throw new Refusal("このまま引き継ぐと、\nいまのデータにもどれません。\n先に「引き継ぎ設定」で、\n新しいパスワードを決めてください");
        if (Store.FindAccount(clientId) is { } other && other.PlayerId != migration.PlayerId)
            throw new Refusal(Refusal.NotAllowed);

        var account = new Account(migration.PlayerId, clientId, RandomNumberGenerator.GetBytes(32));
        Store.Bind(account);
        Batch.SwitchAccount(account);
        return new { secret = Batch.Cipher.Seal(account.Secret, clientId) };
    }

    private byte[] Hash(string password, byte[] salt)
    {
        Batch.CountPasswordHash();
        return Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA256, HashLength);
    }
}
