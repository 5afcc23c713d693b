using System.Security.Cryptography;
using System.Text;

namespace Orvane;

/// <summary>The player's credentials: a client id generated on this device, and the secret that the server issued for it.</summary>
public sealed class AccountData : SaveData
{
    private const string SaveKey = "ad";
    private const string StartingOverKey = "startingOver";

    /// <summary>An empty file outside the preferences that tells a lost account from a first start.</summary>
    private const string SignedUpFile = "signed-up";

    private static readonly Local<AccountData> Shared = new(() => Load<AccountData>(SaveKey) ?? new AccountData());

    public string clientId = CreateClientId();

    /// <summary>The Base64 key for this client id; empty until the server issues one. Never show or log it.</summary>
    public string secret = "";

    /// <summary>Whether the account is linked with the games service: 0 never asked, 1 linked, 2 declined.</summary>
    public int platformState;

    private AccountData()
        : base(SaveKey)
    {
    }

    public static AccountData Instance => Shared.Value;

    /// <summary>Whether the player has reset the game and not signed up again yet.</summary>
    public static bool IsStartingOver => Game.Current.Preferences.Has(StartingOverKey);

    /// <summary>Whether this device should have an account, because it has saved one and was not reset since.</summary>
    public static bool IsExpected => !IsStartingOver && Game.Current.Data.Has(SignedUpFile);

    /// <summary>An account without a secret means that the last start ended before the sign-up completed.</summary>
    public bool IsUsable => Exists() && secret.Length > 0;

    /// <summary>Deletes all preferences for a reset. The account's record is kept aside, so that a reset can be undone by hand.</summary>
    public static void StartOver()
    {
        var preferences = Game.Current.Preferences;
        preferences.SetAside(SaveKey, ".old");
        preferences.DeleteAll();
        preferences.Set(StartingOverKey, 1);
    }

    public static string CreateClientId() => Guid.NewGuid().ToString();

    /// <summary>Decrypts and stores the secret, which the server sends encrypted with a key derived from the client id.</summary>
    public void SetEncryptedSecret(string encryptedSecret) => secret = Decrypt(encryptedSecret, clientId);

    /// <summary>Adopts a transferred account. Changes nothing if its secret cannot be decrypted.</summary>
    public bool TryTakeOver(string newClientId, string encryptedSecret)
    {
        string newSecret;
        try
        {
            newSecret = Decrypt(encryptedSecret, newClientId);
            if (Convert.FromBase64String(newSecret).Length == 0)
                return false;
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            return false;
        }
        Adopt(newClientId, newSecret);
        return true;
    }

    /// <summary>Replaces this account with another one of the player's and saves it. The former record is kept aside.</summary>
    public void Adopt(string newClientId, string newSecret)
    {
        if (IsUsable && (clientId, secret) == (newClientId, newSecret))
            return;
        Game.Current.Preferences.KeepCopy(SaveKey, ".old");
        (clientId, secret) = (newClientId, newSecret);
        Save();
    }

    public override void PostLoad() => MarkSignedUp();

    public override void PreSave() => MarkSignedUp();

    public void SetPlatformState(int state) => platformState = state;

    /// <summary>Replaces the in-memory account with a new one. The stored record is not touched.</summary>
    public void Reset()
    {
        secret = "";
        Shared.Value = new AccountData();
    }

    private static string Decrypt(string encryptedSecret, string clientId)
    {
        var key = CipherUtil.GenerateKey(ConvertUtil.EncodeMD5(clientId));
        return Encoding.UTF8.GetString(CipherUtil.DecryptAES256CBC(key, ConvertUtil.DecodeUrlSafeBase64(encryptedSecret)));
    }

    private void MarkSignedUp()
    {
        var game = Game.Current;
        if (secret.Length == 0 || IsExpected)
            return;
        game.Preferences.Delete(StartingOverKey);
        try
        {
            game.Data.Write(SignedUpFile, []);
        }
        catch (StorageException error)
        {
            game.Log.Warning($"Cannot write \"{SignedUpFile}\": {error.Problem}.");
        }
    }
}
