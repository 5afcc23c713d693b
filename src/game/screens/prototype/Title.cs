namespace Orvane.Prototype.Titles;

/// <summary>Entry to the developer screens.</summary>
public sealed class Title : RootObject
{
    private readonly GameObject _configBtn = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _configBtn.ActiveSelf = !Consts.PrototypeMode;
        GameData.Instance.SetVersion(GameData.Version.Prototype);
        // Create local data so that a battle can be tried without an account.
        if (GameData.Instance.Ships.Current is null)
            Initializer.InitializeDataForNosync();
        base.WillAppear(parameter, completion);
    }

    private void OnPressConfig() => PrefabControllerActivator.SharedInstance.Replace<ConfigController>(null, null);

    private void OnPointerClick() => PrefabControllerActivator.SharedInstance.Replace<ModeSelectController>(null, null);
}
