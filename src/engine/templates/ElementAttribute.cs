namespace Orvane.Engine;

/// <summary>
/// Makes a component an element of templates: <c>&lt;Button&gt;</c> is an object with this component and, before it, the others.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ElementAttribute(string name, params Type[] with) : Attribute
{
    public string Name { get; } = name;
    public IReadOnlyList<Type> With { get; } = with;
}
