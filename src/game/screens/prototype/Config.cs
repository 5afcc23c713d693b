using System.Globalization;

namespace Orvane.Prototype.Configs;

/// <summary>Developer screen for the battle rules. The back button saves them.</summary>
public sealed class Config : RootObject
{
    private const float SizeStep = 0.1f;

    private readonly Text _unitSize = null!;
    private readonly Text _enemySize = null!;
    private readonly Text _canUseSkillByDuverePanel = null!;
    private readonly Text _enableCoolTime = null!;
    private readonly Text _enableSpawnLimited = null!;
    private readonly Text _isUseUserDeck = null!;

    private static GameData Data => GameData.Instance;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        Show();
        base.WillAppear(parameter, completion);
    }

    private void OnPressUnitLarger() => Change(() => Data.UnitSizeRate += SizeStep);
    private void OnPressUnitSmaller() => Change(() => Data.UnitSizeRate -= SizeStep);
    private void OnPressEnemyLarger() => Change(() => Data.EnemySizeRate += SizeStep);
    private void OnPressEnemySmaller() => Change(() => Data.EnemySizeRate -= SizeStep);
    private void OnPressSkill() => Change(() => Data.CanUseSkillByDuverePanel ^= true);
    private void OnPressCoolTime() => Change(() => Data.EnableCoolTime ^= true);
    private void OnPressSpawnLimited() => Change(() => Data.EnableSpawnLimited ^= true);
    private void OnPressUserDeck() => Change(() => Data.IsUseUserDeck ^= true);

    private void OnClickBackButton()
    {
        Data.Save();
        if (Data.IsPrototype)
            PrefabControllerActivator.SharedInstance.Replace<TitleController>(null, null);
        else
            Frameworks.Controller.Create<HomeController>();
    }

    private void Change(Action change)
    {
        change();
        Show();
    }

    private void Show()
    {
        _unitSize.Content = Data.UnitSizeRate.ToString("P0", CultureInfo.InvariantCulture);
        _enemySize.Content = Data.EnemySizeRate.ToString("P0", CultureInfo.InvariantCulture);
        _canUseSkillByDuverePanel.Content = OnOff(Data.CanUseSkillByDuverePanel);
        _enableCoolTime.Content = OnOff(Data.EnableCoolTime);
        _enableSpawnLimited.Content = OnOff(Data.EnableSpawnLimited);
        _isUseUserDeck.Content = OnOff(Data.IsUseUserDeck);

        static string OnOff(bool on) => on ? "ON" : "OFF";
    }
}
