using SkiaSharp;

namespace Orvane.Tests;

public sealed class DeckSelectionTests
{
    [Fact]
    public void The_buttons_keep_their_look_while_the_battle_starts()
    {
        using var test = StartAt.Home("middle");
        Frameworks.Controller.Create<QuestDeckSelectController>();
        test.RunUntil(() => test.Hand.Exists("StartBtn"));
        test.Hand.Find("StageInfoBtn").Get<Button>()!.IsInteractable = false;
        test.Run(1);
        string[] names = ["BackBtn", "StageInfoBtn", "NextDeckBtn", "BondBtn", "HelpBtn", "ShipChangeBtn", "StartBtn"];
        var before = Look();

        test.Tap("StartBtn");
        // Until the spark of the tap is gone.
        test.Run(0.6);
        Assert.DoesNotContain(names, name => test.Hand.Find(name).Get<Button>()!.IsInteractable);
        Assert.Equal(before, Look());

        string[] Look()
        {
            using var picture = SKBitmap.Decode(test.Game.Drawing.CapturePng());
            return Array.ConvertAll(names, name =>
            {
                test.Game.Drawing.TryGetScreenPosition(test.Hand.Find(name), out var point);
                return $"{name} {picture.GetPixel((int)point.X, picture.Height - (int)point.Y)}";
            });
        }
    }
}
