namespace Orvane.Engine;

/// <summary>Excludes a field, such as a cache or a scene reference, from saving and loading.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotSavedAttribute : Attribute;
