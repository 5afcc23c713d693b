using System.Globalization;

namespace Orvane.Gallery;

/// <summary>A list of 300 unit tiles.</summary>
public sealed class UnitTiles : Exhibit
{
    /// <summary>The cats' idle motion never stops.</summary>
    public override bool BecomesIdle => false;

    public override void Build(GameObject sheet)
    {
        var list = Instantiate("gallery/tiles", sheet).FindDescendant("Content")!;
        for (var i = 0; i < 300; i++)
        {
            var tile = Instantiate($"gallery/tile{i % 5 + 1}", list);
            tile.FindDescendant("Level")!.Get<Text>()!.Content = string.Create(CultureInfo.InvariantCulture, $"Lv{i + 1}");
        }
    }

    public override IEnumerable<IEnumerable<string?>> Script(InputDriver hand) =>
    [
        WaitAndCapture(0.3, ""),
        Act(hand.Drag(new(320, 400), new(320, 900), 0.1)),
        WaitAndCapture(0.2, "scrolling"),
    ];
}
