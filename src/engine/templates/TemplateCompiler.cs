/*
 * Turns the expanded element tree into a flat plan of objects, value assignments and links, in two
 * passes over the elements. The first pass merges styles and settles which components an object
 * has, which fixes the indices that targets consist of. The second reads the attributes, resolves
 * ids and handlers against those indices and notes which fields have been filled. Linking the
 * filled fields and reporting the unfilled ones must follow, since they depend on the complete
 * notes. Mismatches go to the report callback and compilation continues, while faults thrown
 * during expansion end it.
 */
using System.Numerics;
using System.Reflection;

namespace Orvane.Engine;

/// <summary>Compiles expanded elements into a <see cref="TemplatePlan"/> and reports every mismatch between content and code.</summary>
internal sealed class TemplateCompiler
{
    private readonly Library _library;
    private readonly Action<ContentException> _report;
    private readonly TemplatePlan _plan = new();
    private readonly Dictionary<Element, int> _indices = [];
    /// <summary>
    /// In depth-first order, parents first, which is also the order of the plan's objects and of
    /// the parts in an array field.
    /// </summary>
    private readonly List<(Element Element, int Index)> _elements = [];
    /// <summary>
    /// The parts that ids put into a field. An empty list marks a member that a setting has
    /// assigned, which needs no link here but counts as filled.
    /// </summary>
    private readonly Dictionary<(Target Owner, string Field), List<Target>> _filled = [];
    /// <summary>
    /// Holds the member for each key of _filled whose list has parts; Fill writes both.
    /// </summary>
    private readonly Dictionary<(Target Owner, string Field), Member> _fields = [];
    private readonly StyleSheet[] _styleSheets;

    private TemplateCompiler(Library library, Action<ContentException> report)
    {
        _library = library;
        _report = report;
        _styleSheets = [.. Styles.Sheets(library)];
    }

    public static TemplatePlan Compile(Library library, string name, Action<ContentException> report)
    {
        var root = new TemplateExpander(library).Expand(name);
        var compiler = new TemplateCompiler(library, report);
        compiler.Add(root, -1);
        foreach (var (element, index) in compiler._elements)
            compiler.ApplySettings(element, index);
        compiler.LinkFields();
        compiler.ReportUnfilled();
        return compiler._plan;
    }

    /// <summary>First pass: gives every object and component an index, so that the second pass can resolve references.</summary>
    private void Add(Element element, int parent)
    {
        // Styles are merged first because an attribute from a style can imply a rectangle below
        // just as the element's own can.
        ApplyStyle(element);
        var index = _plan.Objects.Count;
        var plan = new ObjectPlan { Name = element.Text("name") ?? element.Text("id") ?? element.Kind, Parent = parent };
        _plan.Objects.Add(plan);
        _indices[element] = index;
        _elements.Add((element, index));

        if (element.Kind != "Object")
        {
            if (_library.TypeRegistry.FindElement(element.Kind) is { } types)
                AddComponents(plan, types);
            else if (_library.TypeRegistry.FindComponent(element.Kind) is { } type)
                AddComponents(plan, [type]);
            else
                _report(element.Location.Fault($"There is no element <{element.Kind}>."));
        }
        // These attributes imply a rectangle unless a component has its own, like a collider's size or a world picture's pivot.
        if (element.Settings.Keys.Any(name => name == "margins"
            || Member.FindPublic(typeof(Rectangle), name) is not null
                && !plan.Components.Exists(type => Member.FindPublic(type, name) is not null)))
        {
            AddComponents(plan, [typeof(Rectangle)]);
        }
        AddComponents(plan, element.Components.Select(component => component.Type));
        // A scope is registered on both its view's and its controller's element when these differ,
        // so the filter picks the owner that belongs here. Owners are added last, and
        // TrySetOnComponent searches from the end.
        foreach (var scope in element.OwnedScopes)
            AddComponents(plan, scope.Owners.Where(owner => owner.Element == element).Select(owner => owner.Type));

        foreach (var child in element.Children)
            Add(child, index);
    }

