using System.Numerics;
using System.Text;
using Orvane.Assets;
using Orvane.Battles;
using Orvane.ImageEffects;
using DrParameter = Orvane.ScenarioActions.DrParameter;

namespace Orvane.Tests;

/// <summary>Runs single actions in the guided battle, which is held at the guide's first message with one enemy on the field.</summary>
public sealed class TutorialTests : IDisposable
{
    private const int BattleCheckpoint = 3;
    private const int FirstMessage = 9;
    private const int Next = 1;
    private const int Failed = 2;

    private readonly TestGame _test = TestGame.Start(player: "new");

    public TutorialTests()
    {
        _test.WaitForTitle();
        GameData.Instance.Player.Scenarios[1] = BattleCheckpoint;
        _test.Tap("TapToStart");
        _test.RunUntil(() => ScenarioPlayer.Instance?.ActionId == FirstMessage, frames: 1200);
        _test.Run(0.5);
    }

    private static UnitManager Units => Battle.Instance.UnitManager;

    public void Dispose() => _test.Dispose();

    [Fact]
    public void A_restart_ends_the_play_and_undoes_its_switches()
    {
        var (_, judging) = Begin("JudgeDestroyEnemy", "'_instanceId': 1, '_useAceShot': true");
        Assert.True(PartyUnit.UseAceShot && BattleUnitDetail.IsLocked);

        AppController.RestartApplication(cacheClear: false);
        Assert.False(ScenarioPlayer.HasInstance || PartyUnit.UseAceShot || BattleUnitDetail.IsLocked);
        judging.Stop();
        _test.WaitForTitle();
        Assert.False(_test.Hand.Exists("HighlightArrow"));
    }

    [Fact]
    public void A_missing_record_stops_the_play_and_leads_to_the_title()
    {
        ScenarioPlayer.Play(Resume(at: 999));
        _test.Run(1);

        Assert.Contains("ID=999", Assert.Single(_test.Errors));
        _test.Errors.Clear();
        Assert.True(_test.Shows("タイトルへ") && _test.Game.Events.IsOn && !ScenarioPlayer.HasInstance);
    }

    [Fact]
    public void A_tap_wait_gives_up_when_its_screen_does_not_come()
    {
        Begin("WaitingTapGachaFromHome");
        _test.Run(5.5);
        Assert.True(ScenarioPlayer.HasInstance);
        _test.Run(1);
        Assert.True(_test.Shows("タイトルへ") && !ScenarioPlayer.HasInstance);
    }

    [Fact]
    public void A_snapshot_brings_back_money_and_a_defeated_enemy_but_not_a_lost_cat()
    {
        Land(slot: 0);
        Run("SettingMoney", "'_money': 12.6");
        var enemy = Units.FindEnemy(1)!;
        enemy.IncreaseLife(-5);
        var (life, position) = (enemy.Life, enemy.Object.LocalPosition);
        Run("Memorizer", "'_group': 'a'");

        Run("SettingMoney", "'_money': 400");
        Run("KillingParty", "'_slotId': 0");
        Run("KillingEnemy", "'_instanceId': 1");
        Battle.Instance.BattleTime.Resume(PauseCause.Tutorial);
        Run("WaitingDestroyEnemies");
        Run("WaitingDestroyUnits");
        Battle.Instance.BattleTime.Pause(PauseCause.Tutorial);
        Run("Memorizer", "'_group': 'a'");

        var restored = Assert.Single(Units.FindEnemies());
        Assert.Equal((-1, life, position), (restored.InstanceID, restored.Life, restored.Object.LocalPosition));
        Assert.Equal(13, Battle.Instance.Energy.Money);
        Assert.Empty(TutorialHelper.FindCats());
    }

