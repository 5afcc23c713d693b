namespace Orvane;

/// <summary>Plays voices by name and requests the voices of a screen.</summary>
public static class SoundCVHelper
{
    private static readonly Local<SoundTable<CvForm>> Table = new(() => new SoundTable<CvForm>("CVが登録されていないため再生されません。"));

    /// <summary>Plays a voice, restarting it if it is already playing.</summary>
    public static AudioSource? Play(string name, float delay = 0) => Play(name, forced: true, loop: false, delay);

    /// <inheritdoc cref="SoundManager{T}.Play"/>
    /// <returns>The audio source, or null when there is nothing to play.</returns>
    public static AudioSource? Play(string name, bool forced, bool loop, float delay) =>
        Table.Value.FindOrWarn(name) is { } record ? Play(record, forced, loop, delay) : null;

    /// <inheritdoc cref="Play(string, bool, bool, float)"/>
    public static AudioSource? Play(CvForm record, bool forced, bool loop, float delay) =>
        PlayClip(SoundTable<CvForm>.ClipOf(record), forced, loop, delay);

    public static AudioSource? PlayClip(AudioClip? clip, bool forced, bool loop, float delay) =>
        clip is null ? null : SoundCVManager.Play(clip, forced, loop, delay);

    public static void Stop(string name)
    {
        if (Table.Value.FindOrWarn(name) is { } record && SoundTable<CvForm>.ClipOf(record) is { } clip)
            SoundCVManager.Stop(clip);
    }

    public static CvForm? Load(string name) => Table.Value.Find(name);
    public static bool IsValidCvName(string name) => Table.Value.FindOrWarn(name) is not null;

    /// <summary>The motion that goes with the voice; empty for an unknown name.</summary>
    public static string GetMotionName(string name) => Load(name)?.Motion ?? "";

    /// <summary>Adds the voices of a screen to the next asset request.</summary>
    public static void AddAssetToRequest(string scene) => Table.Value.AddAssetToRequest(scene);

    /// <summary>Adds one voice to the next asset request.</summary>
    public static void AddAssetToSpecificRequest(string name)
    {
        if (Load(name) is { } record)
            Asset.AddToRequest(record.Audio.GetAssetName(), Asset.DependencyMode.None);
    }

    /// <summary>Reloads the records on next use.</summary>
    public static void ClearCache() => Table.Clear();
}
