using System.Globalization;

namespace Orvane;

/// <summary>Gives the entries of a shared table their names. Writing one changes this player's copy; only <see cref="SetProperties"/> publishes.</summary>
public abstract class NetplayProperty(Dictionary<string, object?> table)
{
    protected Dictionary<string, object?> properties = table;

    public virtual Dictionary<string, object?> GetProperties() => properties;

    public abstract void SetProperties();

    protected static string GetText(IReadOnlyDictionary<string, object?> table, string key) =>
        table.GetValueOrDefault(key) is { } value ? Convert.ToString(value, CultureInfo.InvariantCulture) ?? "" : "";

    /// <summary>A number of any type; what is none counts as missing.</summary>
    protected static double? GetNumber(IReadOnlyDictionary<string, object?> table, string key) =>
        table.GetValueOrDefault(key) switch
        {
            int number => number,
            float number => number,
            double number => number,
            _ => null,
        };
}
