/*
 * Fills one set of labels and icons from a cat's data and shows or hides them as a whole.
 * DuverePanel calls SetValues and then EnableShowing(true) on a long press, and
 * EnableShowing(false) when the pointer is released. The values are copied once per call, so a
 * view that is already open does not follow later changes. IsLocked is only stored here;
 * DuverePanel reads it before opening, and setting it does not close an open view.
 */
using System.Globalization;

namespace Orvane.Battles;

/// <summary>A cat's stats, skill and magic, shown while its slot is held down.</summary>
public sealed class BattleUnitDetail : Component
{
    private const string EmptyText = "ー";

    /// <summary>
    /// The flag sits in a mutable holder, so the setter changes it through Value without replacing
    /// the holder.
    /// </summary>
    private static readonly Local<Lock> Locked = new(() => new Lock());

    private readonly Picture _partyIcon = null!;
    private readonly Picture _shotIcon = null!;
    private readonly Text _partyName = null!;
    private readonly Text _partyCost = null!;
    private readonly Text _hp = null!;
    private readonly Text _partyLevel = null!;
    private readonly Text _skillName = null!;
    private readonly GameObject _skillCountLabel = null!;
    private readonly Text _skillCount = null!;
    private readonly Text _skillDetail = null!;
    private readonly Text _magicName = null!;
    private readonly GameObject _magicCountLabel = null!;
    private readonly Text _magicCount = null!;
    private readonly Text _magicDetail = null!;

    /// <summary>Set by the tutorial to keep the detail view closed.</summary>
    public static bool IsLocked
    {
        get => Locked.Value.IsOn;
        set => Locked.Value.IsOn = value;
    }

    public void SetValues(Party party)
    {
        var form = party.SpecForm;
        PartyHelper.SetIcon(_partyIcon, party);
        PartyHelper.SetStrikeType(_shotIcon, party);
        PartyHelper.SetDisplayName(_partyName, party);
        PartyHelper.SetCost(_partyCost, party);
        PartyHelper.SetLife(_hp, party);
        PartyHelper.SetLevel(_partyLevel, party);

        _skillName.Content = form.Skill?.DisplayName ?? EmptyText;
        // Written even when the form has no skill; HasSkill then switches off the count label
        // below.
        _skillCount.Content = $"{Number(party.SkillChargeTurnCount)}回";
        _skillDetail.Content = form.Skill?.Description ?? "";
        _skillCountLabel.ActiveSelf = form.HasSkill;

        // At magic level 3 this shows the name followed by "(Lv.3)"; without magic it shows only
        // the dash.
        _magicName.Content = form.Magic is { } magic ? $"{magic.displayName} (Lv.{Number(party.MagicLevel)})" : EmptyText;
        _magicCount.Content = $"{Number(party.Status.magicCount)}回";
        _magicDetail.Content = form.Magic?.Description ?? "";
        _magicCountLabel.ActiveSelf = form.Magic is not null;
    }

    public void EnableShowing(bool value) => Object.ActiveSelf = value;

    private static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

    private sealed class Lock
    {
        public bool IsOn { get; set; }
    }
}
