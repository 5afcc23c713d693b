namespace Orvane.Tests;

public sealed class ToggleGroupTests
{
    [Theory]
    [InlineData(false, "A False, B True, group 1", 1)]
    [InlineData(true, "B True, group 1, B False, group -1", -1)]
    public void At_most_one_toggle_is_on_and_a_second_tap_clears_it_only_if_allowed(bool allowsNone, string expected, int selected)
    {
        using var content = TestContent.Of(("templates/page.xml", $"""
            <Template frame="kit/screen">
              <Use template="kit/radio_group" allowsNone="{allowsNone}">
                <Use template="kit/radio" name="A"/>
                <Use template="kit/radio" name="B"/>
              </Use>
            </Template>
            """));
        using var test = TestGame.Empty();
        test.Game.Library.Add(content);
        var group = test.Open("page").InChildren<ToggleGroup>()!;
        var events = new List<string>();
        group.Changed.Add(index => events.Add($"group {index}"));
        foreach (var toggle in group.Toggles)
            toggle.Changed.Set(isOn => events.Add($"{toggle.Object.Name} {isOn}"));
        test.Step();

        test.Tap("B", times: 2);
        Assert.Equal(selected, group.SelectedIndex);
        group.SelectWithoutNotify(0);
        Assert.Equal(["kit/radio_on", "kit/radio_off"], group.Toggles.Select(toggle => toggle.Indicator!.Sprite!.Name));
        Assert.Equal(expected, string.Join(", ", events));
    }
}
