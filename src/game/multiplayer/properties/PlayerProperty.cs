namespace Orvane;

/// <summary>The properties a player shares with the others in the room.</summary>
public sealed class PlayerProperty(Dictionary<string, object?> table) : NetplayProperty(table)
{
    public static readonly string KeyParties = "c";
    public static readonly string KeyIsReady = "d";
    public static readonly string KeySelectedParties = "e";
    public static readonly string keyIsReadyDeck = "f";
    public static readonly string KeyCode = "g";
    public static readonly string KeyAllParties = "h";

    /// <summary>The player's current deck, by slot.</summary>
    public Party?[] Parties
    {
        get => GetParties(properties);
        set => properties[KeyParties] = value;
    }

    /// <summary>The units the player takes into the room's battle.</summary>
    public Party?[] SelectedParties
    {
        get => GetSelectedParties(properties);
        set => properties[KeySelectedParties] = value;
    }

    /// <summary>The units of all the player's decks, so that the others can preload their pictures.</summary>
    public Party?[] AllParties
    {
        get => GetAllParties(properties);
        set => properties[KeyAllParties] = value;
    }

    /// <summary>Whether the player's battle screen is loaded and waiting for the others.</summary>
    public bool IsReady
    {
        get => GetIsReady(properties);
        set => properties[KeyIsReady] = value;
    }

    /// <summary>Whether the player has confirmed the unit selection.</summary>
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

    public static Party?[] GetParties(IReadOnlyDictionary<string, object?> table) => GetUnits(table, KeyParties);
    public static Party?[] GetSelectedParties(IReadOnlyDictionary<string, object?> table) => GetUnits(table, KeySelectedParties);
    public static Party?[] GetAllParties(IReadOnlyDictionary<string, object?> table) => GetUnits(table, KeyAllParties);
    public static bool GetIsReady(IReadOnlyDictionary<string, object?> table) => table.GetValueOrDefault(KeyIsReady) is true;
    public static bool GetIsReadyDeck(IReadOnlyDictionary<string, object?> table) => table.GetValueOrDefault(keyIsReadyDeck) is true;
    public static string GetCode(IReadOnlyDictionary<string, object?> table) => GetText(table, KeyCode);

    public override void SetProperties() => NetplayPropertyUtil.SetPlayerCustomProperties(properties);

    private static Party?[] GetUnits(IReadOnlyDictionary<string, object?> table, string key) =>
        table.GetValueOrDefault(key) as Party?[] ?? [];
}
