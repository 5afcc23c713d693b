namespace Orvane.Tests;

public sealed class TextFieldTests : IDisposable
{
    private readonly TestGame _test = TestGame.Empty();
    private readonly TextField _field;
    private readonly List<string> _events = [];

    public TextFieldTests()
    {
        var canvas = _test.Open("kit/screen").FindDescendant("Canvas")!;
        _field = _test.Game.Library.Load<Template>("kit/text_field").Instantiate(canvas).Get<TextField>()!;
        _field.Object.Name = "Field";
        _field.EditEnded.Add(text => _events.Add($"ended {text}"));
        _field.Submitted.Add(text => _events.Add($"submitted {text}"));
        _test.Tap("Field");
    }

    private Input Input => _test.Game.Input;

    [Theory]
    [InlineData(0, false, "ね\nこ\t!", "ねこ!")]
    [InlineData(3, false, "ねこねこ", "ねこね")]
    [InlineData(3, false, "ねこ𠮷", "ねこ")]
    [InlineData(4, true, "1a２-3 45", "1234")]
    public void Typing_and_pasting_obey_the_limits(int maxLength, bool isDigitsOnly, string text, string expected)
    {
        (_field.MaxLength, _field.IsDigitsOnly) = (maxLength, isDigitsOnly);
        _test.Act(_test.Hand.Type(text));
        Assert.Equal(expected, _field.Content);

        _field.Content = "";
        _test.Device.Clipboard.Text = text;
        Press(Input.PasteKey);
        Assert.Equal(expected, _field.Content);
    }

    [Fact]
    public void Codes_typed_in_full_width_become_ASCII()
    {
        _field.IsHalfWidth = true;
        _test.Act(_test.Hand.Type("Ａｂ９ねこ"));
        Assert.Equal("Ab9ねこ", _field.Content);
    }

    [Fact]
    public void A_joined_emoji_that_arrives_in_parts_is_typed_whole()
    {
        var typed = new List<string>();
        _field.Changed.Add(typed.Add);
        foreach (var part in new[] { "黒", "🐈", "\u200D", "⬛", "猫" })
        {
            Input.KeyDown("");
            Input.Type(part);
        }
        _test.Step();
        Assert.Equal(["黒", "黒🐈\u200D⬛", "黒🐈\u200D⬛猫"], typed);
    }

    [Fact]
    public void Editing_keys_work_at_the_caret_on_whole_characters()
    {
        Input.Type("a𠮷bc");
        Press("Left", "Left", "Backspace", "Delete");
        Input.Type("X");
        Press("Home", "Backspace", "Right");
        Input.Type("Y");
        Press("End", "Delete", "Return");
        Assert.Equal(["ended aYXc", "submitted aYXc"], _events);
    }

    [Fact]
    public void Keys_during_a_composition_reach_neither_the_field_nor_the_back_key()
    {
        Input.Type("黒");
        Input.Compose("ねこ");
        Press("Backspace", "Escape");
        Assert.False(Input.BackWentDown);
        Assert.Equal(("黒", "黒ねこ"), (_field.Content, _field.Label.Content));

        Input.KeyDown("Return");
        Input.Type("猫");
        Input.Compose("");
        _test.Step();
        Assert.Equal(("黒猫", true), (_field.Label.Content, _field.IsFocused));
        Assert.Empty(_events);

        Press("Escape");
        Assert.False(Input.BackWentDown);
        Assert.Equal(["ended "], _events);
        Press("Escape");
        Assert.True(Input.BackWentDown);
    }

    [Fact]
    public void A_touch_elsewhere_commits_the_composition_and_ends_the_edit()
    {
        Input.Compose("ねこ");
        Input.Down(0, new(10, 10));
        Input.Type("late");
        _test.Step();
        Assert.Equal(["ended ねこ"], _events);
        Assert.Equal("ねこ", _field.Content);
    }

    [Fact]
    public void Another_window_that_takes_the_keyboard_commits_the_composition_and_the_edit_goes_on()
    {
        Input.Compose("ねこ");
        Input.LoseFocus();
        Input.Compose("");
        _test.Step();
        Assert.Equal(("ねこ", true), (_field.Content, _field.IsFocused));
        Assert.Empty(_events);
    }

    [Fact]
    public void Destroying_the_focused_field_releases_the_keyboard()
    {
        _field.Object.Destroy();
        Press("Escape");
        Assert.True(Input.BackWentDown);
    }

    [Fact]
    public void A_masked_field_never_shows_its_content()
    {
        _field.IsMasked = true;
        Input.Type("abc");
        Input.Compose("d");
        _test.Step();
        Assert.Equal("●●●●", _field.Label.Content);
    }

    [Fact]
    public void Long_text_scrolls_with_the_caret_and_a_tap_moves_the_caret()
    {
        _field.Content = "始" + new string('あ', 30) + "終";
        Assert.Equal(new string('あ', 13) + "終", _field.Label.Content);
        Press("Home");
        Assert.StartsWith("始", _field.Label.Content, StringComparison.Ordinal);

        // The middle of the field is seven characters from the left edge.
        _test.Tap("Field");
        _test.Act(_test.Hand.Type("中"));
        Assert.Equal(7, _field.Content.IndexOf('中', StringComparison.Ordinal));
    }

    public void Dispose() => _test.Dispose();

    private void Press(params string[] keys)
    {
        foreach (var key in keys)
            _test.Act(_test.Hand.PressKey(key));
    }
}
