/*
 * Creates game objects from a plan that the compiler derives from a named XML template. The plan
 * is compiled on first need and cached, and an instance replays it: create the objects with their
 * components and values, then apply the links between them. Links come second because they may
 * point at objects that stand later in the plan. Checking compiles a separate plan and keeps its
 * faults instead of logging them.
 */
using System.Numerics;
using System.Reflection;

namespace Orvane.Engine;

/// <summary>
/// An object hierarchy described by an XML file. Instances are independent: references within the template point into the same
/// instance.
/// </summary>
public sealed class Template(Library library, string name) : IDestroyable, IDisposable
{
    /// <summary>
    /// Null until Plan first succeeds; later calls then share it.
    /// </summary>
    private TemplatePlan? _plan;

    public string Name { get; } = name;
    public bool IsDestroyed { get; private set; }

    /// <summary>Validates the template against the code and the other content.</summary>
    public static IReadOnlyList<ContentException> Check(Library library, string name)
    {
        var faults = new List<ContentException>();
        using var _ = library.Track(typeof(Template), name);
        try
        {
            // Mismatches are collected through the callback and compilation goes on, whereas a
            // thrown fault ends it and becomes the last entry of the list.
            TemplateCompiler.Compile(library, name, faults.Add);
        }
        catch (ContentException fault)
        {
            faults.Add(fault);
        }
        return faults;
    }

    /// <summary>Creates an instance under a parent, with the template's name and position.</summary>
    /// <param name="before">Called with the complete instance before any of its components' callbacks run.</param>
    public GameObject Instantiate(GameObject? parent = null, Action<GameObject>? before = null)
    {
        var game = parent?.Game ?? Game.Current;
        var plan = Plan(game);
        var objects = new GameObject[plan.Objects.Count];
        // Parents precede their children in the plan, so the parent's slot is already filled when
        // a child is created.
        for (var i = 0; i < objects.Length; i++)
            objects[i] = CreateObject(game, plan.Objects[i], objects);
        foreach (var link in plan.Links)
            ApplyLink(link, objects);

        var root = objects[0];
        root.Name = Name;
        before?.Invoke(root);
        // Attaching comes last, so that the callback sees the instance before it joins its parent,
        // with its links in place.
        root.SetParent(parent ?? game.Scene.Root);
        return root;
    }

    /// <summary>Resets an instance's position, scale and rotation to the template's.</summary>
    public void ResetTransform(GameObject instance)
    {
        var plan = Plan(instance.Game).Objects[0];
        instance.LocalPosition = plan.Position;
        instance.LocalScale = plan.Scale;
        instance.LocalAngle = plan.Angle;
        if (instance.Rectangle is { } rectangle)
            rectangle.Offset = new Vector2(plan.Position.X, plan.Position.Y);
    }

    /// <summary>Compiles the template and loads its assets, so that the first instance is created without delay.</summary>
    public void Prepare() => Plan(Game.Current);

    /// <summary>Whether the template's root has a component of this type.</summary>
    public bool RootHas<T>() => Plan(Game.Current).Objects[0].Components.Exists(type => type.IsAssignableTo(typeof(T)));

    public void Dispose() => IsDestroyed = true;

    /// <summary>
    /// A thrown fault leaves the field null, so the next call compiles again; reported ones are
    /// logged and the plan is kept.
    /// </summary>
    private TemplatePlan Plan(Game game) =>
        _plan ??= TemplateCompiler.Compile(library, Name, fault => game.Log.Error(fault.Message));

