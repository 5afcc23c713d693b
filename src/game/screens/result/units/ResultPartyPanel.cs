/*
 * Animates the experience a unit has gained. Set must run first, as it stores the party and puts
 * the bar at its state before the battle. SetExperience then starts the coroutine and returns it,
 * so that the caller can wait for its end. The coroutine awaits one FillTo per gained level, calls
 * NextExperience after each, and finishes with the final values.
 */
namespace Orvane.ResultUnits;

/// <summary>One unit's row. Its bar fills once for every level gained, and then up to the unit's experience.</summary>
public sealed class ResultPartyPanel : Component
{
    private const double FillDelay = 0.1;
    private const double FillTime = 0.3;

    private readonly GameObject _flipbookRoot = null!;
    private readonly Text _nameText = null!;
    private readonly GameObject _levelUpIcon = null!;
    private readonly Text _previousLevelText = null!;
    private readonly GameObject _arrow = null!;
    private readonly Text _levelText = null!;
    private readonly Picture _bar = null!;
    private readonly Text _experienceForLevelingUpText = null!;

    private FlipbookAnimation? _animation;
    private Party _party = null!;

    /// <summary>Shows the unit as it was before the battle. Null hides the row.</summary>
    public void Set(Party? party)
    {
        Object.ActiveSelf = party is not null;
        if (party is null)
            return;
        _party = party;
        _animation = PartyHelper.CreateFlipbook(_flipbookRoot, party, animate: cat => cat.Play("idle", loop: true, times: 1));
        PartyHelper.SetDisplayName(_nameText, party);
        UIHelper.SetNumber(_previousLevelText, party.PreviousLevel);
        UIHelper.SetNumber(_levelText, party.Level);
        // A unit that was already at its cap gets its bar from the helper, as at the end of the
        // animation; below the cap the bar starts at the earlier rate.
        if (party.PreviousLevel == party.CurrentMaxLevel)
            PartyHelper.SetExperienceBar(_bar, party);
        else
            _bar.Fill = party.PreviousExperienceRate;
    }

    public Routine SetExperience() => Start(IncreaseExperience());

    private IEnumerator<Wait> IncreaseExperience()
    {
        _arrow.ActiveSelf = _party.PreviousLevel < _party.Level;
        // From level 3 to 5 the bar fills to 1 twice and then once to the new rate. With no level
        // gained the loop is skipped and only the last fill runs.
        for (var currentLevel = _party.PreviousLevel; currentLevel < _party.Level; currentLevel++)
        {
            yield return FillTo(1);
            NextExperience();
        }
        // At the maximum level there is nothing left to fill towards, so the helper sets the bar
        // and a dash replaces the amount.
        if (!_party.IsMaxLevel)
            yield return FillTo(_party.ExperienceRate);
        PartyHelper.SetExperienceBar(_bar, _party);
        _experienceForLevelingUpText.Content = _party.IsMaxLevel ? "-" : $"{_party.ExperienceForLevelingUp}";
    }

    /// <summary>Celebrates a new level and empties the bar for it.</summary>
    private void NextExperience()
    {
        SoundFXHelper.Play("PartyLevelUp");
        _animation?.Play("glad", loop: false, times: 1).Next("idle", loop: true);
        // The text already holds the final level from Set, so a unit going from 3 to 5 reads 5
        // after the first fill.
        _levelText.Object.ActiveSelf = _levelUpIcon.ActiveSelf = true;
        _bar.Fill = 0;
    }

    /// <summary>
    /// The start value is read when the tween is created, so NextExperience has to empty the bar
    /// before the next fill begins.
    /// </summary>
    private Tween FillTo(float rate) => Tween.Value(this, _bar.Fill, rate, FillTime, Ease.Linear, OnUpdateExperience, FillDelay);

    private void OnUpdateExperience(float rate) => _bar.Fill = rate;
}
