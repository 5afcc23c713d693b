using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvane.Server;

/// <summary>How values are written, in answers as in the database: keys like "party_id", numbers for enumerations.</summary>
internal static class Wire
{
    public static readonly JsonSerializerOptions Form = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    public static string Key(string name) => JsonNamingPolicy.SnakeCaseLower.ConvertName(name);
}
