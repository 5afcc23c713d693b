using System.Xml;
using System.Xml.Linq;

namespace Orvane.Engine;

/// <summary>Where something stands in a content file.</summary>
internal readonly record struct Place(string File, int Line, int Column)
{
    public static Place Of(string file, XObject at)
    {
        var info = (IXmlLineInfo)at;
        return new Place(file, info.LineNumber, info.LinePosition);
    }

    public ContentFault Fault(string message) => new(File, Line, Column, message);
}

/// <summary>
/// Whom the ids and handlers of one use of a template speak to: its view and its controller. A template without either has an empty
/// scope.
/// </summary>
internal sealed class Scope
{
    public Type? View { get; init; }
    public Type? Controller { get; init; }
    public Element? ViewElement { get; set; }
    public Element? ControllerElement { get; set; }
    public Place Place { get; init; }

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

/// <summary>A value as it was written, with the scope in which it means something.</summary>
internal readonly record struct Setting(string Value, Scope Scope, Place Place);

/// <summary>One entry for a table that a view or controller has as a field.</summary>
internal sealed record TableEntry(Type Owner, Member Table, Type Type, Dictionary<string, Setting> Settings, Scope Scope);

/// <summary>An object of a template after all uses, slots and parameters are resolved.</summary>
internal sealed class Element
{
    public required string Kind { get; init; }
    public required Place Place { get; init; }
    public required Scope Scope { get; init; }
    public Dictionary<string, Setting> Settings { get; } = [];

    /// <summary>Everybody who names the element has an id for it: the template that it stands in, and who uses that.</summary>
    public List<Setting> Ids { get; } = [];
    public List<Element> Children { get; } = [];

    /// <summary>Components added by name, each with its own settings.</summary>
    public List<(Type Type, Dictionary<string, Setting> Settings)> Components { get; } = [];

    /// <summary>The scopes whose view or controller stands on this element.</summary>
    public List<Scope> OwnedScopes { get; } = [];

    /// <summary>What a template sets on its view or controller.</summary>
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
