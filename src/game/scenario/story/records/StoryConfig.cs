using Orvane.Assets;

namespace Orvane.Stories;

/// <summary>A developer's choice of one story and one stage object, for preview tools. The game does not read it.</summary>
public sealed class StoryConfig : DataAsset
{
    public enum SsType
    {
        Actor = 0,
        StoryObject = 1,
    }

    public readonly int storyId = 1;
    public readonly SsType ssType;
    public readonly int ssId = 1;

    public static bool Exists() => Game.Current.Library.Has(typeof(DataAsset), GetResourcePath());

    public static string GetResourcePath() => nameof(StoryConfig);

    public static StoryConfig Load() => (StoryConfig)Game.Current.Library.Load<DataAsset>(GetResourcePath());
}
