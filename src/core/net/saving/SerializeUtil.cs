namespace Orvane;

/// <summary>Serialises saved records. Only types reachable from a <see cref="SaveData"/> can be written or read.</summary>
public static class SerializeUtil
{
    private static readonly Local<GraphSerializer> Records =
        new(() => new GraphSerializer(new SavedTypes(Game.Current.Library.TypeRegistry, typeof(SaveData))));

    public static byte[] Serialize(object value) => Records.Value.Write(value);

    /// <summary>Returns null if the data is unreadable. Trailing bytes are ignored.</summary>
    public static object? Deserialize(byte[] data) => Records.Value.Read(data);
}
