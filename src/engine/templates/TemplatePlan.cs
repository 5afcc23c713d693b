using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// A template made ready for copying: which objects with which components, and what is set on them. Values are read once, here; each
/// copy only assigns them.
/// </summary>
internal sealed class TemplatePlan
{
    public List<ObjectPlan> Objects { get; } = [];

    /// <summary>What refers to other objects of the copy, done when all of them stand.</summary>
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
    public bool IsSeenApart { get; set; }
    public Vector3 Position { get; set; }
    public Vector3 Scale { get; set; } = Vector3.One;
    public float Angle { get; set; }
}

/// <summary>Puts a value into a component of an object.</summary>
internal readonly record struct Assignment(int Component, Member Member, object? Value);

/// <summary>A component, or an object when it names none, by its place in the plan.</summary>
internal readonly record struct Target(int Object, int Component = -1);

/// <summary>Fills a field with other parts of the copy, or binds a handler.</summary>
internal abstract record Link(Target Owner);

internal sealed record ReferenceLink(Target Owner, Member Member, IReadOnlyList<Target> Targets) : Link(Owner);

internal sealed record HandlerLink(Target Owner, Member Signal, Target Handler, System.Reflection.MethodInfo Method) : Link(Owner);
