using System.Reflection;
using System.Text;
using System.Text.Json;

namespace Orvane.Server;

/// <summary>Finds the endpoints of this assembly and calls them.</summary>
internal static class Router
{
    private const string Extension = ".mpac";
    private const int MaxTextBytes = 1024;

    private static readonly Dictionary<string, Route> Routes = (
        from type in typeof(Router).Assembly.GetTypes()
        where type.IsSubclassOf(typeof(Endpoints))
        from method in type.GetMethods()
        let path = method.GetCustomAttribute<PathAttribute>()
        where path is not null
        select new Route(path, method)).ToDictionary(route => route.Path.Path + Extension);

    /// <returns>The response as JSON.</returns>
    public static string Invoke(Batch batch, string path, JsonElement parameters)
    {
        if (!Routes.TryGetValue(path, out var route) || route.Path.IsForDevelopers && !batch.Options.IsForDevelopers)
            throw new Refusal(Refusal.NotAllowed, new NotSupportedException($"No endpoint for {path}."));
        Refusal.Unless(HasOnlyShortTexts(parameters));
        return route.Invoke(batch, parameters);
    }

    /// <summary>A stored text is read and written again with each later batch, so no endpoint accepts a long one.</summary>
    private static bool HasOnlyShortTexts(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.String => Encoding.UTF8.GetByteCount(value.GetString()!) <= MaxTextBytes,
        JsonValueKind.Array => value.EnumerateArray().All(HasOnlyShortTexts),
        JsonValueKind.Object => value.EnumerateObject().All(property => HasOnlyShortTexts(property.Value)),
        _ => true,
    };

    private sealed class Route(PathAttribute path, MethodInfo method)
    {
        private readonly ConstructorInfo _constructor = method.ReflectedType!.GetConstructor([])!;
        private readonly (string Key, ParameterInfo Info)[] _parameters =
            [.. method.GetParameters().Select(info => (Wire.Key(info.Name!), info))];

        public PathAttribute Path => path;

        public string Invoke(Batch batch, JsonElement parameters)
        {
            var endpoints = _constructor.Invoke([]);
            typeof(Endpoints).GetProperty(nameof(Endpoints.Batch))!.SetValue(endpoints, batch);
            var values = Array.ConvertAll(_parameters, parameter => Read(parameters, parameter.Key, parameter.Info));
            var response = method.Invoke(endpoints, BindingFlags.DoNotWrapExceptions, binder: null, values, culture: null);
            return response is null ? "{}" : JsonSerializer.Serialize(response, Wire.JsonOptions);
        }

        private object? Read(JsonElement parameters, string key, ParameterInfo info)
        {
            if (!parameters.TryGetProperty(key, out var value) || value.ValueKind == JsonValueKind.Null)
            {
                return info.HasDefaultValue
                    ? info.DefaultValue
                    : throw new Refusal(Refusal.Unreadable, new FormatException($"{path.Path} requires \"{key}\"."));
            }
            try
            {
                return value.Deserialize(info.ParameterType, Wire.JsonOptions);
            }
            catch (JsonException error)
            {
                throw new Refusal(
                    Refusal.Unreadable, new FormatException($"{path.Path}: \"{key}\" is not a valid {info.ParameterType.Name}.", error));
            }
        }
    }
}
