/*
 * Expands a template source into a tree of elements in which nested templates, slots and
 * parameters are resolved. Expansion recurses: a Use or a frame expands another source, passing it
 * the elements for its slots, and gets back its root and named parts. A setting carries the scope
 * of the template that wrote it, so that the compiler can look up ids and handlers there. The view
 * and controller elements of a scope are filled in when its template is done. Faults are thrown,
 * so the first one ends the expansion.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Orvane.Engine;

/// <summary>
/// Expands a template into plain elements by resolving nested templates (<c>Use</c>), slots (<c>Slot</c>), parameters
/// (<c>{name}</c>) and named parts.
/// </summary>
internal sealed partial class TemplateExpander(Library library)
{
    /// <summary>
    /// The templates being expanded. A fault leaves names on the stack, but the compiler makes a
    /// new expander for each run.
    /// </summary>
    private readonly Stack<string> _open = new();

    public Element Expand(string name) =>
        Expand(library.Load<TemplateSource>(name), [], []).Root;

    /// <param name="source">The template.</param>
    /// <param name="arguments">Values for its parameters.</param>
    /// <param name="content">The elements that the using template puts into its slots.</param>
    private Expansion Expand(TemplateSource source, Dictionary<string, Setting> arguments, List<Element> content)
    {
        if (_open.Contains(source.Name))
            throw source.Fault(source.Root, $"The template \"{source.Name}\" uses itself.");
        _open.Push(source.Name);

        var scope = new Scope
        {
            View = OwnerType(source, "view"),
            Controller = OwnerType(source, "controller"),
            Location = Location.Of(source.File, source.Root),
        };
        var parameters = source.Parameters.ToDictionary(
            parameter => parameter.Name.LocalName,
            parameter => new Setting(parameter.Value, scope, Location.Of(source.File, parameter)));
        // Arguments replace the defaults and keep the scope of the template that passed them.
        foreach (var (name, argument) in arguments)
            parameters[name] = argument;

        var use = new Context(source, scope, parameters, content, []);
        // Collects what stands directly under the root node; it does not enter the tree itself.
        var owner = new Element { Kind = "Object", Location = scope.Location, Scope = scope };
        foreach (var child in source.Root.Elements())
            owner.Children.AddRange(Expand(child, use, owner));

        Element root;
        var viewElement = default(Element);
        if (source.Root.Attribute("frame") is { } frame)
        {
            // This template's elements go into the frame's slots, and the frame's root becomes the
            // root here. A part of the frame named "view" carries the view; without one, the root
            // does.
            var framed = Expand(Find(source, frame), [], owner.Children);
            root = framed.Root;
            viewElement = framed.Parts.GetValueOrDefault("view");
        }
        else if (owner.Children.Count == 1)
        {
            root = owner.Children[0];
        }
        else
        {
            throw source.Fault(source.Root, "A template without a frame must contain exactly one element.");
        }
        // Slots take their elements out of the list, so what is left found no slot.
        if (content.Count > 0)
            throw content[0].Location.Fault($"The template \"{source.Name}\" has no slot for this.");
        // The settings made above already refer to this scope, so they see its elements from here
        // on.
        scope.ControllerElement = root;
        scope.ViewElement = viewElement ?? root;
        scope.ControllerElement.OwnedScopes.Add(scope);
        if (scope.ViewElement != scope.ControllerElement)
            scope.ViewElement.OwnedScopes.Add(scope);
        scope.ViewElement.OwnerSettings.AddRange(owner.OwnerSettings);
        scope.ViewElement.TableEntries.AddRange(owner.TableEntries);
        scope.ViewElement.Components.AddRange(owner.Components);

        _open.Pop();
        return new Expansion(root, use.Parts);
    }

    private IEnumerable<Element> Expand(XElement xml, Context use, Element parent)
    {
        var settings = Settings(xml, use);
        var place = Location.Of(use.Source.File, xml);
        switch (xml.Name.LocalName)
        {
            case "Slot":
                return Fill(settings, use);
            case "Use":
                return [ExpandUse(xml, settings, use, place)];
            case "Set":
                parent.OwnerSettings.Add(settings);
                return [];
            case "Component":
                parent.Components.Add((ComponentType(settings, place), settings));
                return [];
            // Table entries count just directly under the root node, where their names take
            // precedence over elements of the same name.
            case var name when xml.Parent == use.Source.Root && FindTable(use.Scope, name) is { } entry:
                parent.TableEntries.Add(entry with { Settings = settings });
                return [];
            default:
                var element = new Element { Kind = xml.Name.LocalName, Location = place, Scope = use.Scope };
                Apply(settings, over: element);
                RegisterPart(element, use);
                foreach (var child in xml.Elements())
                    element.Children.AddRange(Expand(child, use, element));
                return [element];
        }
    }

    /// <summary>The table of the view or the controller whose entries have this name.</summary>
    private TableEntry? FindTable(Scope scope, string entry)
    {
        foreach (var owner in new[] { scope.View, scope.Controller })
        {
            // The view is searched before the controller. Types with a loader are left out, so
            // their names stay free for elements.
            if (owner is not null && Member.FindTable(owner, entry) is var (table, type) && !library.HasLoader(type))
                return new TableEntry(owner, table, type, [], scope);
        }
        return null;
    }

    private Element ExpandUse(XElement xml, Dictionary<string, Setting> settings, Context use, Location place)
    {
        if (!settings.Remove("template", out var name))
            throw place.Fault("<Use> requires a template attribute.");
        var used = library.Find<TemplateSource>(name.Value) ?? throw name.Location.Fault($"There is no template \"{name.Value}\".");

        // The children are expanded in the using template's context, so their ids and parameters
        // are its own. The holder passes them on as slot content and its components on to the
        // root.
        var holder = new Element { Kind = "Object", Location = place, Scope = use.Scope };
        foreach (var child in xml.Elements())
            holder.Children.AddRange(Expand(child, use, holder));

        var arguments = new Dictionary<string, Setting>();
        // Attributes that match a parameter are taken out, so the rest are settings for parts or
        // for the root.
        foreach (var parameter in used.Parameters)
        {
            if (settings.Remove(parameter.Name.LocalName, out var argument))
                arguments[parameter.Name.LocalName] = argument;
        }

        var (root, parts) = Expand(used, arguments, holder.Children);
        foreach (var (key, setting) in settings.ToArray())
        {
            if (!key.Contains('.', StringComparison.Ordinal))
                continue;
            settings.Remove(key);
            // "title.text" sets text on the part title, and "title.part" with the value "heading"
            // publishes that part as heading.
            var names = key.Split('.', 2);
            if (!parts.TryGetValue(names[0], out var part))
                throw setting.Location.Fault($"The template \"{used.Name}\" has no part \"{names[0]}\".");
            // Re-exports a part of the used template as a part of this one.
            if (names[1] == "part")
                use.Parts[setting.Value] = part;
            else
                part.Set(names[1], setting);
        }
        root.Components.AddRange(holder.Components);
        Apply(settings, over: root);
        RegisterPart(root, use);
        return root;
    }

    /// <summary>Replaces a slot with the elements assigned to it. The slot's attributes are their defaults.</summary>
    private static IEnumerable<Element> Fill(Dictionary<string, Setting> slot, Context use)
    {
        slot.Remove("name", out var name);
        // The copy is needed because the loop removes from the list. An element goes to the first
        // slot that matches it.
        foreach (var element in use.Content.Where(element => element.Text("slot") == name.Value).ToArray())
        {
            use.Content.Remove(element);
            // Removed before the defaults are added, so that a slot attribute on the Slot itself
            // can pass the element on to a slot of the next template.
            element.Settings.Remove("slot");
            foreach (var (key, setting) in slot)
                element.Settings.TryAdd(key, setting);
            yield return element;
        }
    }

    private static void Apply(Dictionary<string, Setting> settings, Element over)
    {
        foreach (var (name, setting) in settings)
            over.Set(name, setting);
    }

    private static void RegisterPart(Element element, Context use)
    {
        if (element.Settings.Remove("part", out var part))
            use.Parts[part.Value] = element;
    }

    private static Dictionary<string, Setting> Settings(XElement xml, Context use) => xml.Attributes().ToDictionary(
        attribute => attribute.Name.LocalName,
        attribute => Resolve(attribute.Value, Location.Of(use.Source.File, attribute), use));

    /// <summary>Substitutes parameters. A value that is exactly one parameter keeps the scope of the template that passed it.</summary>
    private static Setting Resolve(string text, Location place, Context use)
    {
        if (!text.Contains('{', StringComparison.Ordinal))
            return new Setting(text, use.Scope, place);
        // If "{target}" was passed "#door", the result is the caller's setting, and the id is
        // looked up among the caller's. "to {target}" becomes new text in this template's scope.
        if (Parameter().Match(text) is { Success: true, Length: var length } whole && length == text.Length
            && use.Parameters.TryGetValue(whole.Groups[1].Value, out var given))
        {
            return given;
        }
        // Names without a parameter stay in the text, braces included.
        var filled = Parameter().Replace(text, match => use.Parameters.TryGetValue(match.Groups[1].Value, out var value)
            ? value.Value
            : match.Value);
        return new Setting(filled, use.Scope, place);
    }

    [GeneratedRegex(@"\{([A-Za-z]\w*)\}")]
    private static partial Regex Parameter();

    private TemplateSource Find(TemplateSource user, XAttribute name) =>
        library.Find<TemplateSource>(name.Value) ?? throw user.Fault(name, $"There is no template \"{name.Value}\".");

    private Type? OwnerType(TemplateSource source, string role)
    {
        // A template may have no view or controller, but a name that is given must exist.
        if (source.Root.Attribute(role) is not { } name)
            return null;
        return library.TypeRegistry.FindComponent(name.Value) ?? throw source.Fault(name, $"There is no {role} \"{name.Value}\".");
    }

    private Type ComponentType(Dictionary<string, Setting> settings, Location place)
    {
        // Takes the type out of the dictionary that the caller keeps, so that just the field
        // settings remain.
        if (!settings.Remove("type", out var type))
            throw place.Fault("<Component> requires a type attribute.");
        return library.TypeRegistry.FindComponent(type.Value) ?? throw type.Location.Fault($"There is no component \"{type.Value}\".");
    }

    /// <summary>
    /// One context serves a whole template; its content shrinks and its parts grow as the elements
    /// are expanded.
    /// </summary>
    private sealed record Context(
        TemplateSource Source, Scope Scope, Dictionary<string, Setting> Parameters,
        List<Element> Content, Dictionary<string, Element> Parts);

    private sealed record Expansion(Element Root, Dictionary<string, Element> Parts);
}
