/*
 * Turns values into tagged bytes and back, and carries messages on top of that format. A value
 * becomes a one-byte code and a payload; the private Write and Read recurse through object arrays
 * and maps and hand other values to the delegates that Register stored. WriteMessage and
 * ReadMessage place a message's name and fields in an object array, in a layout that MessageKind
 * takes from reflection. Both ends need matching registrations and message shapes, because neither
 * is sent. Finish registering before threads share an instance: RoomService reads messages outside
 * its lock, and the lookup tables have none.
 */
using System.Numerics;
using System.Reflection;
using System.Text;

namespace Orvane.Rooms;

/// <summary>
/// Serializes the values that rooms carry: null, int, float, double, bool, strings, vectors, quaternions, bytes, typed and object
/// arrays, dictionaries with string keys, and types registered by the game. Each value is read back as its original type.
/// </summary>
public sealed class Wire
{
    /// <summary>
    /// These four codes share one byte with the registered ones, and Read tests them first, so a
    /// registered type must not use any of them.
    /// </summary>
    private const byte Null = 0;
    private const byte Values = (byte)'[';
    private const byte Map = (byte)'{';
    private const byte ArrayOf = (byte)'*';
    private const int MaxDepth = 16;

    /// <summary>
    /// Writing looks a kind up by exact runtime type, reading by code. Register fills both tables,
    /// which must stay in step.
    /// </summary>
    private readonly Dictionary<Type, Kind> _kinds = [];
    private readonly Dictionary<byte, Kind> _byCode = [];

    public Wire()
    {
        Register('i', (writer, value) => writer.Write(value), reader => reader.ReadInt32());
        Register('f', (writer, value) => writer.Write(value), ReadFloat);
        Register('d', (writer, value) => writer.Write(value), reader => Finite(reader.ReadDouble()));
        Register('b', (writer, value) => writer.Write(value), reader => reader.ReadBoolean());
        Register('s', WriteText, ReadText);
        // Arguments are evaluated left to right, so the components are read back in the order they
        // were written.
        Register('2', (writer, value) => Write(writer, value.X, value.Y), reader => new Vector2(ReadFloat(reader), ReadFloat(reader)));
        Register('3', (writer, value) => Write(writer, value.X, value.Y, value.Z),
            reader => new Vector3(ReadFloat(reader), ReadFloat(reader), ReadFloat(reader)));
        Register('4', (writer, value) => Write(writer, value.X, value.Y, value.Z, value.W),
            reader => new Quaternion(ReadFloat(reader), ReadFloat(reader), ReadFloat(reader), ReadFloat(reader)));
        Register('y', WriteBytes, ReadBytes);
    }

    /// <summary>Registers a custom type, which can then also be used in arrays. Null entries of such arrays are preserved.</summary>
    public void Register<T>(char code, Action<BinaryWriter, T> write, Func<BinaryReader, T?> read)
    {
        // A later registration replaces an earlier one for the same type or code. The code must
        // fit in a byte, since the cast would cut off the rest.
        var kind = new Kind((byte)code, typeof(T), (writer, value) => write(writer, (T)value), reader => read(reader));
        _kinds[typeof(T)] = kind;
        _byCode[kind.Code] = kind;
    }

    /// <summary>Whether the value can be serialized.</summary>
    public bool Supports(object? value) => value switch
    {
        null => true,
        _ when _kinds.ContainsKey(value.GetType()) => true,
        object?[] values when value.GetType() == typeof(object[]) => Array.TrueForAll(values, Supports),
        Dictionary<string, object?> map => map.Values.All(Supports),
        Array array => _kinds.ContainsKey(array.GetType().GetElementType()!),
        _ => false,
    };

    public byte[] Write(object? value)
    {
        using var stream = new MemoryStream();
        // The inner block disposes the writer, which flushes it and closes the stream; ToArray
        // still works on a closed MemoryStream. The int 5 gives five bytes: the code 'i', then 5,
        // 0, 0, 0.
        using (var writer = new BinaryWriter(stream))
            Write(writer, value);
        return stream.ToArray();
    }

    /// <summary>Returns false for malformed data. Safe for untrusted input.</summary>
    public bool TryRead(byte[] data, out object? value)
    {
        using var reader = new BinaryReader(new MemoryStream(data));
        try
        {
            value = Read(reader, depth: 0);
            // Bytes left over after the value also make the data malformed. The out value is then
            // already set, so callers must check the result first.
            return reader.BaseStream.Position == data.Length;
        }
        catch (Exception error) when (error is IOException or InvalidDataException or ArgumentException)
        {
            value = null;
            return false;
        }
    }

