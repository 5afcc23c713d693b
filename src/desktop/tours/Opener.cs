using System.Reflection;
using Orvane.Commons;
using Orvane.Engine;
using Tessel;

namespace Orvane.Desktop;

/// <summary>
/// Opens a screen or popup by its template name, with the fields of its parameter given as "key=value", or calls a static method
/// with arguments given the same way ("PopupHelper.PopupLockedQuest questName=草原").
/// </summary>
internal static class Opener
{
    public static void Open(Game game, string name, string[] values)
    {
        var given = values.Select(value => value.Split('=', 2)).ToDictionary(pair => pair[0], pair => pair.ElementAtOrDefault(1) ?? "");
        if (name.Split('.') is [var type, var method])
        {
            Call(game, type, method, given);
            return;
        }
        if (Asset.IsReady && !Asset.Contains(PrefabController.GetPrefabAssetName(name)))
            throw new InputDriverException($"There is no template \"{name}\".");

        var controller = typeof(PopupController).Assembly.GetTypes().FirstOrDefault(candidate =>
            candidate.IsSubclassOf(typeof(PrefabController)) && !candidate.IsAbstract
                && PrefabController.GetPrefabNameDefinedType(candidate) == name)
            ?? throw new InputDriverException($"No controller has the template \"{name}\".");
        var parameter = ParameterOf(game, controller, given);
        if (controller.IsSubclassOf(typeof(PopupController)))
            PopupController.Create(name, parameter);
        else
            Frameworks.Controller.Create(name, parameter);
    }

    /// <summary>The parameter type of FooController is FooParameter.</summary>
    private static ControllerParameter? ParameterOf(Game game, Type controller, Dictionary<string, string> given)
    {
        var name = controller.FullName![..^nameof(Controller).Length] + "Parameter";
        if (controller.Assembly.GetType(name) is not { } type)
            return given.Count == 0 ? null : throw new InputDriverException($"{controller.Name} takes no parameter.");
        if (given.Count == 0)
            return null;
        var parameter = (ControllerParameter)Activator.CreateInstance(type)!;
        foreach (var (key, value) in given)
        {
            var field = type.GetField(key) ?? throw new InputDriverException($"{type.Name} has no \"{key}\".");
            field.SetValue(parameter, Read(game, field.FieldType, value));
        }
        return parameter;
    }

    private static void Call(Game game, string type, string method, Dictionary<string, string> given)
    {
        var found = typeof(PopupController).Assembly.GetTypes().FirstOrDefault(candidate => candidate.Name == type)
            ?.GetMethod(method, BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            ?? throw new InputDriverException($"There is no {type}.{method}.");
        found.Invoke(null, [.. found.GetParameters().Select(parameter =>
            given.TryGetValue(parameter.Name!, out var value) ? Read(game, parameter.ParameterType, value) : null)]);
    }

    private static object? Read(Game game, Type type, string value) =>
        type == typeof(Func<int>) && int.TryParse(value, out var number) ? new Func<int>(() => number) :
        Values.TryParse(value, type, game.Library, out var read)
            ? read
            : throw new InputDriverException($"\"{value}\" is not a {type.Name}.");
}