    /// <summary>
    /// Puts the needed types, found recursively, before the type that needs them, and adds a type
    /// once. Needs must not form a circle, because the recursion comes before the test for
    /// presence.
    /// </summary>
    private static void AddComponents(ObjectPlan plan, IEnumerable<Type> types)
    {
        foreach (var type in types)
        {
            AddComponents(plan, NeedsAttribute.Of(type));
            if (!plan.Components.Contains(type))
                plan.Components.Add(type);
        }
    }

    private void ApplyStyle(Element element)
    {
        if (element.Settings.Remove("style", out var style))
            ApplyStyles(element, style, []);
    }

    /// <summary>Applies styles and their base styles. The first value given for an attribute wins.</summary>
    private void ApplyStyles(Element element, Setting style, HashSet<string> applied)
    {
        foreach (var name in style.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (FindStyle(name) is not { } definition)
            {
                _report(style.Location.Fault($"There is no style \"{name}\"."));
                continue;
            }
            // A repeated style is skipped, which also ends a circle of base styles.
            if (!applied.Add(name))
                continue;
            // Base styles sort last, so that a style's own values win over them. With the styles
            // "a b" and a based on c, values are taken from a, then c, then b.
            foreach (var (key, value, place) in definition.Attributes.OrderBy(attribute => attribute.Name == "style"))
            {
                // The scope stays that of the element's style attribute, so ids and handlers in a
                // style resolve in the template that uses it, while faults point to the style
                // sheet.
                var setting = new Setting(value, style.Scope, place);
                if (key == "style")
                    ApplyStyles(element, setting, applied);
                else
                    element.Settings.TryAdd(key, setting);
            }
        }
    }

    private void ApplySettings(Element element, int index)
    {
        var plan = _plan.Objects[index];
        // Rectangle attributes come first, because setting a sprite reads the size.
        foreach (var (name, setting) in element.Settings.OrderByDescending(pair =>
            Member.FindPublic(typeof(Rectangle), pair.Key) is not null))
        {
            // Object attributes hide component members of the same name. A value that cannot be
            // read counts as handled, so it is not also reported as an unknown attribute.
            if (!TrySetOnObject(plan, name, setting) && !TrySetOnComponent(plan, index, name, setting))
                _report(setting.Location.Fault($"<{element.Kind}> has no \"{name}\"."));
        }
        foreach (var id in element.Ids)
            Fill(id, index);

        foreach (var (type, settings) in element.Components)
        {
            var component = plan.Components.IndexOf(type);
            foreach (var (name, setting) in settings)
                SetField(new Target(index, component), type, name, setting);
        }
        foreach (var settings in element.OwnerSettings)
        {
            foreach (var (name, setting) in settings)
            {
                // The first owner with such a field or public member takes the setting;
                // FirstOrDefault gives a tuple with a null type when there is none.
                var owner = setting.Scope.Owners.FirstOrDefault(owner => Member.FindField(owner.Type, name) is not null
                    || Member.FindPublic(owner.Type, name) is not null);
                if (owner.Type is null)
                    _report(setting.Location.Fault($"Neither the view nor the controller has a field \"{name}\"."));
                else
                    SetField(TargetOf(owner.Element, owner.Type), owner.Type, name, setting);
            }
        }
        // Entries are grouped so that a table is created once and holds its entries in their given
        // order.
        foreach (var table in element.TableEntries.GroupBy(entry => (entry.Owner, entry.Table.Name)))
            FillTable([.. table]);
    }

