namespace Orvane;

/// <summary>How a device introduces itself to the server.</summary>
public static class Device
{
    /// <summary>Another one at every call.</summary>
    public static string GenerateDeviceId() => ConvertUtil.EncodeMD5(Guid.NewGuid().ToString());

    /// <summary>The server knows this client as a phone.</summary>
    public static DeviceType GetDeviceType() => DeviceType.Android;
}
