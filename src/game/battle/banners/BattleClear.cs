using System.Numerics;

namespace Orvane.Battles;

/// <summary>The victory sequence: slow motion, a chest dropped by the last enemy, then the stage-clear banner.</summary>
public sealed class BattleClear : Component
{
    private const string PrefabAssetName = "coin.prefab";
    private const float SlowTime = 0.2f;
    private const double SlowDuration = 1.2;

    /// <summary>Minimum seconds for which the banner is shown.</summary>
    private const double CelebrationTime = 2.5;

    /// <summary>Keeps the chest fully on screen when the last enemy was at the edge of the field.</summary>
    private static readonly Vector2 MaxChestOffset = new(210, 290);

    private readonly Animator _clearAnimator = null!;
    private readonly FlipbookAnimation _treasureBoxEffectRoot = null!;

    private SpritePlayer? _flipbookPartsRoot;

    /// <param name="treasurePosition">Where the last enemy was defeated, in canvas coordinates.</param>
    public void TryShow(Vector2 treasurePosition)
    {
        Object.ActiveSelf = true;
        var box = Asset.Load<Template>(PrefabAssetName)!.Instantiate(_treasureBoxEffectRoot.Object);
        box.LocalPosition = new Vector3(Vector2.Clamp(treasurePosition, -MaxChestOffset, MaxChestOffset), 0);
        _treasureBoxEffectRoot.Initialize(-1, 0);
        _flipbookPartsRoot = box.Get<SpritePlayer>()!;
        _flipbookPartsRoot.Ended = Celebrate;
        box.ActiveSelf = false;
        Start(ShowBox());
    }

    /// <summary>Skips the rest of the jingle by fading it out; the battle is left when the music ends.</summary>
    public void OnPressStopScreen()
    {
        Game.Log.Info("BattleClear screen was stopped.");
        MusicManager.FadeOut(0.6f, null);
    }

    private IEnumerator<Wait> ShowBox()
    {
        var timeScale = Battle.Instance.TimeScaleManager;
        timeScale.initialTime = SlowTime;
        yield return Wait.Seconds(SlowDuration, Clock.Real);
        timeScale.initialTime = 1;
        _flipbookPartsRoot!.Object.ActiveSelf = true;
        _flipbookPartsRoot.Play(motion: 0, times: 1);
    }

    private void Celebrate()
    {
        var battle = Battle.Instance;
        var form = battle.Chapter.Form!;
        MusicHelper.PlayClearBGM(battle.Chapter);
        var isBest = form.CalculateStarCount(battle.BattleTime.ElapsedTime) >= Consts.StarCount;
        SoundCVHelper.Play(isBest ? "battleClear2" : "battleClear1");
        battle.UnitPlayGladMotion = true;
        _clearAnimator.Object.ActiveSelf = true;
        _clearAnimator.Play("StageClear");
        battle.SetActiveUnitSpawnerGameObject(false);
        Call(() => form.OnFinishedBattleClear(this), CelebrationTime, Clock.Real);
    }
}
