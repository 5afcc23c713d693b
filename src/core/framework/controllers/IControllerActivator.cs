namespace Tessel;

/// <summary>Opens and closes screens by the types of their controllers.</summary>
public interface IControllerActivator
{
    void Replace<T>(ControllerParameter? parameter, TransitionCallback? completed, TransitionCallback? failed)
        where T : PrefabController;

    void AddSub<T>(ControllerParameter? parameter, TransitionCallback? completed, TransitionCallback? failed)
        where T : PrefabController;

    void Remove(IController? controller);

    void Cancel();
}
