namespace Orvane.SpecialLoginBonuses;

/// <summary>Plays the animation that a special bonus names.</summary>
public sealed class SpecialLoginBonusEffect : Component
{
    /// <summary>The animation's place for the close button, or null if it has none.</summary>
    public GameObject? ButtonAnchor => Object.FindDescendant("position_button");

    /// <summary>The server names the template, so it may be unknown. The effect then stays empty.</summary>
    public void CreateLoginBonusStampFlipbook(string templateName)
    {
        if (Asset.Contains(templateName))
            GameObjectPool.Instantiate(templateName, Object);
    }

    public void Play(string motion) => Object.GetOrAdd<FlipbookAnimation>().Play(motion, loop: false, FlipbookAnimation.PlayAtOnce);
}
