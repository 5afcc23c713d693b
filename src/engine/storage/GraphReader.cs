using System.Buffers.Binary;
using System.Collections;
using System.Reflection;
using System.Text;

namespace Orvane.Engine;

/// <summary>Reads what <see cref="GraphWriter"/> wrote. Throws on malformed data.</summary>
internal sealed class GraphReader
{
    private readonly SavedTypes _types;
    private readonly byte[] _data;
    private readonly List<(object Collection, object?[] Items)> _tables = [];
    private StoredType[] _storedTypes = [];
    private object?[] _objects = [];
    private int _at = 4;

    public GraphReader(SavedTypes types, ReadOnlySpan<byte> data)
    {
        _types = types;
        _data = data[..BinaryPrimitives.ReadInt32LittleEndian(data)].ToArray();
    }

    public object Read()
    {
        if (_data[_at++] != GraphSerializer.Version)
            throw new FormatException("This was written by another version.");

        _storedTypes = new StoredType[ReadCount()];
        for (var i = 0; i < _storedTypes.Length; i++)
            _storedTypes[i] = ReadType();

        // Create all objects before filling any, so that they can reference each other.
        var heads = new (StoredType Type, int Count)[ReadCount()];
        _objects = new object?[heads.Length];
        for (var i = 0; i < heads.Length; i++)
        {
            var type = _storedTypes[ReadCount()];
            heads[i] = (type, type.Collection is null ? 0 : ReadCount());
            _objects[i] = type.Create(heads[i].Count);
        }
        for (var i = 0; i < heads.Length; i++)
        {
            if (heads[i].Type.Collection is null)
                ReadFields(heads[i].Type, _objects[i]);
            else
                ReadItems(heads[i].Type, _objects[i], heads[i].Count);
        }

        // Fill dictionaries and sets last: a key's hash code depends on its fields.
        foreach (var (collection, items) in _tables)
            AddAll(collection, items);
        return _objects[0] ?? throw new FormatException("The record's own type is not known.");
    }

    private StoredType ReadType()
    {
        var name = ReadText();
        var arguments = new Type?[ReadCount()];
        for (var i = 0; i < arguments.Length; i++)
            arguments[i] = _storedTypes[ReadCount()].Type;
        var fields = new string[ReadCount()];
        for (var i = 0; i < fields.Length; i++)
            fields[i] = ReadText();

        if (name == "[]")
            return new StoredType(arguments[0]?.MakeArrayType(), typeof(Array), []);
        var type = _types.Find(name);
        var collection = type is not null && SavedTypes.IsCollection(type) ? type : null;
        if (type is { IsGenericTypeDefinition: true })
            type = arguments.Contains(null) ? null : type.MakeGenericType(arguments!);
        return new StoredType(type, collection, fields);
    }

    private void ReadFields(StoredType type, object? instance)
    {
        foreach (var field in type.Fields)
        {
            var value = ReadValue(field?.FieldType);
            if (instance is not null)
                field?.SetValue(instance, value);
        }
    }

    private void ReadItems(StoredType type, object? collection, int count)
    {
        var isMap = type.Collection == typeof(Dictionary<,>);
        var places = type.Type is null ? null : type.Type.IsArray ? [type.Type.GetElementType()!] : type.Type.GenericTypeArguments;
        var items = new object?[isMap ? count * 2 : count];
        for (var i = 0; i < items.Length; i++)
            items[i] = ReadValue(places?[i % places.Length]);

        if (collection is not null && (isMap || type.Collection == typeof(HashSet<>)))
            _tables.Add((collection, items));
        else if (collection is not null)
            AddAll(collection, items);
    }

    private static void AddAll(object collection, object?[] items)
    {
        switch (collection)
        {
            case Array array:
                for (var i = 0; i < items.Length; i++)
                    array.SetValue(items[i], i);
                break;
            case IDictionary map:
                for (var i = 0; i < items.Length; i += 2)
                    map.Add(items[i]!, items[i + 1]);
                break;
            case IList list:
                foreach (var item in items)
                    list.Add(item);
                break;
            default:
                var type = collection.GetType();
                var (name, inOrder) = type.GetGenericTypeDefinition() == typeof(Stack<>) ? ("Push", items.Reverse())
                    : type.GetGenericTypeDefinition() == typeof(Queue<>) ? ("Enqueue", items) : ("Add", items);
                var add = type.GetMethod(name)!;
                foreach (var item in inOrder)
                    add.Invoke(collection, [item]);
                break;
        }
    }

