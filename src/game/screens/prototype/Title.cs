namespace Orvane.Prototype.Titles;

/// <summary>Where developers begin. A tap leads on.</summary>
public sealed class Title : RootObject
{
    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        GameData.Instance.SetVersion(GameData.Version.Prototype);
        // Nobody has to sign up to try a battle.
        if (GameData.Instance.Ships.Current is null)
            Initializer.InitializeDataForNosync();
        base.WillAppear(parameter, completion);
    }

    private void OnPressConfig() => PrefabControllerActivator.SharedInstance.Replace<ConfigController>(null, null);

    private void OnPointerClick() => PrefabControllerActivator.SharedInstance.Replace<ModeSelectController>(null, null);
}
