using System.Xml;
using System.Xml.Linq;

namespace Orvane.Engine;

/// <summary>A position in a content file.</summary>
internal readonly record struct Location(string File, int Line, int Column)
{
    public static Location Of(string file, XObject at)
    {
        var info = (IXmlLineInfo)at;
        return new Location(file, info.LineNumber, info.LinePosition);
    }

    public ContentException Fault(string message) => new(File, Line, Column, message);
}

/// <summary>The view and controller against which the ids and handlers of one use of a template are resolved. Either may be null.</summary>
internal sealed class Scope
{
    public Type? View { get; init; }
    public Type? Controller { get; init; }
    public Element? ViewElement { get; set; }
    public Element? ControllerElement { get; set; }
    public Location Location { get; init; }

    public IEnumerable<(Type Type, Element Element)> Owners
    {
        get
        {
            if (View is not null && ViewElement is not null)
                yield return (View, ViewElement);
            if (Controller is not null && ControllerElement is not null)
                yield return (Controller, ControllerElement);
        }
    }
}

/// <summary>An attribute's text, with the scope in which it is resolved.</summary>
internal readonly record struct Setting(string Value, Scope Scope, Location Location);

/// <summary>One entry of a table field of a view or controller.</summary>
internal sealed record TableEntry(Type Owner, Member Table, Type Type, Dictionary<string, Setting> Settings, Scope Scope);

/// <summary>An object of a template after all uses, slots and parameters are resolved.</summary>
internal sealed class Element
{
    public required string Kind { get; init; }
    public required Location Location { get; init; }
    public required Scope Scope { get; init; }
    public Dictionary<string, Setting> Settings { get; } = [];

    /// <summary>An element can have several ids: one from its own template and one from each template that uses it.</summary>
    public List<Setting> Ids { get; } = [];
    public List<Element> Children { get; } = [];

    /// <summary>Components added by name, each with its own settings.</summary>
    public List<(Type Type, Dictionary<string, Setting> Settings)> Components { get; } = [];

    /// <summary>The scopes whose view or controller is attached to this element.</summary>
    public List<Scope> OwnedScopes { get; } = [];

    /// <summary>The values that <c>Set</c> elements assign to the view or controller.</summary>
    public List<Dictionary<string, Setting>> OwnerSettings { get; } = [];

    /// <summary>Entries for the tables of its view or controller.</summary>
    public List<TableEntry> TableEntries { get; } = [];

    public void Set(string name, Setting setting)
    {
        Settings[name] = setting;
        if (name == "id")
            Ids.Add(setting);
    }

    public string? Text(string name) => Settings.TryGetValue(name, out var setting) ? setting.Value : null;
}
