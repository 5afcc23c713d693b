namespace Orvane;

/// <summary>Records as bytes. Only what a record can hold is written or read.</summary>
public static class SerializeUtil
{
    private static readonly Local<Graph> Records = new(() => new Graph(new SavedTypes(Game.Current.Library.Code, typeof(SaveData))));

    public static byte[] Serialize(object thing) => Records.Value.Write(thing);

    /// <summary>None when the bytes can't be read. What follows behind the object's end is ignored.</summary>
    public static object? Deserialize(byte[] data) => Records.Value.Read(data);
}
