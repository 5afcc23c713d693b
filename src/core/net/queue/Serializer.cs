using System.Buffers;
using System.Collections;
using MessagePack;

namespace MsgPack;

/// <summary>
/// Packs loosely typed data in the old MessagePack format, where strings and bytes share the raw type. Supports maps with string
/// keys, lists, integers, floats, strings, booleans, bytes and null.
/// </summary>
public static class Serializer
{
    public static byte[] Pack(Dictionary<string, object> map)
    {
        var buffer = new ArrayBufferWriter<byte>();
        var packer = new MessagePackWriter(buffer) { OldSpec = true };
        PackHash(ref packer, map);
        packer.Flush();
        return buffer.WrittenSpan.ToArray();
    }

    /// <summary>Packs a list of already packed values.</summary>
    public static byte[] PackArray(IReadOnlyCollection<byte[]> values)
    {
        var buffer = new ArrayBufferWriter<byte>();
        var packer = new MessagePackWriter(buffer) { OldSpec = true };
        packer.WriteArrayHeader(values.Count);
        foreach (var value in values)
            packer.WriteRaw(value);
        packer.Flush();
        return buffer.WrittenSpan.ToArray();
    }

    /// <summary>Throws if the data is not a map.</summary>
    public static Dictionary<string, object?> UnpackDictionary(byte[] data)
    {
        var reader = new MessagePackReader(data);
        return UnpackHash(ref reader);
    }

    /// <summary>Throws if the data is not a list.</summary>
    public static List<object?> UnpackList(byte[] data)
    {
        var reader = new MessagePackReader(data);
        return UnpackArray(ref reader);
    }

    private static void PackValue(ref MessagePackWriter packer, object? value)
    {
        if (value is Dictionary<string, object> map)
            PackHash(ref packer, map);
        else if (value is ICollection list and not byte[])
            PackArray(ref packer, list);
        else
            PackValueType(ref packer, value);
    }

    private static void PackHash(ref MessagePackWriter packer, Dictionary<string, object> map)
    {
        packer.WriteMapHeader(map.Count);
        foreach (var (key, item) in map)
        {
            packer.Write(key);
            PackValue(ref packer, item);
        }
    }

    private static void PackArray(ref MessagePackWriter packer, ICollection list)
    {
        packer.WriteArrayHeader(list.Count);
        foreach (var item in list)
            PackValue(ref packer, item);
    }

    private static void PackValueType(ref MessagePackWriter packer, object? value)
    {
        switch (value)
        {
            case null:
                packer.WriteNil();
                break;
            case string text:
                packer.Write(text);
                break;
            case byte[] data:
                packer.Write(data);
                break;
            case int number:
                packer.Write(number);
                break;
            case uint number:
                packer.Write(number);
                break;
            case long number:
                packer.Write(number);
                break;
            case float number:
                packer.Write(number);
                break;
            case bool flag:
                packer.Write(flag);
                break;
            default:
                throw new NotSupportedException($"A {value.GetType().Name} can't be sent.");
        }
    }

    private static Dictionary<string, object?> UnpackHash(ref MessagePackReader reader)
    {
        var count = reader.ReadMapHeader();
        var map = new Dictionary<string, object?>(count);
        for (var i = 0; i < count; i++)
            map.Add(Convert.ToString(UnpackValue(ref reader), null) ?? "", UnpackValue(ref reader));
        return map;
    }

    private static List<object?> UnpackArray(ref MessagePackReader reader)
    {
        var count = reader.ReadArrayHeader();
        var list = new List<object?>(count);
        for (var i = 0; i < count; i++)
            list.Add(UnpackValue(ref reader));
        return list;
    }

    private static object? UnpackValue(ref MessagePackReader reader)
    {
        if (reader.NextMessagePackType is not (MessagePackType.Map or MessagePackType.Array))
            return UnpackValueType(ref reader);
        MessagePackSecurity.UntrustedData.DepthStep(ref reader);
        object inner = reader.NextMessagePackType == MessagePackType.Map ? UnpackHash(ref reader) : UnpackArray(ref reader);
        reader.Depth--;
        return inner;
    }

    private static object? UnpackValueType(ref MessagePackReader reader)
    {
        switch (reader.NextMessagePackType)
        {
            case MessagePackType.String:
                return reader.ReadString();
            case MessagePackType.Boolean:
                return reader.ReadBoolean();
            case MessagePackType.Float:
                return (float)reader.ReadDouble();
            case MessagePackType.Integer:
                var number = reader.ReadInt64();
                if (number is >= int.MinValue and <= int.MaxValue)
                    return (int)number;
                return number;
            default:
                reader.Skip();
                return null;
        }
    }
}
