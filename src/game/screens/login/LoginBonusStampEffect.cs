/*
 * Plays the stamp's animation and sound at a given place. The prefab must have been requested
 * through AddAssetToRequest first, which LoginSheetController does.
 */
using System.Numerics;

namespace Orvane.LoginBonuses;

/// <summary>The paw that stamps today's cell. Its print stays.</summary>
public sealed class LoginBonusStampEffect : Component
{
    private const string TemplateName = "loginBonusStamp.prefab";
    private const float SecondsToImpact = 1 / 3f;

    public static void AddAssetToRequest() => Asset.AddToRequest(TemplateName, Asset.DependencyMode.None);

    /// <summary>Stamps at a world position.</summary>
    public void CreateLoginBonusStampFlipbook(Vector3 position)
    {
        Object.Position = position;
        GameObjectPool.Instantiate(TemplateName, Object);
        // Plays once without looping. Nothing here removes the object afterwards, which is how the
        // print remains.
        Object.GetOrAdd<FlipbookAnimation>().Play("anime_1", loop: false, FlipbookAnimation.PlayAtOnce);
        SoundFXHelper.Play("stamp", SecondsToImpact);
    }
}
