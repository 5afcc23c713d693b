/*
 * Checks the easing curves in two ways: chosen points against reference values, and every member
 * of the enum for its ends and its continuity, so a newly added curve is covered by the second
 * test without a change.
 */
namespace Orvane.Tests;

public sealed class EaseTests
{
    /// <summary>
    /// Inputs beyond 1 are covered too: at 1.5 Linear stays at 1, while InQuad goes on to 1.5 * 1.5
    /// = 2.25.
    /// </summary>
    [Theory]
    [InlineData(Ease.Linear, 1.5f, 1f)]
    [InlineData(Ease.InQuad, 1.5f, 2.25f)]
    [InlineData(Ease.InOutCubic, 0.25f, 0.0625f)]
    [InlineData(Ease.OutQuart, 0.5f, 0.9375f)]
    [InlineData(Ease.InOutQuint, 0.75f, 0.984375f)]
    [InlineData(Ease.OutSine, 0.5f, 0.7071068f)]
    [InlineData(Ease.InExpo, 0f, 1 / 1024f)]
    [InlineData(Ease.OutExpo, 1f, 1023 / 1024f)]
    [InlineData(Ease.InOutCirc, 0.75f, 0.9330127f)]
    [InlineData(Ease.OutBounce, 0.5f, 0.765625f)]
    [InlineData(Ease.InOutBounce, 0.25f, 0.1171875f)]
    [InlineData(Ease.OutBack, 0.5f, 1.0876975f)]
    [InlineData(Ease.InOutBack, 0.25f, -0.0996818f)]
    [InlineData(Ease.InElastic, 0.75f, 0.0883883f)]
    [InlineData(Ease.OutElastic, 0.25f, 0.9116117f)]
    [InlineData(Ease.InOutElastic, 0.5f, 0.5f)]
    [InlineData(Ease.Spring, 1f, 1f)]
    public void Curves_match_reference_values(Ease ease, float t, float expected) => Assert.Equal(expected, ease.At(t), 5);

    [Fact]
    public void Every_curve_begins_at_0_ends_at_1_and_does_not_jump()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            // The tolerance is needed by the exponential curves, which miss their ends by 1/1024,
            // just under 0.001.
            Assert.InRange(ease.At(0), -0.001f, 0.001f);
            Assert.InRange(ease.At(1), 0.999f, 1.001f);
            for (var i = 0; i < 1000; i++)
                Assert.True(Math.Abs(ease.At((i + 1) / 1000f) - ease.At(i / 1000f)) < 0.05f, $"{ease} jumps at {i / 1000f}.");
        }
    }
}
