namespace Orvane.Battles;

/// <summary>Plays the bomb's full-screen animation. It pauses the battle clock.</summary>
public sealed class BombEffectManager : Component
{
    private const int VoiceCount = 3;

    private readonly GameObject _effectRoot = null!;

    /// <summary>Set on the master only, and cleared by the first hit.</summary>
    private Action? _onHitBeam;

    public bool IsPlaying { get; private set; }

    /// <summary>Does nothing while another bomb is playing.</summary>
    /// <param name="onHitBeam">Called once on the master, when the animation hits.</param>
    public void Play(Action onHitBeam)
    {
        if (IsPlaying)
            return;
        var battle = Battle.Instance;
        IsPlaying = true;
        battle.BattleTime.Pause(PauseCause.Bomb);
        Object.ActiveSelf = true;
        _onHitBeam = Netplay.Client.IsMaster ? onHitBeam : null;

        var effect = battle.Ship.Form!.bombEffect.Asset!.Instantiate(_effectRoot);
        var animation = effect.GetOrAdd<FlipbookAnimation>();
        animation.Initialize(frameInitial: -1, rateTime: 0);
        animation.Flipbook?.EventPassed = OnAnimationEvent;
        effect.Get<SoundFXAttacher>()?.Play();
        SoundCVHelper.Play($"beam{Game.Random.Next(VoiceCount) + 1}");
        animation.Play("beam", () => Finish(effect));
    }

    private void OnAnimationEvent(string text)
    {
        if (!text.Contains("beam_hit", StringComparison.Ordinal) || _onHitBeam is not { } hit)
            return;
        _onHitBeam = null;
        hit();
    }

    private void Finish(GameObject effect)
    {
        effect.Destroy();
        Object.ActiveSelf = false;
        IsPlaying = false;
        Battle.Instance.ResumeClockUnlessOver(PauseCause.Bomb);
    }
}
