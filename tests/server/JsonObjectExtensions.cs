using System.Text.Json.Nodes;

namespace Orvane.Tests;

internal static class JsonObjectExtensions
{
    /// <summary>Sets the properties of a JSON text in the object, and returns the object.</summary>
    public static JsonObject With(this JsonObject parameters, string json)
    {
        foreach (var (key, value) in JsonNode.Parse(json)!.AsObject())
            parameters[key] = value!.DeepClone();
        return parameters;
    }
}
