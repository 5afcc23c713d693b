namespace Orvane.Engine;

/// <summary>Marks a field that is no part of what an object is: a cache, a link to the scene. It is neither saved nor read.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotSavedAttribute : Attribute;
