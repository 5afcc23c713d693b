/*
 * Copies the battle rules from GameData into the controls on appearing and writes them back when
 * the back button is pressed; until then edits live only in the controls. Sizes are stored as
 * rates but edited as whole percentages, which FormatRate and ParseRate convert. After saving,
 * IsPrototype decides between the developer title and the home screen.
 */
using System.Globalization;

namespace Orvane.Prototype.Configs;

/// <summary>Developer screen for the battle rules. The back button saves them.</summary>
public sealed class Config : RootObject
{
    private const float Percent = 100;

    private readonly TextField _unitSize = null!;
    private readonly TextField _enemySize = null!;
    private readonly Toggle _canUseSkillByDuverePanel = null!;
    private readonly Toggle _enableCoolTime = null!;
    private readonly Toggle _enableSpawnLimited = null!;
    private readonly Toggle _isUseUserDeck = null!;

    private static GameData Data => GameData.Instance;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _unitSize.Content = FormatRate(Data.UnitSizeRate);
        _enemySize.Content = FormatRate(Data.EnemySizeRate);
        // Set without notifying, so that loading the values does not count as a change by the
        // user.
        _canUseSkillByDuverePanel.SetWithoutNotify(Data.CanUseSkillByDuverePanel);
        _enableCoolTime.SetWithoutNotify(Data.EnableCoolTime);
        _enableSpawnLimited.SetWithoutNotify(Data.EnableSpawnLimited);
        _isUseUserDeck.SetWithoutNotify(Data.IsUseUserDeck);
        base.WillAppear(parameter, completion);
    }

    /// <summary>
    /// Rounds to a whole percentage: 1.25 shows as 125, while 0.333 shows as 33 and is saved as
    /// 0.33.
    /// </summary>
    private static string FormatRate(float rate) => (rate * Percent).ToString("0", CultureInfo.InvariantCulture);

    /// <summary>
    /// Takes whole numbers only: "80" gives 0.8, while empty text, "12.5" or an overflowing number
    /// gives null.
    /// </summary>
    private static float? ParseRate(TextField field) =>
        int.TryParse(field.Content, CultureInfo.InvariantCulture, out var percent) ? percent / Percent : null;

    private void OnClickBackButton()
    {
        // Null from ParseRate keeps the stored rate, so unreadable input changes nothing.
        Data.UnitSizeRate = ParseRate(_unitSize) ?? Data.UnitSizeRate;
        Data.EnemySizeRate = ParseRate(_enemySize) ?? Data.EnemySizeRate;
        Data.CanUseSkillByDuverePanel = _canUseSkillByDuverePanel.IsOn;
        Data.EnableCoolTime = _enableCoolTime.IsOn;
        Data.EnableSpawnLimited = _enableSpawnLimited.IsOn;
        Data.IsUseUserDeck = _isUseUserDeck.IsOn;
        Data.Save();
        if (Data.IsPrototype)
            PrefabControllerActivator.SharedInstance.Replace<TitleController>(null, null);
        else
            Frameworks.Controller.Create<HomeController>();
    }
}
