using System.Buffers.Binary;
using System.Collections;
using System.Text;

namespace Orvane.Engine;

/// <summary>
/// Writes one object graph: its length, the type table, the object table and the contents of each object. Objects are written as
/// a flat list, so long reference chains need no recursion.
/// </summary>
internal sealed class GraphWriter(SavedTypes types)
{
    private readonly MemoryStream _types = new();
    private readonly MemoryStream _heads = new();
    private readonly MemoryStream _bodies = new();
    private readonly Dictionary<Type, int> _numbersOfTypes = [];
    private readonly List<object> _objects = [];
    private readonly Dictionary<object, int> _numbersOfObjects = new(ReferenceEqualityComparer.Instance);

    public byte[] Write(object root)
    {
        NumberOf(root);
        for (var i = 0; i < _objects.Count; i++)
            WriteObject(_objects[i]);

        var whole = new MemoryStream();
        whole.Write([0, 0, 0, 0, GraphSerializer.Version]);
        WriteNumber(whole, _numbersOfTypes.Count);
        _types.WriteTo(whole);
        WriteNumber(whole, _objects.Count);
        _heads.WriteTo(whole);
        _bodies.WriteTo(whole);
        BinaryPrimitives.WriteInt32LittleEndian(whole.GetBuffer(), (int)whole.Length);
        return whole.ToArray();
    }

    private int NumberOf(object instance)
    {
        if (_numbersOfObjects.TryGetValue(instance, out var number))
            return number;
        _numbersOfObjects[instance] = _objects.Count;
        _objects.Add(IsCompilerList(instance) ? ToArray((ICollection)instance) : instance);
        return _objects.Count - 1;
    }

    /// <summary>Whether this is the compiler-generated list that "[1, 2, 3]" creates for an IReadOnlyList.</summary>
    private static bool IsCompilerList(object instance) => instance is ICollection && instance.GetType().Name[0] == '<';

    private static Array ToArray(ICollection list)
    {
        var array = Array.CreateInstance(list.GetType().GenericTypeArguments[0], list.Count);
        list.CopyTo(array, 0);
        return array;
    }

    /// <summary>A type is written as its name, its type arguments and its field names.</summary>
    private int NumberOf(Type type)
    {
        if (_numbersOfTypes.TryGetValue(type, out var number))
            return number;

        Type[] arguments = type.IsArray ? [type.GetElementType()!] : type.GenericTypeArguments;
        var name = type.IsArray ? "[]" : types.NameOf(type.IsGenericType ? type.GetGenericTypeDefinition() : type);
        var numbers = arguments.Select(NumberOf).ToArray();
        WriteText(_types, name);
        WriteNumber(_types, numbers.Length);
        foreach (var argument in numbers)
            WriteNumber(_types, argument);

        var fields = HasFields(type) ? SavedFields.Of(type).Fields : [];
        WriteNumber(_types, fields.Length);
        foreach (var field in fields)
            WriteText(_types, field.Name);
        return _numbersOfTypes[type] = _numbersOfTypes.Count;
    }

    private static bool HasFields(Type type) =>
        !SavedTypes.IsCollection(type) && Nullable.GetUnderlyingType(type) is null && !Primitives.Is(type) && !type.IsEnum
            && type != typeof(object) && !type.IsInterface;

    private void WriteObject(object instance)
    {
        var type = instance.GetType();
        WriteNumber(_heads, NumberOf(type));
        if (!SavedTypes.IsCollection(type))
        {
            WriteFields(instance);
            return;
        }

        var count = 0;
        if (instance is IDictionary map)
        {
            foreach (DictionaryEntry entry in map)
            {
                WriteValue(entry.Key, type.GenericTypeArguments[0]);
                WriteValue(entry.Value, type.GenericTypeArguments[1]);
                count++;
            }
        }
        else
        {
            var itemType = type.GetElementType() ?? type.GenericTypeArguments[0];
            foreach (var item in (IEnumerable)instance)
            {
                WriteValue(item, itemType);
                count++;
            }
        }
        WriteNumber(_heads, count);
    }

    private void WriteFields(object instance)
    {
        foreach (var (_, field) in SavedFields.Of(instance.GetType()).Fields)
            WriteValue(field.GetValue(instance), field.FieldType);
    }

    private void WriteValue(object? value, Type declaredType)
    {
        if (value is null)
        {
            _bodies.WriteByte((byte)Tag.None);
            return;
        }

        var type = value.GetType();
        if (type.IsValueType && !declaredType.IsValueType)
        {
            _bodies.WriteByte((byte)Tag.Typed);
            WriteNumber(_bodies, NumberOf(type));
        }

        switch (value)
        {
            case bool flag:
                _bodies.WriteByte((byte)(flag ? Tag.True : Tag.False));
                break;
            case string text:
                _bodies.WriteByte((byte)Tag.Text);
                WriteText(_bodies, text);
                break;
            case float number:
                _bodies.WriteByte((byte)Tag.Single);
                WriteFixed(_bodies, BitConverter.SingleToInt32Bits(number), 4);
                break;
            case double number:
                _bodies.WriteByte((byte)Tag.Double);
                WriteFixed(_bodies, BitConverter.DoubleToInt64Bits(number), 8);
                break;
            case DateTime date:
                // The kind goes in the top bits. DateTime.ToBinary would shift local times when the time zone changes.
                _bodies.WriteByte((byte)Tag.Date);
                WriteFixed(_bodies, date.Ticks | (long)date.Kind << 62, 8);
                break;
            case not null when Primitives.Is(type) || type.IsEnum:
                _bodies.WriteByte((byte)Tag.Integer);
                WriteInteger(_bodies, Primitives.ToInteger(value));
                break;
            case not null when type.IsValueType:
                _bodies.WriteByte((byte)Tag.Struct);
                WriteNumber(_bodies, NumberOf(type));
                WriteFields(value);
                break;
            default:
                _bodies.WriteByte((byte)Tag.Object);
                WriteNumber(_bodies, NumberOf(value!));
                break;
        }
    }

    private static void WriteText(MemoryStream to, string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        WriteNumber(to, bytes.Length);
        to.Write(bytes);
    }

    private static void WriteFixed(MemoryStream to, long value, int length)
    {
        Span<byte> bytes = stackalloc byte[8];
        BinaryPrimitives.WriteInt64LittleEndian(bytes, value);
        to.Write(bytes[..length]);
    }

    /// <summary>Zigzag encoding keeps small negative numbers short.</summary>
    private static void WriteInteger(MemoryStream to, long value) => WriteNumber(to, value << 1 ^ value >> 63);

    private static void WriteNumber(MemoryStream to, long value)
    {
        var rest = (ulong)value;
        for (; rest >= 0x80; rest >>= 7)
            to.WriteByte((byte)(rest | 0x80));
        to.WriteByte((byte)rest);
    }
}
