using System.Numerics;
using Orvane.Utils;

namespace Orvane.Tests;

public sealed class ToolTests
{
    [Fact]
    public void Score_shares_add_up_exactly_without_overflow()
    {
        const int score = 2_000_000_000;
        Assert.Equal(
            Utils.Math.DevideScore(score, 999, 999, 100),
            Utils.Math.DevideScore(score, 999, 999, 500) + Utils.Math.DevideScore(score, 999, 500, 100));
        Assert.Equal(30, Utils.Math.DevideScore(100, 10, 7, 4));
    }

    [Theory]
    [InlineData("", "a", "a")]
    [InlineData("a/", "b", "a/b")]
    [InlineData("a", "", "a")]
    [InlineData("a", "/x", "/x")]
    public void Paths_are_joined_with_one_slash(string first, string second, string whole) =>
        Assert.Equal(whole, new PathCombine(first).Append(second).ToString());

    [Theory]
    [InlineData(0u, 0, -1, -1)]
    [InlineData(1u, 1, 0, 0)]
    [InlineData(0xC0000000u, 2, 31, 30)]
    public void Bits_are_counted(uint bits, int count, int highest, int lowest) =>
        Assert.Equal((count, highest, lowest), (BitUtil.Count32bit(bits), BitUtil.MSB32bit(bits), BitUtil.LSB32bit(bits)));

    [Fact]
    public void FindNearestObject_skips_destroyed_objects_and_prefers_the_first_on_a_tie()
    {
        using var test = TestGame.Empty();
        GameObject[] objects = [At(5, 0), At(1, 0), At(0, 1), At(0.5f, 0)];
        objects[3].Destroy();
        Assert.Same(objects[1], GameObjectUtil.FindNearestObject(objects, Vector3.Zero));

        var marks = objects[..3].Select(target => target.Add<GUILayouter>()).ToArray();
        Assert.Same(marks[2], GameObjectUtil.FindNearestObject(marks, new Ray(Vector3.Zero, Vector3.UnitY), maxAngle: 10));
        Assert.Same(marks[0], GameObjectUtil.FindNearestObject(marks, Vector3.Zero, center: new(5, 0, 0), extents: Vector3.One));

        static GameObject At(float x, float y) => new("thing") { LocalPosition = new(x, y, 0) };
    }

    [Fact]
    public void Decoded_values_are_converted_to_the_requested_type()
    {
        using var test = TestGame.Empty();
        var reply = new Dictionary<string, object?>
        {
            ["level"] = 7L,
            ["type"] = 3L,
            ["at"] = "2026-04-01 09:00",
            ["ids"] = new object[] { 1L, 2L },
            ["none"] = null,
        };
        Assert.Equal(
            (7, "7", ButtonType.RiskIcon, 0, new DateTime(2026, 4, 1, 9, 0, 0)),
            (reply.Value<int>("level"), reply.Value<string>("level"), reply.Value<ButtonType>("type"),
                reply.Value<int>("none"), reply.Value<DateTime>("at")));
        Assert.Equal([1, 2], reply.List<int>("ids"));
        Assert.Empty(reply.List<int>("missing"));
        Assert.Throws<OverflowException>(() => CollectionUtil.Cast<int>(1L << 40));
    }

    [Fact]
    public void The_frame_rate_drops_when_the_last_owner_releases_it()
    {
        using var test = TestGame.Empty();
        var performance = new GameObject("performance").Add<Performance>();
        var (battle, download) = (new object(), new object());
        performance.WasteEnergy(battle);
        performance.WasteEnergy(download);
        performance.RestituteEnergy(battle);
        Assert.Equal((60, true), (test.Game.FrameRate.Target, test.Game.FrameRate.IsSynchronized));
        Assert.False(test.Game.FrameRate.IsSaving);
        performance.SetEnergyMode(eco: true);
        performance.RestituteEnergy(download);
        Assert.True(test.Game.FrameRate.IsSaving);
        Assert.Equal((20, false), (test.Game.FrameRate.Target, test.Game.FrameRate.IsSynchronized));
    }
}
