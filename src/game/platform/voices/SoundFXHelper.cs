namespace Orvane;

/// <summary>Plays sound effects by name and requests the effects of a screen.</summary>
public static class SoundFXHelper
{
    private static readonly Local<SoundTable<FxForm>> Table = new(() => new SoundTable<FxForm>("FXが登録されていないため再生されません。"));

    /// <summary>Plays an effect, restarting it if it is already playing.</summary>
    public static AudioSource? Play(string name, float delay = 0) => Play(name, forced: true, loop: false, delay);

    /// <inheritdoc cref="SoundManager{T}.Play"/>
    /// <returns>The audio source, or null when there is nothing to play.</returns>
    public static AudioSource? Play(string name, bool forced, bool loop, float delay) =>
        Table.Value.FindOrWarn(name) is { } record ? Play(record, forced, loop, delay) : null;

    /// <inheritdoc cref="Play(string, bool, bool, float)"/>
    public static AudioSource? Play(FxForm record, bool forced, bool loop, float delay) =>
        SoundTable<FxForm>.ClipOf(record) is { } clip ? SoundFXManager.Play(clip, forced, loop, delay) : null;

    public static void Stop(string name)
    {
        if (Table.Value.FindOrWarn(name) is { } record && SoundTable<FxForm>.ClipOf(record) is { } clip)
            SoundFXManager.Stop(clip);
    }

    public static FxForm? Load(string name) => Table.Value.Find(name);
    public static bool IsValidFxName(string name) => Table.Value.FindOrWarn(name) is not null;

    /// <summary>Adds the effects of a screen to the next asset request.</summary>
    public static void AddAssetToRequest(string scene) => Table.Value.AddAssetToRequest(scene);

    /// <summary>Reloads the records on next use.</summary>
    public static void ClearCache() => Table.Clear();
}
