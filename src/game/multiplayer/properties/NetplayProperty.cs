using System.Globalization;

namespace Orvane;

/// <summary>Typed access to a shared property table. Setters change the local copy; <see cref="SetProperties"/> publishes it.</summary>
public abstract class NetplayProperty(Dictionary<string, object?> table)
{
    public static readonly string KeyId = "a";
    public static readonly string KeyName = "b";

    protected Dictionary<string, object?> properties = table;

    /// <summary>The user id of the player, or of the room's host.</summary>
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

    public static string GetId(IReadOnlyDictionary<string, object?> table) => GetText(table, KeyId);

    public static string GetName(IReadOnlyDictionary<string, object?> table) => User.CleanName(GetText(table, KeyName));

    public virtual Dictionary<string, object?> GetProperties() => properties;

    public abstract void SetProperties();

    protected static string GetText(IReadOnlyDictionary<string, object?> table, string key) =>
        table.GetValueOrDefault(key) is { } value ? Convert.ToString(value, CultureInfo.InvariantCulture) ?? "" : "";

    /// <summary>Reads a number of any type. Returns null for a missing or non-numeric value.</summary>
    protected static double? GetNumber(IReadOnlyDictionary<string, object?> table, string key) =>
        table.GetValueOrDefault(key) switch
        {
            int number => number,
            float number => number,
            double number => number,
            _ => null,
        };
}