    /// <summary>All instances of the template share the table, so it must not be modified.</summary>
    private void FillTable(TableEntry[] entries)
    {
        var (owner, member, type, _, scope) = entries[0];
        // The table type needs a parameterless constructor and an Add method for the entry type. A
        // record with a faulty setting is still added, without that value.
        var table = Activator.CreateInstance(member.Type)!;
        var add = member.Type.GetMethod("Add", [type])!;
        foreach (var entry in entries)
        {
            var record = Activator.CreateInstance(type)!;
            foreach (var (name, setting) in entry.Settings)
            {
                if (Member.FindPublic(type, name) is not { } field)
                    _report(setting.Location.Fault($"<{type.Name}> has no \"{name}\"."));
                else if (Values.TryParse(setting.Value, field.Type, _library, out var value))
                    field.Set(record, value);
                else
                    _report(setting.Location.Fault($"\"{setting.Value}\" is not a valid {Describe(field.Type)}."));
            }
            add.Invoke(table, [record]);
        }
        var element = scope.Owners.First(candidate => candidate.Type == owner).Element;
        var target = TargetOf(element, owner);
        _plan.Objects[target.Object].Assignments.Add(new Assignment(target.Component, member, table));
    }

    /// <summary>
    /// Returns whether the name belongs to the object itself, even if its value was faulty and has
    /// been reported.
    /// </summary>
    private bool TrySetOnObject(ObjectPlan plan, string name, Setting setting)
    {
        switch (name)
        {
            case "id" or "name":
                return true;
            case "tag":
                plan.Tag = setting.Value;
                return true;
            case "layer":
                if (_library.Find<Layers>("layers")?.Find(setting.Value) is { } layer)
                    plan.Layer = layer;
                else
                    _report(setting.Location.Fault($"There is no layer \"{setting.Value}\"."));
                return true;
            case "active":
                plan.IsActive = Read<bool>(setting);
                return true;
            case "separateView":
                plan.IsSeparateView = Read<bool>(setting);
                return true;
            case "layoutCheck":
                plan.SkipsLayoutCheck = !Read<bool>(setting);
                return true;
            case "at":
                // Keeps Z, as "z" keeps X and Y, so the two attributes work in either order.
                plan.Position = new Vector3(Read<Vector2>(setting), plan.Position.Z);
                return true;
            case "z":
                plan.Position = plan.Position with { Z = Read<float>(setting) };
                return true;
            case "angle":
                plan.Angle = Read<float>(setting);
                return true;
            case "scale":
                // A single number scales all three axes, a pair leaves Z at 1: "2" gives (2, 2, 2)
                // and "2,3" gives (2, 3, 1).
                plan.Scale = setting.Value.Contains(',', StringComparison.Ordinal)
                    ? new Vector3(Read<Vector2>(setting), 1)
                    : new Vector3(Read<float>(setting));
                return true;
            case "margins":
                var margins = Read<Margins>(setting);
                // Margins of 10 left, 20 right, 5 top and 15 bottom give a size of (-30, -20) and
                // move the position by (-5, 5). The component index is valid, because the first
                // pass adds a rectangle to an element with margins.
                plan.Assignments.Add(new Assignment(
                    plan.Components.IndexOf(typeof(Rectangle)), Member.FindPublic(typeof(Rectangle), "size")!,
                    new Vector2(-margins.Left - margins.Right, -margins.Top - margins.Bottom)));
                plan.Position += new Vector3((margins.Left - margins.Right) / 2, (margins.Bottom - margins.Top) / 2, 0);
                return true;
            default:
                return false;
        }
    }

    private bool TrySetOnComponent(ObjectPlan plan, int index, string name, Setting setting)
    {
        // Searches from the end, so the component added last wins if several have the member.
        for (var i = plan.Components.Count - 1; i >= 0; i--)
        {
            if (Member.FindPublic(plan.Components[i], name) is not { } member)
                continue;
            Assign(new Target(index, i), member, setting);
            return true;
        }
        return false;
    }

    private void SetField(Target target, Type type, string name, Setting setting)
    {
        if ((Member.FindField(type, name) ?? Member.FindPublic(type, name)) is { } member)
            Assign(target, member, setting);
        else
            _report(setting.Location.Fault($"{type.Name} has no \"{name}\"."));
    }

