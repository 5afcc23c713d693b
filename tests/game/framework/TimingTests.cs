namespace Orvane.Tests;

public sealed class TimingTests
{
    [Fact]
    public void Easing_to_a_new_target_starts_from_the_current_value()
    {
        using var test = TestGame.Empty();
        test.Game.Time.Scale = 0;
        var value = new TimeEasingValue(TimeEasingValue.TimeType.RealTime) { EasingFunction = EasingUtil.linear };
        value.EaseTo(5, 1);
        Assert.Equal(5, value.Value);
        test.Run(1);
        Assert.True(value.Completed);
        value.EaseTo(9, 2);
        test.Run(1);
        Assert.Equal(7, value.Value, 3);
        value.EaseTo(0, 1);
        Assert.Equal(7, value.Value, 3);
        test.Run(1);
        Assert.Equal(0, value.Value);
    }

    [Fact]
    public void A_shorter_cool_down_does_not_end_a_longer_one()
    {
        using var test = TestGame.Empty();
        var timer = new FixedTimer();
        Assert.Equal((false, 0, 1), (timer.IsActive, timer.RemainingTimeRate, timer.PassedTimeRate));
        timer.Enable(2);
        test.Run(0.5);
        timer.Enable(1);
        Assert.Equal(1.5f, timer.Duration, 3);
        test.Run(0.75);
        Assert.Equal(0.5f, timer.RemainingTimeRate, 1);
        test.Run(0.8);
        Assert.False(timer.IsActive);
    }

    [Fact]
    public void A_chain_waits_for_each_step()
    {
        using var test = TestGame.Empty();
        var lines = new List<string>();
        Action? done = null;
        var owner = new GameObject("owner");
        ActionChainManager.Create(owner).Wait(1).Add(() => lines.Add("a")).Add(end => done = end).Add(end => end())
            .Add(() => lines.Add("b"))
            .Execute();
        test.Run(0.9);
        Assert.Empty(lines);
        test.Run(0.2);
        Assert.Equal(["a"], lines);
        done!();
        test.Step();
        Assert.Equal(["a", "b"], lines);
        Assert.Null(owner.Get<ActionChainManager>());
    }

    [Fact]
    public void A_caption_is_revealed_one_character_at_a_time()
    {
        using var test = TestGame.Empty();
        test.Game.Library.Add(TestContent.Of(("templates/Caption.xml", """
            <Template view="CaptionalLabel">
              <Label id="_label"><Component type="CallBackPerInterval"/></Label>
              <Set _timer="#_label"/>
            </Template>
            """)));
        var label = test.Open("Caption").Get<CaptionalLabel>()!;
        var lines = new List<string>();
        label.Initialize("ab🐈c", () => lines.Add("start"), lines.Add, () => lines.Add("end"), interval: 0.1f);
        label.StartText();
        test.Run(0.32);
        Assert.Equal(["", "start", "a", "ab", "ab🐈"], lines);
        Assert.True(label.IsCaptioning);
        label.showAll();
        test.Run(1);
        Assert.Equal(["ab🐈c", "end"], lines[5..]);
    }
}
