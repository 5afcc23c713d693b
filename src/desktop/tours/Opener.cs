/*
 * Turns a name and a list of "key=value" texts into a screen, a popup or a static call, by
 * reflection over the game's types. Open puts the texts into a dictionary, then either calls a
 * method or finds the controller and builds its parameter object. All steps share that dictionary,
 * and whichever uses a value removes it, so what is left after construction is set as members.
 * Read turns each text into a typed value and FindById looks up ids. Both depend on the running
 * game through Game.Current and GameData.Instance.
 */
using System.Reflection;
using Orvane.Apps;
using Orvane.Assets;
using Orvane.Belongings;
using Orvane.Commons;
using Orvane.Engine;
using Tessel;

namespace Orvane.Desktop;

/// <summary>
/// Opens a screen or popup by its template name, with the members of its parameter given as "key=value", or calls a static method
/// with arguments given the same way ("PopupHelper.PopupLockedQuest questName=草原").
/// </summary>
internal static class Opener
{
    /// <summary>
    /// Lets a key be written in any case, so that "chapter" finds Chapter. Static and non-public
    /// members are not found.
    /// </summary>
    private const BindingFlags AnyCase = BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase;

    private static readonly Type[] GameTypes = [.. GameFactory.Types];

    /// <summary>The controller types of all screens and popups.</summary>
    public static IEnumerable<Type> Controllers =>
        GameTypes.Where(type => type.IsSubclassOf(typeof(PrefabController)) && !type.IsAbstract);

    /// <summary>
    /// FlattenHierarchy also finds a PrefabName inherited from a base class. Without one, the class
    /// name serves. Dots become slashes, as in "Prototype/Title", because Open takes a name with a
    /// single dot for a method call.
    /// </summary>
    public static string TemplateOf(Type controller) =>
        (controller.GetProperty("PrefabName", BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy)
            ?.GetValue(null) as string ?? controller.Name).Replace('.', '/');

    public static void Open(string name, string[] values)
    {
        // Splits at the first "=" only, so a value may contain more of them. A key without "="
        // gets an empty value, and a key given twice throws.
        var given = values.Select(value => value.Split('=', 2)).ToDictionary(pair => pair[0], pair => pair.ElementAtOrDefault(1) ?? "");
        // Exactly one dot means TYPE.METHOD. Any other name is compared with the templates,
        // including case.
        if (name.Split('.') is [var type, var method])
        {
            Call(type, method, given);
            return;
        }
        var controller = Controllers.FirstOrDefault(candidate => TemplateOf(candidate) == name)
            ?? throw new TourException($"No controller has the template \"{name}\".");
        // Without values the controller is created with a null parameter, and no parameter type
        // needs to exist.
        var parameter = given.Count == 0 ? null : CreateParameter(controller, given);
        if (controller.IsSubclassOf(typeof(PopupController)))
            PopupController.Create(name, parameter);
        else
            Frameworks.Controller.Create(name, parameter);
    }

    /// <summary>The quest parameter of the kind that the chapter's quest uses.</summary>
    public static QuestParameter QuestParameterOf(string chapterId)
    {
        // Goes through Read, so the id gives the player's own chapter, or a new one if it is not
        // owned.
        var chapter = (Chapter)Read(typeof(Chapter), chapterId)!;
        // A chapter without a type counts as QuestType.Others.
        var parameter = QuestParameterFactory.Create(chapter.Type ?? QuestType.Others)!;
        parameter.Chapter = chapter;
        return parameter;
    }

    /// <summary>The parameter's type is named by "parameter=", else FooParameter for FooController, else a quest parameter.</summary>
    private static ControllerParameter CreateParameter(Type controller, Dictionary<string, string> given)
    {
        // Removing "parameter" here keeps it from being set as a member below. Otherwise the last
        // ten letters of the controller's name are replaced, so HomeController would give
        // HomeParameter.
        var name = given.Remove("parameter", out var chosen) ? chosen : controller.Name[..^nameof(Controller).Length] + "Parameter";
        // Types in different namespaces can share a name. True ranks above false, so one from the
        // controller's own namespace wins, else the first one found.
        var type = GameTypes.Where(type => type.Name == name && !type.IsAbstract).MaxBy(type => type.Namespace == controller.Namespace);
        // Both branches remove what they use before the loop below goes through the rest, so no
        // value is applied twice.
        var parameter = type is not null ? (ControllerParameter)Construct(type, given)
            : given.Remove("chapter", out var chapter) ? QuestParameterOf(chapter)
            : throw new TourException($"There is no {name}. Name the parameter's type with parameter=TYPE.");
        foreach (var (key, value) in given)
        {
            // A property goes before its field: QuestParameter.Chapter also sets the area and the world.
            if (parameter.GetType().GetProperty(key, AnyCase) is { CanWrite: true } property)
                property.SetValue(parameter, Read(property.PropertyType, value));
            else if (parameter.GetType().GetField(key, AnyCase) is { } field)
                field.SetValue(parameter, Read(field.FieldType, value));
            else
                throw new TourException($"{parameter.GetType().Name} has no \"{key}\".");
        }
        return parameter;
    }

