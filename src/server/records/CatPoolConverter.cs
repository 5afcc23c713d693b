using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvane.Server;

/// <summary>Reads a list of cats: their ids, or the name of a list in "offers/pools/cats.json" that several gachas share.</summary>
internal sealed class CatPoolConverter : JsonConverter<int[]>
{
    private static readonly Lazy<Dictionary<string, int[]>> Pools = new(() =>
        JsonSerializer.Deserialize<Dictionary<string, int[]>>(typeof(CatPoolConverter).Assembly.GetManifestResourceStream("cat-pools")!)!);

    public override int[] Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        reader.TokenType == JsonTokenType.String ? Pools.Value[reader.GetString()!] : JsonSerializer.Deserialize<int[]>(ref reader)!;

    public override void Write(Utf8JsonWriter writer, int[] value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value);
}
