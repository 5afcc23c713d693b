namespace Orvane.Engine;

/// <summary>How a value stands in the bytes of a record. Whoever doesn't know a field can still skip it.</summary>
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
    /// <summary>The number of an object; things that two fields share have one number.</summary>
    Object,
    /// <summary>A type's number and the values of its fields.</summary>
    Struct,
    /// <summary>A type's number and a value, where the field does not say what it is.</summary>
    Typed,
}

/// <summary>Values that have no parts.</summary>
internal static class Plain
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
