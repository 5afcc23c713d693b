/*
 * On the first frame, runs the opening steps of a controller found in the scene directly, without
 * the controller stack or input blocking of PrefabControllerActivator.
 */
namespace Tessel;

/// <summary>Activates the controller that is already part of the first scene.</summary>
public class AutoControllerActivator : Component
{
    protected virtual ControllerParameter? CreateControllerParameter() => null;

    protected virtual void ActivateController()
    {
        if (Game.Scene.Find<Controller>() is not { } controller)
            return;
        var parameter = CreateControllerParameter();
        controller.OnWillAppear(ref parameter, status =>
        {
            // Completion may come in a later frame; any status code but 0 leaves the controller in
            // place without OnAppear.
            if (status.IsCompleted)
                controller.OnAppear();
        });
    }

    protected override void OnFirstFrame() => ActivateController();
}
