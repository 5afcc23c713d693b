namespace Orvane.Assets;

/// <summary>Marks a reference whose target is not fetched along with the record that holds it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NonDependencyAttribute : Attribute;
