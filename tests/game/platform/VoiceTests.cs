using System.Runtime.CompilerServices;

namespace Orvane.Tests;

public sealed class VoiceTests : IDisposable
{
    private readonly TestGame _test = TestGame.Empty();

    [Fact]
    public void A_playing_clip_restarts_only_when_forced_and_never_overlaps_itself()
    {
        var source = SoundFXHelper.Play("Gacha05")!;
        _test.Run(2);
        Assert.Same(source, SoundFXHelper.Play("Gacha05", forced: false, loop: false, delay: 0));
        _test.Run(1);
        Assert.False(source.IsPlaying);

        SoundFXHelper.Play("Gacha05");
        _test.Run(2);
        SoundFXHelper.Play("Gacha05");
        _test.Run(1);
        Assert.Single(_test.Game.Sound.Playing);
        SoundFXHelper.Stop("Gacha05");
        Assert.Empty(_test.Game.Sound.Playing);
    }

    [Fact]
    public void A_delayed_sound_starts_after_its_delay()
    {
        var source = SoundCVManager.PlayOnLocal("rodividadu_35", forced: true, loop: false, delay: 2)!;
        _test.Run(1.9);
        Assert.False(source.IsPlaying);
        _test.Run(0.2);
        Assert.True(source.IsPlaying);
    }

    [Fact]
    public void Idle_sources_are_destroyed_only_when_the_cache_is_full()
    {
        for (var i = 1; i <= 11; i++)
            SoundCVHelper.Play($"basic{i}");
        _test.Run(5);
        Assert.Equal(11, Sources().Length);
        var looping = SoundCVHelper.Play("battleClear2", forced: true, loop: true, delay: 0);
        Assert.Equal([looping!], Sources());
        SoundCVManager.Stop();
        Assert.Equal([looping!], Sources());

        AudioSource[] Sources() => [.. SoundCVManager.Instance.Object.AllInChildren<AudioSource>()];
    }

    [Fact]
    public void A_name_without_a_record_plays_nothing()
    {
        var warnings = new List<string>();
        _test.Game.Log.Written += (_, message) => warnings.Add(message);
        Assert.Null(SoundFXHelper.Play("Silence"));
        Assert.Null(SoundCVHelper.Play("silence"));
        Assert.Equal("", SoundCVHelper.GetMotionName("silence"));
        Assert.Equal(["FXが登録されていないため再生されません。Silence", "CVが登録されていないため再生されません。silence"], warnings);
    }

    [Fact]
    public void Every_sound_record_is_played_by_the_code_or_a_template()
    {
        // The rest of these names is a number, an element or a unit.
        string[] composed = ["basic", "beam", "gacha", "Gacha", "cat_", "unit_"];
        var root = Path.Combine(FolderOfThisFile(), "..", "..", "..");
        var text = string.Concat(new[] { ("src/game", "*.cs"), ("content/templates", "*.xml") }
            .SelectMany(files => Directory.EnumerateFiles(Path.Combine(root, files.Item1), files.Item2, SearchOption.AllDirectories))
            .Select(File.ReadAllText));
        var names = Asset.LoadAll<FxForm>().Select(record => record.Name).Concat(Asset.LoadAll<CvForm>().Select(record => record.Name));
        Assert.DoesNotContain(names, name => !composed.Any(name.StartsWith) && !text.Contains($"\"{name}\"", StringComparison.Ordinal));

        static string FolderOfThisFile([CallerFilePath] string path = "") => Path.GetDirectoryName(path)!;
    }

    [Theory]
    [InlineData("kit/button")]
    [InlineData("kit/toggle")]
    public void Tapping_a_kit_widget_plays_the_tap_sound(string template)
    {
        new GameObject("camera").Add<Camera>().Height = Screen.Height;
        var widget = _test.Open(template);
        widget.Name = "Widget";
        _test.Step();
        Assert.Empty(_test.Game.Sound.Playing);
        _test.Tap("Widget");
        Assert.Equal(["effects/Tap"], _test.Game.Sound.Playing.Select(clip => clip.Name));
        Assert.NotEqual(false, widget.Get<Toggle>()?.IsOn);
    }

    [Fact]
    public void An_attached_effect_raises_OnFinished_once()
    {
        using var content = TestContent.Of(
            ("templates/Bang.xml", """<Template><Object><Component type="SoundFXAttacher" _fxName="hit_big"/></Object></Template>"""));
        _test.Game.Library.Add(content);
        var ended = 0;
        var sound = _test.Open("Bang").Get<SoundFXAttacher>()!;
        Assert.True(sound.IsPlaying);

        sound.OnFinished.Add(() => ended++);
        sound.Play();
        _test.Run(0.2);
        Assert.Equal((true, 0), (sound.IsPlaying, ended));
        _test.Run(2);
        Assert.Equal((false, 1), (sound.IsPlaying, ended));
    }

    public void Dispose() => _test.Dispose();
}
