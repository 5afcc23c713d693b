/*
 * Shows one enemy's figure, data and special actions in a popup, and makes the figure attack from
 * time to time. WillAppear fills the whole view from the EnemyParameter through SetCurrentEnemy,
 * which also creates the animation that Appear and StartAction use later, so it has to run first.
 * SetAbilities builds the buttons, and pressing or releasing one shows or hides the shared tips
 * box.
 */
using System.Numerics;

namespace Orvane.EnemyDetails;

/// <summary>The view of one enemy: its figure, which attacks now and then, its data, and a button for each special action.</summary>
public sealed class EnemyDetail : RootObject
{
    private const double AttackInterval = 3;
    private const int VisibleRowCount = 2;
    private const string NormalAttackName = "通常攻撃";

    private readonly GameObject _selectedEnemyRoot = null!;
    private readonly UnitTile _enemyIcon = null!;
    private readonly Text _displayNameText = null!;
    private readonly Text _levelText = null!;
    private readonly Text _tribalText = null!;
    private readonly Text _sizeText = null!;
    private readonly AbilityBtnLayouter _abilityBtnLayouter = null!;
    private readonly GameObject _noAbility = null!;
    private readonly GameObject _abilityTips = null!;
    private readonly Text _abilityText = null!;
    private readonly ScrollView _scrollRect = null!;

    private FlipbookAnimation? _animation;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var given = (EnemyParameter)parameter!;
        _levelText.Object.ActiveSelf = given.ShowLevel;
        SetCurrentEnemy(given.selectedEnemy!);
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        // A figure without an "attack" clip never enters the loop, so StartAction can count on
        // _animation being set.
        if (_animation?.Contains("attack") == true)
            StartAction();
    }

    private void SetCurrentEnemy(Enemy enemy)
    {
        _enemyIcon.Set(enemy);
        EnemyHelper.SetDisplayName(_displayNameText, enemy);
        EnemyHelper.SetLevel(_levelText, enemy);
        EnemyHelper.SetTribe(_tribalText, enemy);
        EnemyHelper.SetSize(_sizeText, enemy);
        SetAbilities(enemy);

        // Sizes from Large upwards are shrunk to 0.66 and smaller ones enlarged to 1.3, on all
        // three axes.
        _selectedEnemyRoot.LocalScale = new Vector3(enemy.SpecForm.sizeType >= SizeType.Large ? 0.66f : 1.3f);
        _animation = EnemyHelper.CreateFlipbook(_selectedEnemyRoot, enemy);
    }

    private void SetAbilities(Enemy enemy)
    {
        // The normal attack gets no button, so an enemy with only that attack and no abilities
        // shows _noAbility.
        var actions = Array.FindAll(enemy.CalculateValidActionPatterns(), action => action.DisplayName != NormalAttackName);
        _abilityBtnLayouter.AddContent(actions);
        _abilityBtnLayouter.AddContent(enemy.Abilities);
        _abilityBtnLayouter.CreateBtns(OnPressDownAbilityBtn, OnPressUpAbilityBtn);
        _noAbility.ActiveSelf = actions.Length + enemy.Abilities.Count == 0;
        // Read after CreateBtns, as the count depends on the buttons: 2 turns scrolling and its
        // bar off, 3 turns both on.
        _scrollRect.IsEnabled = _scrollRect.Bar!.Object.ActiveSelf = _abilityBtnLayouter.ColumnCount > VisibleRowCount;
    }

    /// <summary>
    /// Passes itself to Play as the callback, so each attack schedules the next one, with the idle
    /// loop in between.
    /// </summary>
    private void StartAction() => Call(() => _animation!.Play("attack", StartAction).Next("idle", loop: true), AttackInterval, Clock.Real);

    private void OnPressDownAbilityBtn(AbilityBtn button)
    {
        _abilityText.Content = $"{button.DisplayName}\n{button.Description}";
        _abilityTips.ActiveSelf = true;
    }

    private void OnPressUpAbilityBtn(AbilityBtn button) => _abilityTips.ActiveSelf = false;
}
