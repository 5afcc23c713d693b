namespace Orvane.PartyEvolves;

/// <summary>The view of the evolution effect. It works on a copy of the unit, whose picture changes at the effect's event.</summary>
public sealed class PartyEvolveEffect : RootObject
{
    public const string EffectAssetName = "eff_unitEvolution.prefab";
    private const string ActionName = "UnitEvolution";

    private readonly GameObject _result = null!;
    private readonly PartyNameplate _nameplate = null!;
    private readonly GameObject _selectedPartyRoot = null!;
    private readonly GameObject _evolveEffectRoot = null!;
    private readonly GameObject _oKButton = null!;

    private Party _selectedCharacter = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _selectedCharacter = ((PartyParameter)parameter!).selectedCharacter!;
        var effect = Asset.Load<Template>(EffectAssetName)!.Instantiate(_evolveEffectRoot).Get<SpritePlayer>()!;
        for (var i = 0; i < PartyEvolve.MaxEvolutiveItemCount; i++)
            effect.Part($"iconPos{i + 1:D2}")!.Sprite = _selectedCharacter.SpecForm.EvolutiveItems.ElementAtOrDefault(i)?.icon.Asset;
        effect.EventPassed = Callback;
        effect.Ended = ShowResult;
        effect.Play(0, times: 1);
        PartyHelper.CreateFlipbook(_selectedPartyRoot, _selectedCharacter);
        _nameplate.Set(_selectedCharacter);
        SoundFXHelper.Play("magic");
        base.WillAppear(parameter, completion);
    }

    /// <summary>Closes the evolution popup too, so that the picker reloads.</summary>
    public void OnPressOKButton()
    {
        var evolution = GetInstance<PartyEvolve>();
        ClosePopup(notifyParent: false);
        evolution?.ClosePopup(notifyParent: true);
    }

    private void Callback(string text)
    {
        if (text.Contains(ActionName, StringComparison.Ordinal))
            EvoluteCharactor();
    }

    private void EvoluteCharactor()
    {
        _selectedCharacter.Evolve();
        PartyHelper.CreateFlipbook(_selectedPartyRoot, _selectedCharacter, animate: cat => cat.Play("idle", loop: true, times: 1));
        _nameplate.Set(_selectedCharacter);
        SoundFXHelper.Play("RankUp");
    }

    private void ShowResult() => _result.ActiveSelf = _oKButton.ActiveSelf = true;

    /// <summary>The effect keeps playing.</summary>
    private void OnPressScreen() => ShowResult();
}
