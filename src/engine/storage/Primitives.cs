namespace Orvane.Engine;

/// <summary>The encoding of a value in a saved record. Tags let a reader skip fields that it does not know.</summary>
internal enum Tag : byte
{
    None,
    False,
    True,
    Integer,
    Single,
    Double,
    Text,
    Date,
    /// <summary>An index into the object table. Shared references have the same index.</summary>
    Object,
    /// <summary>A type index and the values of the type's fields.</summary>
    Struct,
    /// <summary>A type index and a boxed value, for a field whose declared type is a reference type.</summary>
    Typed,
}

/// <summary>The primitive types of the save format.</summary>
internal static class Primitives
{
    public static readonly Type[] Types =
    [
        typeof(bool), typeof(byte), typeof(sbyte), typeof(short), typeof(ushort), typeof(int), typeof(uint), typeof(long), typeof(ulong),
        typeof(char), typeof(float), typeof(double), typeof(string), typeof(DateTime), typeof(TimeSpan),
    ];

    public static bool Is(Type type) => Array.IndexOf(Types, type) >= 0;

    public static long ToInteger(object value) => value switch
    {
        int number => number,
        ulong number => unchecked((long)number),
        char sign => sign,
        TimeSpan time => time.Ticks,
        Enum => ToInteger(Convert.ChangeType(value, Enum.GetUnderlyingType(value.GetType()), null)),
        _ => Convert.ToInt64(value, null),
    };

    public static object FromInteger(long value, Type type)
    {
        if (type == typeof(int))
            return checked((int)value);
        if (type == typeof(ulong))
            return unchecked((ulong)value);
        if (type == typeof(char))
            return checked((char)value);
        if (type == typeof(TimeSpan))
            return TimeSpan.FromTicks(value);
        return type.IsEnum ? Enum.ToObject(type, value) : Convert.ChangeType(value, type, null);
    }
}
