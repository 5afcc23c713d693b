namespace Tessel;

/// <summary>Tells the end of a step of a screen's appearance. It is called exactly once, at once or in a later frame.</summary>
public delegate void Completion(IControllerTransitionStatus status);

/// <summary>Tells the outcome of opening a screen. There is no controller when its template could not be made.</summary>
public delegate void TransitionCallback(IControllerTransitionStatus status, IController? controller);

/// <summary>What the screen stack manager asks of any screen or popup, in the order of its life.</summary>
public interface IController
{
    /// <summary>
    /// Gets ready to be shown. Whoever was given no parameter may put its own in place.
    /// </summary>
    void OnWillAppear(ref ControllerParameter? parameter, Completion completion);

    /// <summary>Is shown from now on, and takes input.</summary>
    void OnAppear();

    /// <summary>Is torn down.</summary>
    void OnDisappear();

    /// <summary>The appearance was cancelled before it was complete.</summary>
    void OnCancelWillAppear();

    /// <summary>Whether the manager keeps this controller on its stack.</summary>
    bool IsUsingControllStack { get; }

    GameObject Object { get; }
}
