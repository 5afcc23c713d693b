using System.Text;

namespace Orvane;

/// <summary>The player's credentials: a client id generated on this device, and the secret that the server issued for it.</summary>
public sealed class AccountData : SaveData
{
    private const string SaveKey = "ad";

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

    public static string CreateClientId() => Guid.NewGuid().ToString();

    /// <summary>Decrypts and stores the secret, which the server sends encrypted with a key derived from the client id.</summary>
    public void SetEncryptedSecret(string encryptedSecret)
    {
        var key = CipherUtil.GenerateKey(ConvertUtil.EncodeMD5(clientId));
        secret = Encoding.UTF8.GetString(CipherUtil.DecryptAES256CBC(key, ConvertUtil.DecodeUrlSafeBase64(encryptedSecret)));
    }

    public void SetPlatformState(int state) => platformState = state;

    /// <summary>Replaces the in-memory account with a new one. The stored record is not touched.</summary>
    public void Reset()
    {
        secret = "";
        Shared.Value = new AccountData();
    }
}
