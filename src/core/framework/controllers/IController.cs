namespace Tessel;

/// <summary>Reports the end of a step in opening a screen. Call it exactly once, immediately or in a later frame.</summary>
public delegate void Completion(IControllerTransitionStatus status);

/// <summary>Reports the result of opening a screen. The controller is null if its template could not be instantiated.</summary>
public delegate void TransitionCallback(IControllerTransitionStatus status, IController? controller);

/// <summary>The life cycle of a screen or popup, as driven by <see cref="PrefabControllerActivator"/>.</summary>
public interface IController
{
    /// <summary>Prepares to be shown. A controller that receives no parameter may substitute its own.</summary>
    void OnWillAppear(ref ControllerParameter? parameter, Completion completion);

    /// <summary>Called when the screen becomes visible and starts taking input.</summary>
    void OnAppear();

    /// <summary>Called when the screen is torn down.</summary>
    void OnDisappear();

    /// <summary>Called when the opening is cancelled before it completes.</summary>
    void OnCancelWillAppear();

    /// <summary>Whether this controller is kept on the controller stack.</summary>
    bool IsUsingControllStack { get; }

    GameObject Object { get; }
}
