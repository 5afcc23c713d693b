using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Reflection;
using System.Text;

namespace Orvane.Assets;

/// <summary>
/// Detects damaged records: the packer stores the checksum in the record and the game recomputes it. Null, zero and empty values
/// are skipped.
/// </summary>
public static class Checksum
{
    private const BindingFlags DeclaredFields =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, FieldInfo[]> FieldsOfTypes = [];

    public static string Of(Form form) => BinaryUtil.GenerateCheckingSum(GenerateByteArrayWithoutNotSerialized(form));

    private static byte[] GenerateByteArrayWithoutNotSerialized(Form form)
    {
        using var input = new MemoryStream();
        AddFields(input, form);
        return input.ToArray();
    }

    /// <summary>Adds fields in declaration order, a class's own before those of its base classes.</summary>
    private static void AddFields(MemoryStream input, object instance)
    {
        var fields = FieldsOfTypes.GetOrAdd(instance.GetType(), static type => [.. Bases(type)
            .SelectMany(owner => owner.GetFields(DeclaredFields).OrderBy(field => field.MetadataToken))
            .Where(field => field.Name != nameof(Form.crc) && !field.IsDefined(typeof(NotSavedAttribute)))]);
        foreach (var field in fields)
            Add(input, field.GetValue(instance));
    }

    private static IEnumerable<Type> Bases(Type type)
    {
        for (var owner = type; owner is not null && owner != typeof(object); owner = owner.BaseType)
            yield return owner;
    }

    private static void Add(MemoryStream input, object? value)
    {
        Span<byte> bytes = stackalloc byte[8];
        switch (value)
        {
            case null or 0 or "":
                break;
            case string text:
                input.Write(Encoding.UTF8.GetBytes(text));
                break;
            case Array items:
                foreach (var item in items)
                    Add(input, item);
                break;
            case int or bool or Enum:
                BinaryPrimitives.WriteInt32LittleEndian(bytes, Convert.ToInt32(value, null));
                input.Write(bytes[..4]);
                break;
            case long date:
                // Use the wall-clock time, so that the checksum is the same in all time zones.
                BinaryPrimitives.WriteInt64LittleEndian(bytes, DateTime.FromBinary(date).Ticks);
                input.Write(bytes);
                break;
            case float or double:
                BinaryPrimitives.WriteDoubleLittleEndian(bytes, Convert.ToDouble(value, null));
                input.Write(bytes);
                break;
            default:
                AddFields(input, value);
                break;
        }
    }
}
