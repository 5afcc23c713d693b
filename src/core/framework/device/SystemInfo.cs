using System.Runtime.InteropServices;
using System.Text;

namespace Orvane;

/// <summary>Information about the host machine. Only the installation id is unique to it.</summary>
public static class SystemInfo
{
    private const string InstallationFile = "installation";

    private static readonly Local<string> Installation = new(ReadOrCreateId);

    public static string DeviceModel { get; } = $"PC {RuntimeInformation.OSArchitecture}";
    public static string OperatingSystem { get; } = RuntimeInformation.OSDescription;
    public static string ProcessorType { get; } = $"{RuntimeInformation.ProcessArchitecture} x {Environment.ProcessorCount}";
    public static string GraphicsDeviceName => Game.Current.Device.GraphicsDeviceName;
    public static string GraphicsDeviceVendor => Game.Current.Device.GraphicsDeviceVendor;

    /// <summary>A random id generated at the first start and stored in the data folder.</summary>
    public static string DeviceUniqueIdentifier => Installation.Value;

    private static string ReadOrCreateId()
    {
        var data = Game.Current.Data;
        if (data.Read(InstallationFile) is { Length: > 0 } known)
            return Encoding.UTF8.GetString(known);
        var id = Guid.NewGuid().ToString();
        data.Write(InstallationFile, Encoding.UTF8.GetBytes(id));
        return id;
    }
}
