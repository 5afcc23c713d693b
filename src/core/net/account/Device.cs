namespace Orvane;

/// <summary>The device details that are sent to the server.</summary>
public static class Device
{
    /// <summary>Returns a new random id on every call.</summary>
    public static string GenerateDeviceId() => ConvertUtil.EncodeMD5(Guid.NewGuid().ToString());

    /// <summary>The client always identifies itself as a phone.</summary>
    public static DeviceType GetDeviceType() => DeviceType.Android;
}
