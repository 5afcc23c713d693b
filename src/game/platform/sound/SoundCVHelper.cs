namespace Orvane;

/// <summary>Finds voices by their names, and those of a screen.</summary>
public static class SoundCVHelper
{
    /// <summary>Adds the voices of a screen to what the next request fetches.</summary>
    public static void AddAssetToRequest(string sceneName) { }

    public static void Play(string name) { }

    public static void Play(string name, bool forced, bool loop, float delay) { }

    /// <summary>The motion that goes with a voice.</summary>
    public static string GetMotionName(string name) => "glad";

    public static void ClearCache() { }
}