    [Fact]
    public void Judges_and_waits_follow_the_cat()
    {
        Assert.Equal(Failed, Judge("JudgeFinishedStrike", "'_slotId': 0"));
        var (_, closing) = Begin("ClosingWithEnemy", "'_instanceId': 1, '_distance': 1.5");
        Land(slot: 0);
        Assert.Equal(Next, Judge("JudgeFinishedStrike", "'_slotId': 0"));
        Assert.False(closing.IsOver);

        Run("MovingParty", "'_x': 0, '_y': 3");
        _test.Step(3);
        Assert.True(closing.IsOver);
        Assert.Equal(Failed, Judge("JudgeDestroyEnemy", "'_instanceId': 1, 'timeout': 1"));
        Assert.Equal(Next, Judge("JudgeDestroyEnemy", "'_instanceId': 7"));
    }

    [Fact]
    public void A_ship_with_exactly_no_life_is_revived()
    {
        var ship = DefenseLineUnit.Instance!;
        var (_, attacked) = Begin("WaitingDefenceUnitAttacked");
        ship.IncreaseLife(-ship.Life);
        _test.RunUntil(() => Battle.Instance.IsGameOver);
        Assert.True(attacked.IsOver);

        Run("RetryWave");
        _test.Run(0.5);
        Assert.Equal((4000, true, true), (ship.Life, Battle.Instance.IsPlay, Battle.Instance.BattleTime.IsPause));
    }

    [Fact]
    public void A_speed_zone_is_created_once_and_released()
    {
        const string zone = "'id': 5, 'leftTop': [-1, 2], 'rightBottom': [3, 0], 'targetSpeed': [2, 4]";
        Run("NoTrespassing", zone);
        Run("NoTrespassing", zone);
        var area = Assert.Single(Units.Object.AllInChildren<NoTrespassing>()).Object.Get<BoxCollider>()!;
        Assert.Equal((new Vector2(4, 2), new Vector2(1, 1)), (area.Size, area.Offset));

        Run("NoTrespassingReleased");
        Assert.Empty(Units.Object.AllInChildren<NoTrespassing>());
    }

    [Fact]
    public void A_status_effect_is_attached_to_the_named_unit()
    {
        Land(slot: 0);
        Run("StatusEffectAttacher", "'_characterType': 'Party', '_unitId': 0, '_effects': [104], '_effectValue': 2");
        Assert.Contains(((IUnit)Units.FindParty(0)!).StatusEffects, effect => effect.useType == StatusEffect.UseType.Scenario);
    }

    [Fact]
    public void The_spotlight_glides_over_short_distances_and_reopens_over_long_ones()
    {
        var hole = Hole.Instance!;
        hole.Show2(new Vector3(1, 0, 0), 1, Hole.MotionType.None);
        Assert.Equal([0, 71], hole.Circles.Select(circle => circle.screenRadius));

        hole.Show2(new Vector3(1, 3, 0), 1, Hole.MotionType.Auto);
        Assert.Equal((568, 71), (hole.Circles[1].screenPosition.Y, hole.Circles[1].screenRadius));
        _test.Run(0.5);
        hole.Show2(new Vector3(1, -3, 0), 1, Hole.MotionType.Auto);
        Assert.Equal((355, 0), (hole.Circles[1].screenPosition.Y, hole.Circles[1].screenRadius));
    }

    [Fact]
    public void The_skill_highlight_opens_two_holes_and_its_removal_forgets_both()
    {
        Run("HighlightRemoval");
        Run("HighlightSkill", "'_slotId': 1");
        _test.Run(0.5);
        Assert.Equal([55, 55], Hole.Instance!.Circles.Select(circle => (int)circle.screenRadius));

        Run("HighlightRemoval");
        Assert.Empty(Hole.Instance.Circles);
        Assert.False(_test.Hand.Exists("HighlightArrow"));
    }

    [Fact]
    public void The_title_switcher_opens_a_restricted_title()
    {
        Run("TitleSceneSwitcher", "'sceneName': 'Title', '_restriction': 'TapToStartOnly'");
        var title = Assert.IsType<TitleController>(PrefabControllerActivator.SharedInstance.ControllerStack.Peek());
        Assert.Equal(TitleParameter.Restriction.TapToStartOnly, ((TitleParameter)title.parameter!).restriction);
    }

