using System.Globalization;
using System.Numerics;

namespace Orvane.Engine;

/// <summary>Parses attribute values of content files: numbers, flags, enums, colours, vectors and asset names.</summary>
public static class Values
{
    /// <summary>Returns false if the text is not a value of the type, or names an asset that no package contains.</summary>
    public static bool TryParse(string text, Type type, Library library, out object? value)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        value = null;
        if (type == typeof(string))
        {
            value = text.Replace("\\n", "\n", StringComparison.Ordinal);
            return true;
        }
        if (type == typeof(bool))
            return Is(bool.TryParse(text, out var flag), flag, out value);
        if (type == typeof(int))
            return Is(int.TryParse(text, CultureInfo.InvariantCulture, out var whole), whole, out value);
        if (type == typeof(float))
            return Is(float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number), number, out value);
        if (type == typeof(double))
            return Is(double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var precise), precise, out value);
        if (type.IsEnum)
            return Enum.TryParse(type, text, ignoreCase: true, out value);
        if (type == typeof(Color))
        {
            value = Color.TryParse(text, out var color) ? color : Styles.FindColor(library, text);
            return value is not null;
        }
        if (type == typeof(Anchors))
            return Is(Anchors.TryParse(text, out var anchors), anchors, out value);
        if (type == typeof(Vector2))
            return TryNumbers(text, 2, out var two) && Is(true, new Vector2(two[0], two[1]), out value);
        if (type == typeof(Vector3))
            return TryNumbers(text, 3, out var three) && Is(true, new Vector3(three[0], three[1], three[2]), out value);
        if (type == typeof(Margins))
            return TryNumbers(text, 4, out var four) && Is(true, new Margins(four[0], four[1], four[2], four[3]), out value);
        if (type.IsArray)
            return TryParseArray(text, type.GetElementType()!, library, out value);
        if (library.HasLoader(type))
        {
            value = text.Length == 0 ? null : library.Find(type, text);
            return value is not null || text.Length == 0;
        }
        return false;
    }

    public static bool TryNumbers(string text, int count, out float[] numbers)
    {
        var parts = text.Split(',');
        numbers = new float[count];
        if (parts.Length != count)
            return false;
        for (var i = 0; i < count; i++)
        {
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
                return false;
        }
        return true;
    }

    private static bool TryParseArray(string text, Type type, Library library, out object? value)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var array = Array.CreateInstance(type, parts.Length);
        value = array;
        for (var i = 0; i < parts.Length; i++)
        {
            if (!TryParse(parts[i], type, library, out var item))
                return false;
            array.SetValue(item, i);
        }
        return true;
    }

    private static bool Is<T>(bool isRead, T read, out object? value)
    {
        value = read;
        return isRead;
    }
}
