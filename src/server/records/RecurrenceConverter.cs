/*
 * Stores a recurrence as a single JSON string: Read passes the string to Recurrence.Parse and
 * Write emits ToString, so a value survives a round trip only while Parse accepts ToString's
 * output.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Orvane.Calendar;

namespace Orvane.Server;

/// <summary>Converts the "when" field of records and offers.</summary>
internal sealed class RecurrenceConverter : JsonConverter<Recurrence>
{
    public override Recurrence Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        Recurrence.Parse(reader.GetString()!);

    public override void Write(Utf8JsonWriter writer, Recurrence value, JsonSerializerOptions options) =>
        writer.WriteStringValue(value.ToString());
}
