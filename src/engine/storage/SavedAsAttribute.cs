namespace Orvane.Engine;

/// <summary>
/// The name under which a type or a field is stored in saved records. The default is a type's full name, and a field's or
/// auto-property's own name. When you rename one, put its old name here to keep existing saves readable.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Enum | AttributeTargets.Field, Inherited = false)]
public sealed class SavedAsAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
