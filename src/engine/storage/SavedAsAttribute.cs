namespace Orvane.Engine;

/// <summary>
/// The name under which a type is stored in saved records; the default is its full name. When you rename or move a saved type,
/// put its old name here to keep existing saves readable.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Enum, Inherited = false)]
public sealed class SavedAsAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
