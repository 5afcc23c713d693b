namespace Orvane;

/// <summary>Finds sound effects by their names, and those of a screen.</summary>
public static class SoundFXHelper
{
    /// <summary>Adds the effects of a screen to what the next request fetches.</summary>
    public static void AddAssetToRequest(string sceneName) { }

    public static void Play(string name) { }

    public static void Play(string name, bool forced, bool loop, float delay) { }

    public static void ClearCache() { }
}
