using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Text.Json;

namespace Orvane.Assets;

/// <summary>
/// Fills objects from JSON. Keys are field names, including private and inherited ones. A reference is written as its target's id
/// or name, an enum by name, and a date as "2026-04-01 05:00" in local time. A string also creates any object that has a string
/// constructor.
/// </summary>
public static class RecordReader
{
    private const BindingFlags DeclaredFields =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly JsonDocumentOptions WithComments = new() { CommentHandling = JsonCommentHandling.Skip };
    private static readonly ConcurrentDictionary<Type, Dictionary<string, FieldInfo>> FieldsOfTypes = [];

    /// <summary>Creates an object from a file. The file's "kind" selects a subclass of the family.</summary>
    /// <param name="kind">The class to use if the file has no "kind".</param>
    public static object Create(TypeRegistry code, string family, byte[]? data, string kind)
    {
        using var document = JsonDocument.Parse(data, WithComments);
        if (document.RootElement.TryGetProperty("kind", out var written))
            kind = written.GetString()!;
        var type = code.FindKind(family, kind);
        var instance = Activator.CreateInstance(type ?? throw new FormatException($"Unknown kind \"{kind}\" of {family}."))!;
        Fill(instance, document.RootElement);
        return instance;
    }

    /// <summary>Reads a value of the given type. Throws a <see cref="FormatException"/> that names any wrong key or value.</summary>
    public static object? Read(JsonElement json, Type type)
    {
        if (json.ValueKind == JsonValueKind.Null)
            return null;
        if (type == typeof(string))
            return json.GetString();
        if (type == typeof(bool))
            return json.GetBoolean();
        if (type == typeof(int))
            return json.GetInt32();
        if (type == typeof(long))
            return json.ValueKind == JsonValueKind.Number ? json.GetInt64() : ParseDate(json.GetString()!);
        if (type == typeof(float))
            return json.GetSingle();
        if (type == typeof(double))
            return json.GetDouble();
        if (type.IsEnum)
            return json.ValueKind == JsonValueKind.Number ? Enum.ToObject(type, json.GetInt32()) : ParseName(type, json.GetString()!);
        if (type == typeof(System.Numerics.Vector2))
            return new System.Numerics.Vector2(json[0].GetSingle(), json[1].GetSingle());
        if (type == typeof(System.Numerics.Vector3))
            return new System.Numerics.Vector3(json[0].GetSingle(), json[1].GetSingle(), json[2].GetSingle());
        if (type == typeof(Color))
            return Color.TryParse(json.GetString()!, out var color) ? color : throw new FormatException($"\"{json}\" is not a colour.");
        if (type.IsArray)
            return ReadArray(json, type.GetElementType()!);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return Activator.CreateInstance(type, ReadArray(json, type.GenericTypeArguments[0]));
        if (type.IsAssignableTo(typeof(RootContainer)))
            return ReadReference(json, type, type.IsAssignableTo(typeof(ObjectContainer)) ? "_assetName" : "_id");
        if (type.IsAssignableTo(typeof(RootContainers)))
            return ReadReference(json, type, type.IsAssignableTo(typeof(ObjectContainers)) ? "_containers" : "containers");

        if (json.ValueKind == JsonValueKind.String && type.GetConstructor([typeof(string)]) is { } named)
            return named.Invoke([json.GetString()]);
        var instance = Activator.CreateInstance(type, nonPublic: true)!;
        Fill(instance, json);
        return instance;
    }

    /// <summary>Sets the fields present in the JSON; the others keep their defaults.</summary>
    public static void Fill(object target, JsonElement json)
    {
        var fields = FieldsOf(target.GetType());
        foreach (var property in json.EnumerateObject())
        {
            if (property.Name == "type" && !fields.ContainsKey("type") || property.Name == "kind")
                continue;
            if (!fields.TryGetValue(property.Name, out var field))
                throw new FormatException($"{target.GetType().Name} has no field \"{property.Name}\".");
            try
            {
                field.SetValue(target, Read(property.Value, field.FieldType));
            }
            catch (Exception error) when (error is InvalidOperationException or ArgumentException or FormatException or OverflowException)
            {
                throw new FormatException($"{property.Name}: {error.Message}", error);
            }
        }
    }

    /// <summary>All fields that JSON can set. A derived class's field hides a base field of the same name.</summary>
    public static IReadOnlyDictionary<string, FieldInfo> FieldsOf(Type type) => FieldsOfTypes.GetOrAdd(type, static type =>
    {
        var fields = new Dictionary<string, FieldInfo>();
        for (var owner = type; owner is not null && owner != typeof(object); owner = owner.BaseType)
        {
            foreach (var field in owner.GetFields(DeclaredFields))
            {
                if (!field.IsDefined(typeof(NotSavedAttribute)))
                    fields.TryAdd(field.Name, field);
            }
        }
        return fields;
    });

    private static Array ReadArray(JsonElement json, Type type)
    {
        var array = Array.CreateInstance(type, json.GetArrayLength());
        var index = 0;
        foreach (var item in json.EnumerateArray())
            array.SetValue(Read(item, type), index++);
        return array;
    }

    private static object ReadReference(JsonElement json, Type type, string field)
    {
        var reference = Activator.CreateInstance(type)!;
        var target = FieldsOf(type)[field];
        target.SetValue(reference, Read(json, target.FieldType));
        if (reference is ObjectContainer asset)
            AddExtension(asset, type.GetProperty("Asset")?.PropertyType);
        else if (reference is ObjectContainers assets)
            Array.ForEach(
                assets.ToArray(), asset => AddExtension((ObjectContainer)asset, type.GetProperty("Assets")?.PropertyType.GetElementType()));
        return reference;
    }

    /// <summary>Appends the extension if the field accepts only one kind of asset, so that content files can omit it.</summary>
    private static void AddExtension(ObjectContainer asset, Type? type)
    {
        if (type is not null)
            asset.Set(AssetNames.WithExtension(asset.GetAssetName(), type));
    }

    private static object ParseName(Type type, string text) => Enum.TryParse(type, text, out var value)
        ? value
        : throw new FormatException($"\"{text}\" is not a {type.Name}. Allowed are {string.Join(", ", Enum.GetNames(type))}.");

    private static long ParseDate(string text) =>
        DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal).ToBinary();
}
