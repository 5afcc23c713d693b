namespace Orvane.Packing;

/// <summary>Reads the signing credentials for phone builds from a file on the build machine. They are never logged.</summary>
public static class BuildUtil
{
    public enum AndroidBuildInfoKey
    {
        KeystoreName = 0,
        KeystorePass = 1,
        KeyaliasName = 2,
        KeyaliasPass = 3,
    }

    /// <summary>The file has one value per line, in the order of the keys. A shorter file gives fewer entries.</summary>
    public static Dictionary<AndroidBuildInfoKey, string> AndroidBuildInfo(string path) =>
        Enum.GetValues<AndroidBuildInfoKey>().Zip(File.ReadLines(path)).ToDictionary(pair => pair.First, pair => pair.Second);
}
