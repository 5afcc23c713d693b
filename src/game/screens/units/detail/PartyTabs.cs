namespace Orvane.PartyDetails;

/// <summary>The component of units/tabs: a cat's skill, abilities, magic, level bonuses and bond bonuses, one tab each.</summary>
public sealed class PartyTabs : Component
{
    private const int MinBondRows = 4;

    private readonly ActiveGameObjectSwitch _pages = null!;
    private readonly Text _skillDisplayNameText = null!;
    private readonly Text _skillDescriptionText = null!;
    private readonly Text _skillChargeTurnCountText = null!;
    private readonly AbilityBtnLayouter _abilityBtnLayouter = null!;
    private readonly GameObject _abilityTips = null!;
    private readonly Text _abilityText = null!;
    private readonly Text _abilityHint = null!;
    private readonly Text _magicDisplayNameText = null!;
    private readonly Text _magicDescriptionText = null!;
    private readonly Text _magicCountText = null!;
    private readonly GameObject _noSkillNotice = null!;
    private readonly GameObject _noMagicNotice = null!;
    private readonly GameObject _levelBonusRoot = null!;
    private readonly GameObject _noLevelBonusNotice = null!;
    private readonly GameObject _bondBonusRoot = null!;
    private readonly Template _levelBonusRow = null!;
    private readonly Template _bondBonusRow = null!;

    /// <summary>Shows a unit with the bonuses of its level. Call one of the two overloads, once.</summary>
    public void SetTabsArea(Party party)
    {
        var spec = party.SpecForm;
        SetSpec(spec, party.SkillChargeTurnCount);
        SetMagic(spec.Magic?.GetDisplayName(party.MagicLevel), spec.Magic, party.Status.magicCount);
        SetLevelBonuses(spec, (row, bonus, background) => row.SetLevelBonus(bonus, party.Level, party.CurrentMaxLevel, background));
    }

    /// <summary>Shows a spec's base values, with every level bonus as obtained.</summary>
    public void SetTabsArea(PartySpecForm spec)
    {
        SetSpec(spec, spec.SkillChargeTurnCount);
        SetMagic(spec.Magic?.displayName, spec.Magic, spec.magicCount);
        SetLevelBonuses(spec, (row, bonus, background) => row.SetMaxLevelBonus(bonus, background));
    }

    /// <summary>The background of a list's rows, which alternates.</summary>
    private static Color RowColor(int index) => index % 2 == 0 ? Color.White : new Color(1, 0.95f, 0.88f);

    private void SetSpec(PartySpecForm spec, int skillChargeTurnCount)
    {
        _skillDisplayNameText.Content = spec.Skill?.displayName ?? "";
        _skillDescriptionText.Content = spec.Skill?.Description ?? "";
        _skillChargeTurnCountText.Content = spec.HasSkill ? $"必要ショット：{skillChargeTurnCount}回" : "";
        _noSkillNotice.ActiveSelf = !spec.HasSkill;

        _abilityBtnLayouter.AddContent(spec.Abilities);
        _abilityBtnLayouter.CreateBtns(OnPressDownAbilityBtn, OnPressUpAbilityBtn);
        _abilityHint.Content = spec.Abilities.Count > 0 ? "押している間、説明が出ます。" : "能力はありません。";

        var bonds = spec.BondBonuses;
        ListHelper.Fill(
            _bondBonusRoot, _bondBonusRow, Enumerable.Range(0, Math.Max(MinBondRows, bonds.Length)),
            (PartyBondBonus row, int index) => row.Set(bonds.ElementAtOrDefault(index), RowColor(index)));
    }

    private void SetMagic(string? name, MagicForm? magic, int count)
    {
        _magicDisplayNameText.Content = name ?? "";
        _magicDescriptionText.Content = magic?.Description ?? "";
        _magicCountText.Content = magic is null ? "" : $"使用可能回数：{count}回";
        _noMagicNotice.ActiveSelf = magic is null;
    }

    private void SetLevelBonuses(PartySpecForm spec, Action<PartyLevelBonus, PartyLevelBonusForm.Bonus, Color> bind) =>
        ListHelper.Fill(
            _levelBonusRoot, _levelBonusRow, (spec.LevelBonus?.Bonuses ?? []).Index(),
            (PartyLevelBonus row, (int Index, PartyLevelBonusForm.Bonus Item) bonus) => bind(row, bonus.Item, RowColor(bonus.Index)),
            _noLevelBonusNotice);

    private void OnChangeTab(int index) => _pages.SetActiveObject(index);

    private void OnPressDownAbilityBtn(AbilityBtn ability)
    {
        _abilityText.Content = $"{ability.DisplayName}\n{ability.Description}";
        _abilityTips.ActiveSelf = true;
    }

    private void OnPressUpAbilityBtn(AbilityBtn ability) => _abilityTips.ActiveSelf = false;
}