    /// <param name="targetType">The type of the field, or null to skip the value.</param>
    private object? ReadValue(Type? targetType)
    {
        targetType = targetType is null ? null : Nullable.GetUnderlyingType(targetType) ?? targetType;
        var tag = (Tag)_data[_at++];
        switch (tag)
        {
            case Tag.None:
                return null;
            case Tag.False:
            case Tag.True:
                return tag == Tag.True;
            case Tag.Integer:
                var integer = ReadNumber();
                integer = (long)((ulong)integer >> 1) ^ -(integer & 1);
                return targetType is null ? null : Primitives.FromInteger(integer, targetType);
            case Tag.Single:
                var single = BitConverter.Int32BitsToSingle(BinaryPrimitives.ReadInt32LittleEndian(Take(4)));
                return targetType is null || targetType == typeof(float) ? single : Convert.ChangeType(single, targetType, null);
            case Tag.Double:
                var number = BitConverter.Int64BitsToDouble(BinaryPrimitives.ReadInt64LittleEndian(Take(8)));
                return targetType is null || targetType == typeof(double) ? number : Convert.ChangeType(number, targetType, null);
            case Tag.Text:
                return ReadText();
            case Tag.Date:
                var date = BinaryPrimitives.ReadInt64LittleEndian(Take(8));
                return new DateTime(date & 0x3FFF_FFFF_FFFF_FFFF, (DateTimeKind)(date >>> 62));
            case Tag.Object:
                return Expect(_objects[ReadCount()], targetType);
            case Tag.Struct:
                var type = _storedTypes[ReadCount()];
                var made = type.Create(0);
                ReadFields(type, made);
                return Expect(made, targetType);
            case Tag.Typed:
                var typed = _storedTypes[ReadCount()].Type;
                return Expect(ReadValue(typed), targetType);
            default:
                throw new FormatException("Unknown value tag.");
        }
    }

    /// <summary>Throws if a field that still exists refers to an object of an unknown type.</summary>
    private static object? Expect(object? value, Type? targetType) =>
        value is null && targetType is not null ? throw new FormatException("An object's type is not known.") : value;

    private string ReadText() => Encoding.UTF8.GetString(Take(ReadCount()));

    private ReadOnlySpan<byte> Take(int length)
    {
        _at += length;
        return _data.AsSpan(_at - length, length);
    }

    /// <summary>Every counted item takes at least one byte, which bounds what corrupt data can allocate.</summary>
    private int ReadCount()
    {
        var count = ReadNumber();
        return count >= 0 && count <= _data.Length ? (int)count : throw new FormatException("A number is out of bounds.");
    }

    private long ReadNumber()
    {
        ulong number = 0;
        for (var shift = 0; ; shift += 7)
        {
            var part = _data[_at++];
            number |= (ulong)(part & 0x7F) << shift;
            if (part < 0x80)
                return (long)number;
            if (shift > 56)
                throw new FormatException("A number is too long.");
        }
    }

    /// <summary>A type named in the data, resolved against the current code.</summary>
    private sealed class StoredType(Type? type, Type? collection, string[] fields)
    {
        public Type? Type { get; } = type;

        /// <summary>The kind of collection, even if its element type is unknown; null for other types.</summary>
        public Type? Collection { get; } = collection;

        /// <summary>In file order, with null for a field that no longer exists.</summary>
        public FieldInfo?[] Fields { get; } = [.. fields.Select(name => type is null ? null : SavedFields.Of(type).Find(name))];

        public object? Create(int count)
        {
            if (Type is null)
                return null;
            if (Type.IsArray)
                return Array.CreateInstance(Type.GetElementType()!, count);
            return Collection is null ? SavedFields.Of(Type).CreateInstance() : Activator.CreateInstance(Type);
        }
    }
}
