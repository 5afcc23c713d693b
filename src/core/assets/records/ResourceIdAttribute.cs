namespace Orvane.Assets;

/// <summary>Marks the id of a reward or a cost, so that the content check verifies it unless the count is 0.</summary>
/// <param name="typeField">The field of the same class that holds the resource or item type.</param>
/// <param name="countField">The field of the same class that holds the count.</param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ResourceIdAttribute(string typeField, string countField) : Attribute
{
    public string TypeField => typeField;
    public string CountField => countField;
}
