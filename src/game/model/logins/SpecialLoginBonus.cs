using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane;

/// <summary>A one-off login bonus with its own animations.</summary>
public sealed class SpecialLoginBonus
{
    /// <summary>The asset name of the template that plays the animations.</summary>
    public readonly string prefab = "";
    public readonly string title = "";
    public readonly int bonusId;

    public SpecialLoginBonus(Dictionary<string, object?> data)
    {
        if (data.GetValueOrDefault("bonus") is Dictionary<string, object?> bonus)
            (prefab, title, bonusId) = (bonus.Text("prefab"), bonus.Text("title"), bonus.Int("bonus_id"));
        if (data.GetValueOrDefault("presents") is List<object?>)
            Presents = data.ParseList<Present>("presents");
        if (data.GetValueOrDefault("animations") is List<object?>)
            Animations = data.ParseValidEntries("animations", entry => new Animation(entry.Text("animation_name"), entry.Text("cv")));
    }

    public Present[] Presents { get; } = [];
    public Animation[] Animations { get; } = [];

    public void AddAssetToRequest()
    {
        if (Asset.Contains(prefab))
            Asset.AddToRequest(prefab, Asset.DependencyMode.None);
        foreach (var animation in Animations.Where(animation => animation.cv.Length > 0))
            SoundCVHelper.AddAssetToSpecificRequest(animation.cv);
    }

    /// <param name="cv">The name of a voice, or empty.</param>
    public readonly record struct Animation(string animationName, string cv);
}
