namespace Orvane.Assets;

/// <summary>
/// Marks a plain id or name in a record, or an array of them, so that the content check verifies it. The target is a record family or
/// <see cref="Template"/>. A sound record is referred to by its name. 0 and the empty string mean none.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class RefersToAttribute(Type target) : Attribute
{
    public Type Target => target;
}
