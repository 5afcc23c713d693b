using System.Text;
using Orvane.Assets;

namespace Orvane.Tests;

public sealed class SettingsTests
{
    [Theory]
    [InlineData(Config.AssetType.AssetBundle, "http://127.0.0.1:5100/", "Version.1.2.0(1234aa)   2016/07/01 12:00")]
    [InlineData(Config.AssetType.Resource, "http://localhost:3000", "Version.1.2.0(1234ar)   2016/07/01 12:00")]
    [InlineData((Config.AssetType)7, "http://192.168.1.20:5100/",
        "Version.1.2.0(1234a*)   2016/07/01 12:00\nServer : http://192.168.1.20:5100/\nAsset : ")]
    public void The_version_line_shows_the_build_and_a_remote_server(Config.AssetType type, string server, string expected)
    {
        using var test = TestGame.Empty();
        Asset.Config.type = type;
        Nets.Config.Connect(new Uri(server), "{}");
        var table = """{ "_version": "1.2.0", "_commitNumber": "1234", "_createTime": "2016/07/01 12:00" }""";
        var config = (ClientConfig)RecordReader.Create(
            test.Game.Library.TypeRegistry, nameof(DataAsset), Encoding.UTF8.GetBytes(table), nameof(ClientConfig));
        Assert.Equal(expected, config.DisplayInformation);
    }

    [Theory]
    [InlineData("Android OS 7.1.2 / API-25 (N2G48B)", "7.1.2", 25)]
    [InlineData("Ubuntu 24.04 LTS", "24.04", 0)]
    [InlineData("a system without numbers", null, 0)]
    public void Version_and_API_level_are_parsed_from_the_system_description(string system, string? version, int level) =>
        Assert.Equal((version, level), (SystemUtil.VersionOf(system), SystemUtil.LevelOf(system)));

    [Fact]
    public void The_device_vibrates_at_most_once_per_frame()
    {
        using var test = TestGame.Empty();
        var device = new RecordingDevice();
        test.Game.Device = device;
        HandheldUtil.vibrate(20);
        HandheldUtil.vibrate(50);
        test.Step();
        HandheldUtil.vibrate(30);
        Assert.Equal([20, 30], device.Vibrations);
    }

    private sealed class RecordingDevice : IDevice
    {
        public List<long> Vibrations { get; } = [];

        public void Vibrate(long milliseconds) => Vibrations.Add(milliseconds);
    }
}
