using Orvane.Battles;

namespace Orvane.Tests;

public sealed class BackGroundTests
{
    /// <param name="shown">The expected picture index for each wave.</param>
    [Theory]
    [InlineData(4, false, "012012")]
    [InlineData(1, false, "000")]
    [InlineData(4, true, "123")]
    [InlineData(4, true, "20123")]
    [InlineData(1, true, "00")]
    public void Only_the_boss_wave_shows_the_last_picture(int pictures, bool isBoss, string shown)
    {
        using var test = TestGame.Empty();
        var ground = test.Open("battle/ground").Get<BackGround>()!;
        var chapter = new PlainChapter(pictures, isBoss);
        ground.Initialize(chapter, shown.Length, startWave: 1, remainingWaveCount: shown.Length - 1);
        for (var wave = 0; wave < shown.Length; wave++)
        {
            if (wave == shown.Length - 1 && isBoss)
                ground.ShowFinal();
            else
                ground.ShowNext(wave);
            test.Run(0.5);
            Assert.Equal(wave > 0, ground.IsShowingNext);
            test.Run(0.6);
            Assert.False(ground.IsShowingNext);

            var inView = ground.Object.Children.Single(panel => Math.Abs(panel.Position.Y) < 0.01f);
            Assert.Same(chapter.BattleBgs[shown[wave] - '0'], inView.Get<WorldPicture>()!.Sprite);
        }
    }

    /// <summary>The opening shows the panel above the first wave too.</summary>
    [Fact]
    public void A_battle_that_begins_with_the_boss_wave_shows_its_picture_on_both_panels()
    {
        using var test = TestGame.Empty();
        var ground = test.Open("battle/ground").Get<BackGround>()!;
        var chapter = new PlainChapter(pictures: 4, isBoss: true);
        ground.Initialize(chapter, waveCount: 1, startWave: 1, remainingWaveCount: 0);
        Assert.Equal(2, ground.Object.Children.Count(panel => panel.Get<WorldPicture>()!.Sprite == chapter.BattleBgs[3]));
    }

    private sealed class PlainChapter(int pictures, bool isBoss) : ChapterForm
    {
        public override bool IsBoss => isBoss;
        public override Sprite?[] BattleBgs { get; } =
            [.. Enumerable.Range(0, pictures).Select(number => Game.Current.Library.Load<Sprite>($"digits/digits_white_{number}"))];
    }
}
