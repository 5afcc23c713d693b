namespace Tessel;

/// <summary>The controller of a screen or popup. It is attached to the root object of its template.</summary>
public abstract class Controller : Component, IController
{
    /// <summary>True once teardown has begun; the object itself is destroyed shortly afterwards.</summary>
    public bool IsLeaving { get; internal set; }

    /// <summary>True once <see cref="PressGate"/> has found that the player can have seen it.</summary>
    internal bool WasSeen { get; set; }

    public virtual bool IsUsingControllStack => true;

    /// <summary>Whether the template is built into the program, in which case no assets are requested or released.</summary>
    public virtual bool IsLocalPrefab => false;

    public virtual void OnWillAppear(ref ControllerParameter? parameter, Completion completion) =>
        completion(ControllerTransitionStatus.Completed);

    public virtual void OnAppear() { }
    public virtual void OnDisappear() { }
    public virtual void OnCancelWillAppear() { }
}