    /// <summary>Serializes each value separately, so that the service can forward properties of types it does not know.</summary>
    public Dictionary<string, object?> Pack(Dictionary<string, object?> properties) =>
        properties.ToDictionary(property => property.Key, property => (object?)Write(property.Value));

    /// <summary>Reverses <see cref="Pack"/>, skipping values that cannot be read.</summary>
    public Dictionary<string, object?> Unpack(Dictionary<string, object?> properties)
    {
        var unpacked = new Dictionary<string, object?>();
        foreach (var (key, packed) in properties)
        {
            // A packed null reads successfully and keeps its key with a null value; only
            // unreadable entries lose their key.
            if (packed is byte[] data && TryRead(data, out var value))
                unpacked[key] = value;
        }
        return unpacked;
    }

    /// <summary>Writes a message as its type name followed by its fields.</summary>
    public byte[] WriteMessage(Message message)
    {
        var fields = MessageKind.Of(message.GetType()).Fields;
        var values = new object?[fields.Length + 1];
        values[0] = message.GetType().Name;
        for (var i = 0; i < fields.Length; i++)
            values[i + 1] = fields[i].GetValue(message);
        return Write(values);
    }

    /// <summary>Returns null when the data is not a valid message of this type.</summary>
    public T? ReadMessage<T>(byte[] data)
        where T : Message
    {
        // The name comes from the other end, so it is looked up without throwing, and the type and
        // field count must match before any field is examined.
        if (!TryRead(data, out var value) || value is not object?[] { Length: > 0 } values || values[0] is not string name
            || MessageKind.Find(name) is not { } kind || !kind.Type.IsAssignableTo(typeof(T)) || values.Length != kind.Fields.Length + 1)
        {
            return null;
        }
        for (var i = 0; i < kind.Fields.Length; i++)
        {
            // Null passes only where the property is declared nullable. Other values need a
            // fitting type without conversion: an int sent for a double field is refused.
            if (values[i + 1] is { } part ? !kind.Fields[i].PropertyType.IsInstanceOfType(part) : !kind.IsNullable[i])
                return null;
        }
        return (T)Activator.CreateInstance(kind.Type, values[1..])!;
    }

    private static void Write(BinaryWriter writer, params ReadOnlySpan<float> fields)
    {
        foreach (var part in fields)
            writer.Write(part);
    }

    /// <summary>
    /// Widening a float to double and narrowing it again is exact, so both sizes can share one
    /// check.
    /// </summary>
    private static float ReadFloat(BinaryReader reader) => (float)Finite(reader.ReadSingle());

    /// <summary>NaN and infinity are rejected here once, so that no handler has to guard its clock or physics against them.</summary>
    private static double Finite(double value) =>
        double.IsFinite(value) ? value : throw new InvalidDataException("A number is not finite.");

    private static void WriteBytes(BinaryWriter writer, byte[] bytes)
    {
        writer.Write(bytes.Length);
        writer.Write(bytes);
    }

    private static byte[] ReadBytes(BinaryReader reader) => reader.ReadBytes(ReadCount(reader));

    private static void WriteText(BinaryWriter writer, string text) => WriteBytes(writer, Encoding.UTF8.GetBytes(text));

    private static string ReadText(BinaryReader reader) => Encoding.UTF8.GetString(ReadBytes(reader));

    /// <summary>A count may not exceed the remaining bytes, so a peer cannot force a large allocation with a small message.</summary>
    private static int ReadCount(BinaryReader reader)
    {
        var count = reader.ReadInt32();
        // This assumes that an item takes at least one byte. With 10 bytes left, a count of 11 is
        // refused before anything is allocated.
        return count >= 0 && count <= reader.BaseStream.Length - reader.BaseStream.Position
            ? count
            : throw new InvalidDataException("The data is cut off.");
    }