    private void Assign(Target target, Member member, Setting setting)
    {
        if (Member.IsSignal(member.Type))
            Bind(target, member, setting);
        else if (setting.Value.StartsWith('#') && IsPart(member.Type.GetElementType() ?? member.Type))
            LinkReference(target, member, setting);
        else if (Values.TryParse(setting.Value, member.Type, _library, out var value))
            _plan.Objects[target.Object].Assignments.Add(new Assignment(target.Component, member, value));
        else
            _report(setting.Location.Fault($"\"{setting.Value}\" is not a valid {Describe(member.Type)}."));
        // Noted even after a fault, so that ReportUnfilled does not report the same field again.
        _filled.TryAdd((target, member.Name), []);
    }

    /// <summary>Binds "Name" or "Name(constant)". A constant is the handler's last parameter; the signal's value may precede it.</summary>
    private void Bind(Target target, Member signal, Setting setting)
    {
        // "Open(3)" splits into the name Open and the constant 3, with the closing bracket
        // dropped. Without both brackets the whole value is the name.
        var (name, constant) = setting.Value.Split('(', 2) is [var start, [.. var text, ')']] ? (start, text) : (setting.Value, null);
        var parameters = signal.Type.GetGenericArguments();
        foreach (var (type, element) in setting.Scope.Owners)
        {
            // A null in the list leaves the type of the constant's parameter open; it is read from
            // the method found. The form that also takes the signal's value is tried before the
            // one with the constant alone.
            var method = constant is null
                ? Member.FindMethod(type, name, parameters)
                : Member.FindMethod(type, name, [.. parameters, null]) ?? Member.FindMethod(type, name, [null]);
            if (method is null)
                continue;
            object? argument = null;
            if (constant is not null && method.GetParameters()[^1].ParameterType is var wanted
                && !Values.TryParse(constant, wanted, _library, out argument))
            {
                _report(setting.Location.Fault($"\"{constant}\" is not a valid {Describe(wanted)}."));
                return;
            }
            _plan.Links.Add(new HandlerLink(target, signal, TargetOf(element, type), method, constant is null ? [] : [argument]));
            return;
        }
        var signature = constant is null ? $"{name}({string.Join(", ", parameters.Select(Describe))})" : setting.Value;
        _report(setting.Location.Fault($"No view or controller has a handler {signature}."));
    }

    private void LinkReference(Target target, Member member, Setting setting)
    {
        var type = member.Type.GetElementType() ?? member.Type;
        var targets = new List<Target>();
        foreach (var name in setting.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // Ids count within the scope of the template that wrote the reference, so equal ids in
            // nested templates do not clash. Of several elements with the id, the first in plan
            // order is used.
            var found = _elements.Where(pair => pair.Element.Ids.Exists(id =>
                id.Value == name.TrimStart('#') && id.Scope == setting.Scope)).ToArray();
            if (found.Length == 0)
                _report(setting.Location.Fault($"No element has the id \"{name.TrimStart('#')}\"."));
            else if (FindPart(found[0].Index, type) is { } part)
                targets.Add(part);
            else
                _report(setting.Location.Fault($"\"{name.TrimStart('#')}\" is not a {type.Name}."));
        }
        // Added even without targets: an array member then becomes empty and a single one is left
        // alone.
        _plan.Links.Add(new ReferenceLink(target, member, targets));
    }

    /// <summary>An id fills the view's or controller's field of the same name. Several elements with one id fill an array.</summary>
    private void Fill(Setting id, int index)
    {
        foreach (var (type, element) in id.Scope.Owners)
        {
            // An id without a matching field is no fault, since references can still use it.
            if (Member.FindField(type, id.Value) is not { } field)
                continue;
            var wanted = field.Type.GetElementType() ?? field.Type;
            if (FindPart(index, wanted) is not { } part)
            {
                _report(id.Location.Fault($"The field {id.Value} of {type.Name} requires a {wanted.Name}."));
                return;
            }
            var key = (TargetOf(element, type), field.Name);
            // A list that exists already is expected for an array; for a single field it means a
            // second id or a setting on the same field.
            if (!_filled.TryGetValue(key, out var parts))
                _filled[key] = parts = [];
            else if (!field.Type.IsArray)
                _report(id.Location.Fault($"The field {id.Value} of {type.Name} is filled twice."));
            parts.Add(part);
            _fields[key] = field;
            return;
        }
    }

