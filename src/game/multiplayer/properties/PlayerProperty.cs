namespace Orvane;

/// <summary>What a player's table tells the others in the room about him.</summary>
public sealed class PlayerProperty(Dictionary<string, object?> table) : NetplayProperty(table)
{
    public static readonly string KeyId = "a";
    public static readonly string KeyName = "b";
    public static readonly string KeyIsReady = "d";
    public static readonly string keyIsReadyDeck = "f";
    public static readonly string KeyCode = "g";

    public string Id
    {
        get => GetId(properties);
        set => properties[KeyId] = value;
    }

    public string Name
    {
        get => GetName(properties);
        set => properties[KeyName] = value;
    }

    /// <summary>His battle screen stands and waits for the others.</summary>
    public bool IsReady
    {
        get => GetIsReady(properties);
        set => properties[KeyIsReady] = value;
    }

    /// <summary>He has chosen his units in the room.</summary>
    public bool IsReadyDeck
    {
        get => GetIsReadyDeck(properties);
        set => properties[keyIsReadyDeck] = value;
    }

    public string Code
    {
        get => GetCode(properties);
        set => properties[KeyCode] = value;
    }

    public static string GetId(IReadOnlyDictionary<string, object?> table) => GetText(table, KeyId);
    public static string GetName(IReadOnlyDictionary<string, object?> table) => GetText(table, KeyName);
    public static bool GetIsReady(IReadOnlyDictionary<string, object?> table) => table.GetValueOrDefault(KeyIsReady) is true;
    public static bool GetIsReadyDeck(IReadOnlyDictionary<string, object?> table) => table.GetValueOrDefault(keyIsReadyDeck) is true;
    public static string GetCode(IReadOnlyDictionary<string, object?> table) => GetText(table, KeyCode);

    public override void SetProperties() => NetplayPropertyUtil.SetPlayerCustomProperties(properties);
}
