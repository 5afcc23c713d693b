using System.Numerics;
using System.Reflection;

namespace Orvane.Engine;

/// <summary>
/// A compiled template: its objects, their components and the values to assign. Values are parsed once, so creating an instance
/// only assigns them.
/// </summary>
internal sealed class TemplatePlan
{
    public List<ObjectPlan> Objects { get; } = [];

    /// <summary>References between the objects of an instance, resolved after all of them exist.</summary>
    public List<Link> Links { get; } = [];
}

internal sealed class ObjectPlan
{
    public required string Name { get; init; }

    /// <summary>Index of the parent; -1 for the root. Parents come before children.</summary>
    public required int Parent { get; init; }
    public List<Type> Components { get; } = [];
    public List<Assignment> Assignments { get; } = [];

    public string Tag { get; set; } = "";
    public int? Layer { get; set; }
    public bool IsActive { get; set; } = true;
    public bool IsSeparateView { get; set; }
    public bool SkipsLayoutCheck { get; set; }
    public Vector3 Position { get; set; }
    public Vector3 Scale { get; set; } = Vector3.One;
    public float Angle { get; set; }
}

/// <summary>Assigns a value to a member of a component.</summary>
internal readonly record struct Assignment(int Component, Member Member, object? Value);

/// <summary>Addresses a component by its indices in the plan, or the object itself if the component index is -1.</summary>
internal readonly record struct Target(int Object, int Component = -1);

/// <summary>Fills a field with objects or components of the instance, or binds a handler.</summary>
internal abstract record Link(Target Owner);

internal sealed record ReferenceLink(Target Owner, Member Member, IReadOnlyList<Target> Targets) : Link(Owner);

/// <param name="Constants">The arguments that the template gives the handler, after the signal's value.</param>
internal sealed record HandlerLink(Target Owner, Member Signal, Target Handler, MethodInfo Method, object?[] Constants) : Link(Owner);
