using System.Text;

namespace Orvane;

/// <summary>Who the player is to the server: a name that the game gave itself, and the secret that the server gave for it.</summary>
public sealed class AccountData : SaveData
{
    private const string SaveKey = "ad";

    private static readonly Local<AccountData> Own = new(() => Load<AccountData>(SaveKey) ?? new AccountData());

    public string clientId = CreateClientId();

    /// <summary>Base64 text of the key that belongs to the client id; empty until the server has given one. Never show or log it.</summary>
    public string secret = "";

    /// <summary>Whether the account is linked with the games service: 0 never asked, 1 linked, 2 declined.</summary>
    public int platformState;

    private AccountData()
        : base(SaveKey)
    {
    }

    public static AccountData Instance => Own.Value;

    public static string CreateClientId() => Guid.NewGuid().ToString();

    /// <summary>Takes the secret as the server sends it: encrypted for the client id that asked for it.</summary>
    public void SetEncryptedSecret(string encryptedSecret)
    {
        var key = CipherUtil.GenerateKey(ConvertUtil.EncodeMD5(clientId));
        secret = Encoding.UTF8.GetString(CipherUtil.DecryptAES256CBC(key, ConvertUtil.DecodeUrlSafeBase64(encryptedSecret)));
    }

    public void SetPlatformState(int state) => platformState = state;

    /// <summary>Forgets who the player was. Nothing is saved or removed.</summary>
    public void Reset()
    {
        secret = "";
        Own.Value = new AccountData();
    }
}
