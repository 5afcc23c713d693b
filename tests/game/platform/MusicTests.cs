using System.Text;
using Orvane.Assets;

namespace Orvane.Tests;

public sealed class MusicTests : IDisposable
{
    private readonly TestGame _test = TestGame.Empty();

    [Fact]
    public void Playing_the_current_track_does_not_restart_it_and_another_track_replaces_it()
    {
        MusicManager.Play("gameover", loop: false);
        _test.Run(7);
        MusicManager.Play("gameover", loop: true);
        _test.Run(5);
        Assert.Equal(["gameover"], Playing());
        MusicManager.PlayOnLocal("title", loop: true);
        Assert.Equal(["Sounds/Music/title"], Playing());

        MusicManager.PlayWithExp("none.mp3", loop: true);
        Assert.Equal(["Sounds/Music/title"], Playing());
        Assert.Equal(["not found audio clip \"none.mp3\""], _test.Errors);
        _test.Errors.Clear();
    }

    [Fact]
    public void An_intro_leads_into_its_loop_at_any_time_scale()
    {
        _test.Game.Time.Scale = 0.1;
        MusicHelper.PlayBossBGM();
        _test.Run(2.65);
        Assert.DoesNotContain("boss_loop", Playing());
        _test.Run(0.1);
        Assert.Equal(["boss_loop"], Playing());
    }

    [Theory]
    [InlineData("stage_clear.mp3", true)]
    [InlineData("none.mp3", false)]
    public void Only_a_jingle_that_has_started_is_waited_for(string jingle, bool waits)
    {
        MusicManager.Play("boss_loop", loop: true);
        MusicManager.PlayWithExp(jingle, loop: false);
        Assert.Equal(waits, MusicManager.WaitForJingle().MoveNext());
        _test.Errors.Clear();
    }

    public static TheoryData<Action> Ends => new()
    {
        MusicManager.Stop,
        () => MusicManager.Play("stage_clear", loop: false),
        MusicManager.ClearIntroLoopCoroutine,
        () => MusicManager.FadeOut(0.3f, null),
    };

    [Theory]
    [MemberData(nameof(Ends))]
    public void Interrupting_an_intro_cancels_its_loop(Action end)
    {
        MusicHelper.PlayBossBGM();
        _test.Run(1);
        end();
        _test.Run(8);
        Assert.False(MusicManager.IsPlaying);
    }

    [Fact]
    public void A_fade_stops_the_music_and_restores_the_volume()
    {
        _test.Game.Preferences.Set(MusicManager.VolumeKey, 0.9f);
        var ended = 0;
        MusicManager.Play("main", loop: true);
        MusicManager.FadeOut(0.6f, () => ended++);
        _test.Run(1.4);
        Assert.Equal((0.06f, 0), (_test.Game.Sound.Volume, ended), (a, b) => MathF.Abs(a.Item1 - b.Item1) < 0.001f && a.Item2 == b.Item2);
        _test.Run(0.2);
        Assert.Equal((0.9f, 1, false), (_test.Game.Sound.Volume, ended, MusicManager.IsPlaying));

        // Playing a track cancels the fade.
        MusicManager.Play("main", loop: true);
        MusicManager.FadeOut(0.6f, () => ended++);
        _test.Run(1);
        MusicManager.Play("main", loop: true);
        Assert.Equal(0.9f, _test.Game.Sound.Volume);
        _test.Run(2);
        Assert.Equal((1, true), (ended, MusicManager.IsPlaying));
    }

    [Fact]
    public void With_music_turned_off_a_track_still_plays_at_volume_zero()
    {
        GameData.Instance.UserGameOption.bgmIsOn = false;
        GameData.Instance.Save();
        AccountData.Instance.Save();
        MusicManager.Play("gameover", loop: false);
        Assert.Equal((true, 0), (MusicManager.IsPlaying, MusicManager.Instance.Object.Get<AudioSource>()!.Volume));
    }

    [Fact]
    public void Each_quest_type_plays_its_battle_music()
    {
        var world = Asset.LoadAll<StageForm>().OfType<Stages.World>().First();
        var played = new List<string>();
        foreach (var type in (QuestType[])[QuestType.Normal, QuestType.Key, QuestType.Weekly,
            QuestType.WorldEvent, QuestType.Challenge, QuestType.Running, QuestType.Advent])
        {
            MusicManager.Stop();
            var record = Encoding.UTF8.GetBytes($$"""{ "id": 1, "_questType": "{{type}}" }""");
            var parameter = QuestParameterFactory.Create(type)!;
            parameter.quest = (QuestForm)RecordReader.Create(_test.Game.Library.TypeRegistry, nameof(QuestForm), record, nameof(QuestForm));
            parameter.world = world;
            MusicHelper.PlayBattleBGM(parameter);
            played.AddRange(Playing());
        }
        Assert.Equal(
            ["normal001", "battle_common", "battle_common", "event001", "challenge_new", "running", "challengeboss_intro"], played);
        MusicHelper.PlayBattleBGM(null);
        Assert.Equal(["battle_common"], Playing());
    }

    public void Dispose() => _test.Dispose();

    private string[] Playing() => [.. _test.Game.Sound.Playing.Select(clip => clip.Name)];
}