    private void Write(BinaryWriter writer, object? value)
    {
        switch (value)
        {
            case null:
                writer.Write(Null);
                break;
            // Must come before the array cases, so that byte[] is written as a single value under
            // its own code.
            case var _ when _kinds.TryGetValue(value.GetType(), out var kind):
                writer.Write(kind.Code);
                kind.Write(writer, value);
                break;
            // Array covariance lets a string[] match object?[], so the exact type is compared to
            // keep typed arrays for the case below.
            case object?[] values when value.GetType() == typeof(object[]):
                writer.Write(Values);
                writer.Write(values.Length);
                foreach (var item in values)
                    Write(writer, item);
                break;
            case Dictionary<string, object?> map:
                writer.Write(Map);
                writer.Write(map.Count);
                foreach (var (key, item) in map)
                {
                    WriteText(writer, key);
                    Write(writer, item);
                }
                break;
            case Array array:
                var items = KindOf(array.GetType().GetElementType()!);
                writer.Write(ArrayOf);
                writer.Write(items.Code);
                writer.Write(array.Length);
                foreach (var item in array)
                {
                    // Only reference types carry a presence flag per item. The string array "a",
                    // null takes 13 bytes: two codes, a count of 4, then 1 + 4 + 1 for "a" and 1
                    // for null.
                    if (!items.Type.IsValueType)
                        writer.Write(item is not null);
                    if (item is not null)
                        items.Write(writer, item);
                }
                break;
            default:
                throw new ArgumentException($"{value.GetType().Name} cannot be serialized.");
        }
    }

    private object? Read(BinaryReader reader, int depth)
    {
        // The outermost value has depth 0, so a value inside 16 nested arrays is still read and
        // one inside 17 is refused. This bounds the recursion, since a stack overflow cannot be
        // caught.
        if (depth > MaxDepth)
            throw new InvalidDataException("The data is nested too deeply.");
        var code = reader.ReadByte();
        switch (code)
        {
            case Null:
                return null;
            case Values:
                var values = new object?[ReadCount(reader)];
                for (var i = 0; i < values.Length; i++)
                    values[i] = Read(reader, depth + 1);
                return values;
            case Map:
                var map = new Dictionary<string, object?>();
                // The key is read before its value, as written. If a key occurs twice, the last
                // value wins.
                for (var count = ReadCount(reader); count > 0; count--)
                    map[ReadText(reader)] = Read(reader, depth + 1);
                return map;
            case ArrayOf:
                var items = KindOf(reader.ReadByte());
                var array = Array.CreateInstance(items.Type, ReadCount(reader));
                for (var i = 0; i < array.Length; i++)
                {
                    // Must mirror the flag rule in Write. An absent item consumes just its flag
                    // and leaves the slot null.
                    if (items.Type.IsValueType || reader.ReadBoolean())
                        array.SetValue(items.Read(reader), i);
                }
                return array;
            default:
                return KindOf(code).Read(reader);
        }
    }

    private Kind KindOf(Type type) =>
        _kinds.GetValueOrDefault(type) ?? throw new ArgumentException($"{type.Name} cannot be serialized.");

    /// <summary>
    /// An unknown code is bad input, hence InvalidDataException; the overload above reports a type
    /// the caller may not write.
    /// </summary>
    private Kind KindOf(byte code) =>
        _byCode.GetValueOrDefault(code) ?? throw new InvalidDataException("The data holds an unknown type.");

    /// <summary>
    /// The delegates handle the payload only. The code is written by the caller, once per value or
    /// once for a whole typed array.
    /// </summary>
    private sealed record Kind(byte Code, Type Type, Action<BinaryWriter, object> Write, Func<BinaryReader, object?> Read);

    private sealed record MessageKind(Type Type, PropertyInfo[] Fields, bool[] IsNullable)
    {
        /// <summary>
        /// Keyed by simple name, so two concrete messages with the same name would make this
        /// initializer throw. Only the assembly that declares Message is searched.
        /// </summary>
        private static readonly Dictionary<string, MessageKind> Kinds = typeof(Message).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Message)) && !type.IsAbstract)
            .ToDictionary(type => type.Name, Create);

        public static MessageKind Of(Type type) => Kinds[type.Name];

        public static MessageKind? Find(string name) => Kinds.GetValueOrDefault(name);

        private static MessageKind Create(Type type)
        {
            var nullability = new NullabilityInfoContext();
            // The longest public constructor defines the field order on the wire, so reordering
            // its parameters changes the format. Each parameter needs a public property of the
            // same name.
            var fields = type.GetConstructors().MaxBy(constructor => constructor.GetParameters().Length)!
                .GetParameters().Select(parameter => type.GetProperty(parameter.Name!)!).ToArray();
            // A nullable reference type has the same runtime type as a plain one, so the
            // distinction is read from the annotations.
            return new MessageKind(
                type, fields, [.. fields.Select(part => nullability.Create(part).ReadState == NullabilityState.Nullable)]);
        }
    }
}
