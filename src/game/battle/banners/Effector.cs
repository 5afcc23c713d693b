using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>Shakes the camera of every player in the room.</summary>
public sealed class Effector
{
    private const double Duration = 0.5;

    private static readonly Local<Effector> Shared = new(() => new Effector());

    private readonly Dictionary<ShakeType, float> _strengthMap = new() { [ShakeType.Shot] = 0.05f, [ShakeType.Bomb] = 1 };

    private Effector() =>
        NetplayMessageManager.Instance.SetReceivedEvent(MessageKey.ShakeCamera, attachedObject: null, values => Shake((float)values[0]!));

    public enum ShakeType
    {
        Shot = 0,
        Bomb = 1,
    }

    public static Effector Instance => Shared.Value;

    /// <summary>Creates the instance so that shake messages from other players are handled.</summary>
    public static void Create() => _ = Shared.Value;

    public void ShakeCamera(ShakeType type) =>
        NetplayMessageManager.Instance.ServeQueueTo(Audience.All, MessageKey.ShakeCamera, _strengthMap[type]);

    /// <summary>Clamps the strength, so that another client cannot shake the field off screen.</summary>
    private void Shake(float strength)
    {
        if (Camera.Main is { } camera && float.IsFinite(strength))
            Tween.Shake(camera.Object, Limit(strength), Limit(strength), Duration, clock: Clock.Real);
    }

    private float Limit(float strength) => Math.Clamp(strength, 0, _strengthMap[ShakeType.Bomb]);
}