    /// <summary>
    /// A missing layer comes from the parent within the template, or is 0 at the root: under a
    /// parent on layer 3, a child without one gets 3.
    /// </summary>
    private static GameObject CreateObject(Game game, ObjectPlan plan, GameObject[] objects)
    {
        var parent = plan.Parent < 0 ? null : objects[plan.Parent];
        var created = new GameObject(game, plan.Name)
        {
            Tag = plan.Tag,
            Layer = plan.Layer ?? parent?.Layer ?? 0,
            ActiveSelf = plan.IsActive,
            IsSeparateView = plan.IsSeparateView,
            SkipsLayoutCheck = plan.SkipsLayoutCheck,
            LocalPosition = plan.Position,
            LocalScale = plan.Scale,
        };
        if (plan.Angle != 0)
            created.LocalAngle = plan.Angle;
        // Assignments name components by their index in the plan, so attaching has to follow its
        // order.
        foreach (var type in plan.Components)
            created.Attach(type);
        foreach (var (component, member, value) in plan.Assignments)
            member.Set(created.Components[component], value);
        if (parent is not null)
            created.SetParent(parent);
        return created;
    }

    private static void ApplyLink(Link link, GameObject[] objects)
    {
        var owner = Resolve(link.Owner, objects);
        switch (link)
        {
            // An array is created anew for each instance and may be empty; a single reference
            // takes the first target, and without targets the member keeps its value.
            case ReferenceLink { Member: { Type.IsArray: true } member } reference:
                var array = Array.CreateInstance(member.Type.GetElementType()!, reference.Targets.Count);
                for (var i = 0; i < array.Length; i++)
                    array.SetValue(Resolve(reference.Targets[i], objects), i);
                member.Set(owner, array);
                break;
            case ReferenceLink { Targets: [var target, ..] } reference:
                reference.Member.Set(owner, Resolve(target, objects));
                break;
            case HandlerLink handler:
                Bind(handler.Signal.Get(owner)!, handler, Resolve(handler.Handler, objects));
                break;
        }
    }

    private static void Bind(object signal, HandlerLink link, object handler)
    {
        var method = link.Method;
        // The signal's delegate has no room for constants, so a wrapper holding them takes the
        // handler's place, and the method becomes its Invoke, or InvokeWith closed over the
        // signal's value type.
        if (link.Constants.Length > 0)
        {
            handler = new HandlerWithConstants((Component)handler, method, link.Constants);
            method = signal is Signal
                ? typeof(HandlerWithConstants).GetMethod(nameof(HandlerWithConstants.Invoke))!
                : typeof(HandlerWithConstants).GetMethod(nameof(HandlerWithConstants.InvokeWith))!
                    .MakeGenericMethod(signal.GetType().GetGenericArguments());
        }
        if (signal is Signal plain)
        {
            plain.Add(method.CreateDelegate<Action>(handler));
            return;
        }
        var type = typeof(Action<>).MakeGenericType(signal.GetType().GetGenericArguments());
        signal.GetType().GetMethod(nameof(Signal.Add))!.Invoke(signal, [method.CreateDelegate(type, handler)]);
    }

    private static object Resolve(Target target, GameObject[] objects) =>
        target.Component < 0 ? objects[target.Object] : objects[target.Object].Components[target.Component];

    private sealed class HandlerWithConstants(Component owner, MethodInfo method, object?[] constants) : IDestroyable
    {
        /// <summary>
        /// The delegate's target is this wrapper, so the component's state is passed on here.
        /// </summary>
        public bool IsDestroyed => owner.IsDestroyed;

        public void Invoke() => Call(constants);

        /// <summary>
        /// With one constant, a handler with two parameters gets the value and the constant, one
        /// with a single parameter just the constant.
        /// </summary>
        public void InvokeWith<T>(T value) => Call(method.GetParameters().Length > constants.Length ? [value, .. constants] : constants);

        /// <summary>
        /// Without DoNotWrapExceptions, a handler's exception would arrive as a
        /// TargetInvocationException.
        /// </summary>
        private void Call(object?[] arguments) => method.Invoke(owner, BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }
}

internal sealed class TemplateLoader() : AssetLoader<Template>("templates", ".xml")
{
    /// <summary>
    /// Reads nothing yet: the XML is loaded when the plan is compiled.
    /// </summary>
    public override object Load(Library library, string name, Func<string, byte[]?> read) => new Template(library, name);
}
