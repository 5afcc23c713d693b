namespace Orvane.Commons;

/// <summary>Keeps the second click of a double-click from switching the toggle on the same object back.</summary>
[Needs(typeof(Toggle))]
public sealed class DoubleClickGuard : Component
{
    protected override void OnCreated() =>
        Object.Get<Toggle>()!.Changed.Add(_ => PrefabControllerActivator.SharedInstance.PressGate.IgnoreDoubleClick());
}
