namespace Orvane.Packing;

/// <summary>What a build for phones is signed with. It stands in a file of the build machine and is never shown.</summary>
public static class BuildUtil
{
    public enum AndroidBuildInfoKey
    {
        KeystoreName = 0,
        KeystorePass = 1,
        KeyaliasName = 2,
        KeyaliasPass = 3,
    }

    /// <summary>One value a line, in the order of the keys; a shorter file gives fewer.</summary>
    public static Dictionary<AndroidBuildInfoKey, string> AndroidBuildInfo(string path) =>
        Enum.GetValues<AndroidBuildInfoKey>().Zip(File.ReadLines(path)).ToDictionary(pair => pair.First, pair => pair.Second);
}
