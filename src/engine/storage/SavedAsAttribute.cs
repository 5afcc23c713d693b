namespace Orvane.Engine;

/// <summary>
/// The name under which the objects of a type stand in saved records. Without it that is the type's full name; put the old one here
/// when you rename or move the type, and the players' records stay readable.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Enum, Inherited = false)]
public sealed class SavedAsAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