    private void LinkFields()
    {
        foreach (var (key, parts) in _filled)
        {
            if (parts.Count > 0)
                _plan.Links.Add(new ReferenceLink(key.Owner, _fields[key], parts));
        }
    }

    /// <summary>
    /// Reports readonly, non-nullable object, component and asset fields that the template leaves unset: nothing else can set
    /// them.
    /// </summary>
    private void ReportUnfilled()
    {
        var nullability = new NullabilityInfoContext();
        // Distinct is needed because a scope can be registered on two elements. Fields without
        // nullable annotations are reported as well, since their state is Unknown rather than
        // Nullable.
        var unfilled =
            from scope in _elements.SelectMany(pair => pair.Element.OwnedScopes).Distinct()
            from owner in scope.Owners
            let target = TargetOf(owner.Element, owner.Type)
            from field in FillableFields(owner.Type)
            where !_filled.ContainsKey((target, field.Name)) && nullability.Create(field).WriteState != NullabilityState.Nullable
            select scope.Location.Fault($"Nothing fills the field {field.Name} of {field.DeclaringType!.Name}.");
        foreach (var fault in unfilled)
            _report(fault);
    }

    /// <summary>The readonly fields of a type and its bases that hold objects, components or assets.</summary>
    private IEnumerable<FieldInfo> FillableFields(Type owner)
    {
        const BindingFlags declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // GetFields leaves out the private fields of base types, so the walk asks each type for
        // its own, up to but excluding Component.
        for (var type = owner; type is not null && type != typeof(Component); type = type.BaseType)
        {
            foreach (var field in type.GetFields(declared).Where(field => field.IsInitOnly))
            {
                var wanted = field.FieldType.GetElementType() ?? field.FieldType;
                if (IsPart(wanted) || _library.HasLoader(wanted))
                    yield return field;
            }
        }
    }

    /// <summary>
    /// If a name is defined twice, the first definition in sheet order is used.
    /// </summary>
    private Style? FindStyle(string name) => _styleSheets.SelectMany(sheet => sheet.StylesByName[name]).FirstOrDefault();

    private Target? FindPart(int index, Type type)
    {
        if (type == typeof(GameObject))
            return new Target(index);
        // Accepts derived types and prefers the component added last, like TrySetOnComponent.
        var component = _plan.Objects[index].Components.FindLastIndex(type.IsAssignableFrom);
        return component < 0 ? null : new Target(index, component);
    }

    /// <summary>
    /// Needs the element's indices from the first pass. The type is matched exactly, unlike in
    /// FindPart.
    /// </summary>
    private Target TargetOf(Element element, Type type) =>
        new(_indices[element], _plan.Objects[_indices[element]].Components.IndexOf(type));

    /// <summary>
    /// After a fault the default is used: a faulty "scale" becomes 0 and a faulty "active" false.
    /// </summary>
    private T Read<T>(Setting setting)
    {
        if (Values.TryParse(setting.Value, typeof(T), _library, out var value))
            return (T)value!;
        _report(setting.Location.Fault($"\"{setting.Value}\" is not a valid {Describe(typeof(T))}."));
        return default!;
    }

    private static bool IsPart(Type type) => type == typeof(GameObject) || type.IsAssignableTo(typeof(Component));

    private static string Describe(Type type) => type switch
    {
        { IsEnum: true } => $"value ({string.Join(", ", Enum.GetNames(type))})",
        _ when type == typeof(Vector2) => "pair of numbers",
        _ when type == typeof(int) => "whole number",
        _ when type == typeof(float) || type == typeof(double) => "number",
        _ when type == typeof(bool) => "flag (true or false)",
        _ => type.Name,
    };
}
