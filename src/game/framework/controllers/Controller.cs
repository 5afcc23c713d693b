namespace Tessel;

/// <summary>The controller of a screen or popup: it stands on the root object of its template.</summary>
public abstract class Controller : Component, IController
{
    /// <summary>True from the moment the screen is torn down; its object lives on for an instant.</summary>
    public bool IsLeaving { get; internal set; }

    public virtual bool IsUsingControllStack => true;

    /// <summary>Whether the template comes with the program, so that no assets are asked for or given back.</summary>
    public virtual bool IsLocalPrefab => false;

    public virtual void OnWillAppear(ref ControllerParameter? parameter, Completion completion) =>
        completion(ControllerTransitionStatus.Completed);

    public virtual void OnAppear() { }
    public virtual void OnDisappear() { }
    public virtual void OnCancelWillAppear() { }
}