    [Fact]
    public void The_guide_settings_last_until_the_play_ends()
    {
        Run("DrParameter", "'_faceName': 'navi003'");
        Assert.Equal((false, "navi003"), (DrParameter.ShowDrRezo, DrParameter.FaceName));
        ScenarioPlayer.Stop();
        Assert.Equal((true, "navi000"), (DrParameter.ShowDrRezo, DrParameter.FaceName));
    }

    [Fact]
    public void The_back_wait_leaves_the_deck_screen_after_its_time_out()
    {
        ScenarioPlayer.Play(Resume(at: 128));
        _test.RunUntil(() => ScenarioPlayer.Instance!.ActionId == 129);
        _test.Run(1);
        Run("SceneSwitcher", "'sceneName': 'DeckSelect', 'isPopup': true");
        Assert.True(_test.Shows("おまかせ"));
        Run("WaitingTapDeckSelectBack", "'timeout': 1");
        _test.RunUntil(() => RootObject.GetInstance<DeckSelects.DeckSelect>() is null);
    }

    [Fact]
    public void A_message_window_advances_on_release_and_completes_once()
    {
        var completions = 0;
        PopupController.Create<MessageWindowPopupController>(
            new MessageWindowPopupParameter { messages = ["いちまいめ", "にまいめ"], onCompleted = () => completions++ });
        _test.Run(1);
        TapAnywhere();
        Assert.True(_test.Shows("にまいめ") && completions == 0);
        _test.Run(0.3);
        TapAnywhere();
        Assert.Equal(1, completions);
        TapAnywhere();
        Assert.Equal(1, completions);
    }

    [Fact]
    public void A_film_that_cannot_load_ends_at_once()
    {
        var (_, movie) = Begin("Mp4Movie");
        _test.Run(1);
        Assert.False(movie.IsOver);
        _test.Game.Scene.Find<OpeningMovies.FilmPlayer>()!.Load(null);
        _test.Step(3);
        Assert.True(movie.IsOver);
    }

    [Fact]
    public void A_child_can_read_the_captions_of_the_film()
    {
        var (_, movie) = Begin("Mp4Movie");
        _test.RunUntil(() => _test.Game.Scene.Find<OpeningMovies.FilmPlayer>() is { IsPlaying: true });
        var caption = _test.Game.Scene.Find<OpeningMovies.FilmPlayer>()!.Object.InChildren<Text>()!;
        var frames = new Dictionary<string, int>();
        for (; !movie.IsOver; _test.Step())
            frames[caption.Content] = frames.GetValueOrDefault(caption.Content) + 1;
        frames.Remove("");
        Assert.Equal(6, frames.Count);
        Assert.All(frames, shown => Assert.InRange(shown.Key.Length / (shown.Value / 60.0), 0, 4.1));
    }

    private static ScenarioForm Resume(int at)
    {
        GameData.Instance.Player.Scenarios[1] = at;
        return Asset.Load<ScenarioForm>(1)!;
    }

    private void TapAnywhere()
    {
        _test.Act(_test.Hand.Hold(new Vector2(320, 700), seconds: 0.1));
        _test.Step(3);
    }

    private void Land(int slot)
    {
        Run("PartySpawner", $"'_slotId': {slot}, '_position': [-3, -1]");
        Run("WaitingFinishedStrike");
    }

    private int Judge(string kind, string fields) =>
        Run(kind, $"{fields}, 'nextScenarioId': {Next}, 'failedActionId': {Failed}").NextScenarioId;

    private ScenarioActionForm Run(string kind, string fields = "")
    {
        var (action, routine) = Begin(kind, fields);
        _test.RunUntil(() => routine.IsOver);
        return action;
    }

    private (ScenarioActionForm Action, Routine Routine) Begin(string kind, string fields = "")
    {
        var json = Encoding.UTF8.GetBytes($"{{{fields.Replace('\'', '"')}}}");
        var action = (ScenarioActionForm)RecordReader.Create(_test.Game.Library.TypeRegistry, nameof(ScenarioActionForm), json, kind);
        ScenarioActionForm.ExecutedTime = _test.Game.Time.Game;
        return (action, _test.Game.Routines.Start(action.ExecuteRoutine()));
    }
}