    /// <summary>Uses the constructor with the fewest parameters, and removes the values that it takes.</summary>
    private static object Construct(Type type, Dictionary<string, string> given)
    {
        // Only public constructors are considered.
        var constructor = type.GetConstructors().MinBy(candidate => candidate.GetParameters().Length)!;
        return constructor.Invoke(TakeArguments(constructor, given));
    }

    private static void Call(string type, string method, Dictionary<string, string> given)
    {
        // Takes the first overload that has a parameter for each given key. Here the names must
        // match in case, unlike the members of a parameter object.
        var found = GameTypes.Where(candidate => candidate.Name == type)
            .SelectMany(candidate => candidate.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .FirstOrDefault(candidate => candidate.Name == method
                && !given.Keys.Except(candidate.GetParameters().Select(parameter => parameter.Name)).Any())
            ?? throw new TourException($"There is no static {type}.{method} with these parameters.");
        // DoNotWrapExceptions lets an exception from the method arrive as itself and not inside a
        // TargetInvocationException.
        found.Invoke(null, BindingFlags.DoNotWrapExceptions, null, TakeArguments(found, given), null);
    }

    /// <summary>
    /// An argument is the given value, else the declared default, else null, which reflection
    /// passes as zero or the like to a value type.
    /// </summary>
    private static object?[] TakeArguments(MethodBase method, Dictionary<string, string> given) =>
    [
        .. method.GetParameters().Select(parameter =>
            given.Remove(parameter.Name!, out var value) ? Read(parameter.ParameterType, value)
            : parameter.HasDefaultValue ? parameter.DefaultValue
            : null),
    ];

    /// <summary>Model objects and records are given by id, arrays with commas between the items.</summary>
    private static object? Read(Type type, string value)
    {
        if (type.GetElementType() is { } element)
        {
            // "3,5" for an int[] gives two items, and an empty text gives an empty array.
            var items = value.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(item => Read(element, item)).ToArray();
            // The array needs the exact element type, because an object[] cannot be assigned to an
            // int[] member. CopyTo unboxes the items.
            var array = Array.CreateInstance(element, items.Length);
            items.CopyTo(array, 0);
            return array;
        }
        // A whole number given for a class is an id. Strings are excluded so that "12" stays text.
        if (type.IsClass && type != typeof(string) && int.TryParse(value, out var id))
            return FindById(type, id) ?? throw new TourException($"There is no {type.Name} {id}.");
        return Values.TryParse(value, type, Game.Current.Library, out var read)
            ? read
            : throw new TourException($"\"{value}\" is not a valid {type.Name}.");
    }

    private static object? FindById(Type type, int id)
    {
        // A delegate type is a class too, so a number for it arrives here and becomes a function
        // that returns it.
        if (type == typeof(Func<int>))
            return new Func<int>(() => id);
        if (type.IsAssignableTo(typeof(QuestParameter)))
            return QuestParameterOf($"{id}");
        // The type is known only at run time, so the generic finder is built by reflection.
        // Subclasses of Form are loaded as records, and other classes are searched for in the
        // player's belongings.
        var finder = type.IsSubclassOf(typeof(Form)) ? nameof(FindRecord) : nameof(FindOwned);
        return typeof(Opener).GetMethod(finder, BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(type).Invoke(null, [id]);
    }

    private static T? FindRecord<T>(int id)
        where T : Form => Asset.Load<T>(id);

    /// <summary>The player's own unit, chapter, ship or the like; a new one if the player does not own it.</summary>
    private static T? FindOwned<T>(int id)
        where T : class =>
        typeof(GameData).GetProperties().Where(property => property.PropertyType.IsAssignableTo(typeof(BaseBelongings<T>)))
            .Select(property => ((BaseBelongings<T>)property.GetValue(GameData.Instance)!).Find(id)).OfType<T>().FirstOrDefault()
        ?? (T?)typeof(T).GetConstructor([typeof(int)])?.Invoke([id]);
}
