namespace Orvane.Engine;

/// <summary>
/// Registers a component as a template element. The element creates an object with the components in <see cref="With"/>, followed
/// by this one.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ElementAttribute(string name, params Type[] with) : Attribute
{
    public string Name { get; } = name;
    public IReadOnlyList<Type> With { get; } = with;
}
