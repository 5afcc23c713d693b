/*
 * Turns requests for particles, damage numbers, shots and unit removal into network calls, and
 * carries out most of them on the receiving clients. The public methods only send; the remote
 * methods with matching names do the work, while unit removal goes through the message queue
 * instead. Particles and shots carry ids chosen by the sender, so the same object has the same id
 * on every client. Each client keeps its own particle table, damage number timing and balloon
 * holder.
 */
using System.Numerics;
using Orvane.Assets;
using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>Replicates a unit's particles, damage numbers, shots and destruction to every client.</summary>
public abstract class UnitNetplayController : NetplayBehaviour
{
    private const float LabelRise = 16;
    private const double LabelRiseDuration = 0.4;
    private const float BalloonStart = 0.1f;
    private const double BalloonDuration = 0.1;

    /// <summary>A damage number shown within this many seconds of the previous one would overlap it.</summary>
    private const double LabelOverlapTime = 0.45;

    /// <summary>Offsets that spread out damage numbers shown in quick succession.</summary>
    private static readonly Vector2[] LabelOffsets =
        [Vector2.Zero, new(84, 8), new(-84, 8), new(42, -34), new(-42, -34), new(42, 42), new(-42, 42)];

    /// <summary>
    /// Holds only particles created without a duration, keyed by the sender's id, until
    /// DestroyParticleRPC takes them out.
    /// </summary>
    private readonly Dictionary<string, GameObject> _guidParticles = [];
    /// <summary>
    /// Negative infinity makes the first number count as long after the previous one, so it starts
    /// at the first offset.
    /// </summary>
    private double _labelTime = double.NegativeInfinity;
    private int _labelOffsetIndex;
    private BalloonEffectManager? _balloonEffectManager;
    private Unit? _unit;

    public Unit Unit => _unit ??= Object.Get<Unit>() ?? throw new InvalidOperationException($"{this} is not attached to a unit.");

    /// <summary>Tells every client to remove the unit from the field.</summary>
    public void DestroyUnitObject(bool isContinue) =>
        NetplayMessageManager.Instance.ServeQueueTo(Audience.All, MessageKey.DestroyUnit, NetplayView.ViewId, isContinue);

    /// <summary>Shows a particle at the unit on every client.</summary>
    /// <param name="isChild">Whether it follows the unit or stays where it was created.</param>
    /// <param name="duration">Seconds; 0 until it is destroyed.</param>
    /// <returns>Its id; empty when there is no such template.</returns>
    public string CreateParticle(GameObjectContainer template, bool isChild, float duration)
    {
        if (template.Asset is null)
            return "";
        // Chosen before the call so that the caller has the id at once and all receivers store the
        // particle under it.
        var guid = Guid.NewGuid().ToString();
        NetplayView.Call(
            nameof(CreateParticleRPC), Audience.All, Netplay.Client.Me.Id, template.GetAssetName(), guid, isChild, duration);
        return guid;
    }

    public void DestroyParticle(string guid)
    {
        if (!NetplayView.IsMine)
            return;
        // The owner removes its own copy directly below, so the call is addressed to the others
        // alone.
        NetplayView.Call(nameof(DestroyParticleRPC), Audience.Others, guid);
        DestroyParticleRPC(guid);
    }

    public void CreateDamageLabel(Vector3 worldPos, int value, float damageRate) =>
        NetplayView.Call(nameof(CreateDamageLabelRPC), Audience.All, worldPos, value, damageRate);

    /// <summary>Fires on every client.</summary>
    public void LaunchShots(IReadOnlyList<ShotLauncherForm> launchers, float value, BoostProperties property) => NetplayView.Call(
        nameof(LaunchShotsRPC), Audience.All, Netplay.Client.Me.Id, NetplayView.ViewId,
        launchers.Select(_ => Guid.NewGuid().ToString()).ToArray(),
        launchers.Select(launcher => launcher.id).ToArray(), value, (int)property);

    /// <summary>Called on every client just before the shots are created.</summary>
    protected virtual void OnLaunchShots() { }

    /// <summary>Shows a rising damage number on this client. The label's template destroys it.</summary>
    protected virtual void ShowDamageLabel(Vector3 worldPos, int value, float damageRate)
    {
        if (RootObject.GetInstance<Battle>() is not { } battle || battle.GetAsset<Template>("DamageLabelPrefab") is not { } template)
            return;
        var label = template.Instantiate(battle.DamageLabelRoot);
        // Each number is timed against the one before it: numbers at 0, 0.3 and 0.6 seconds take
        // offsets 0, 1 and 2, and one at 1.2 starts again at 0. After the last offset the index
        // wraps around.
        _labelOffsetIndex = Time.Real - _labelTime < LabelOverlapTime ? (_labelOffsetIndex + 1) % LabelOffsets.Length : 0;
        _labelTime = Time.Real;
        label.LocalPosition = new Vector3(battle.GetUIPointToWorldPoint(worldPos) + LabelOffsets[_labelOffsetIndex], 0);
        var isOwnLoss = value > 0 && Unit.Type == CharacterType.Party;
        // Widened to long because Math.Abs throws for int.MinValue. The size is then capped, and
        // the sign survives only in the choice of font.
        label.Get<DamageLabel>()?.Create((int)Math.Min(Math.Abs((long)value), Consts.MaxValue), FontOf(value, damageRate), isOwnLoss);
        Tween.Move(label, label.LocalPosition + new Vector3(0, LabelRise, 0), LabelRiseDuration, clock: Clock.Real);
    }

    /// <summary>The name comes from a peer, which must not be able to instantiate a screen or a unit.</summary>
    private static bool IsParticle(string assetName, Template template) => assetName.StartsWith("effects/", StringComparison.Ordinal)
        || EffectAssetManager.AllEffects.Contains(assetName) || template.RootHas<IEffectLife>();

    /// <summary>
    /// The first matching case wins, so a value of 0 or less uses the healing font whatever the
    /// rate. A value of 30 is good at rate 1.5, bad at 0.5 and normal at exactly 1.
    /// </summary>
    private static Sprite[] FontOf(int value, float damageRate) => GlobalAssets.GetAssetArray<Sprite>((value, damageRate) switch
    {
        ( < 1, _) => "HealDamageFontSprites",
        (_, > 1) => "GoodDamageFontSprites",
        (_, < 1) => "BadDamageFontSprites",
        _ => "NormalDamageFontSprites",
    }) ?? [];

    /// <summary>
    /// The ids and launchers are parallel arrays, so unequal lengths drop the whole volley, as does
    /// a view without a unit. A launcher that fails to load skips just its own shot.
    /// </summary>
    [RemoteCall]
    private void LaunchShotsRPC(int playerId, int viewId, string[] ids, int[] launchers, float value, int property)
    {
        OnLaunchShots();
        if (Netplay.Objects.Find(viewId)?.Object.Get<Unit>() is not { } striked || ids.Length != launchers.Length)
            return;
        for (var i = 0; i < launchers.Length; i++)
        {
            if (Asset.Load<ShotLauncherForm>(launchers[i]) is { } launcher)
                Unit.LaunchShot(launcher, striked, ids[i], Unit.Controller.MagicMuzzlePosition, value, (BoostProperties)property);
        }
    }

    [RemoteCall(ByAnyone = true)]
    private void CreateDamageLabelRPC(Vector3 worldPos, int value, float damageRate) => ShowDamageLabel(worldPos, value, damageRate);

    [RemoteCall(ByAnyone = true)]
    private void CreateParticleRPC(int playerId, string assetName, string guid, bool isChild, float duration)
    {
        // The template must be loaded before the check, which may inspect its root, but nothing is
        // instantiated until the check has passed.
        if (Asset.Load<Template>(assetName) is not { } template || !IsParticle(assetName, template))
        {
            Game.Log.Warning("Ignored a particle that is not an effect template.");
            return;
        }
        var particle = Unit.Controller.CreateInstance(template);
        particle.Name = assetName;
        // A particle that is not a child starts at the unit and then moves to the field with its
        // world position kept, so it stays behind when the unit moves on.
        if (!isChild)
            particle.SetParent(IBattle.Instance.Field, keepWorldTransform: true);
        else if (particle.Find("balloon") is not null)
            ShowAsBalloon(particle);
        if (particle.Tag is Consts.InfrontTag or Consts.BehindTag)
        {
            var depth = particle.Tag == Consts.InfrontTag ? InfrontObject._z : BehindObject._z;
            // Uses the same depth rule as the two view components, applied once at creation: at a
            // height of 3, Z becomes -97 in front or 103 behind.
            particle.Position = particle.Position with { Z = depth + particle.Position.Y };
        }
        if (duration > 0)
            particle.Destroy(duration, Clock.Game);
        else
            _guidParticles[guid] = particle;
    }

    /// <summary>A unit with several balloons shows them in turn.</summary>
    private void ShowAsBalloon(GameObject particle)
    {
        // The holder is made for the first balloon and made anew if it has since been destroyed.
        if (!_balloonEffectManager.IsAlive())
        {
            var balloons = new GameObject("balloons", Object)
            {
                LocalPosition =
                new Vector3(Unit.Controller.BalloonPosition, 0),
                Layer = Object.Layer
            };
            _balloonEffectManager = balloons.Add<BalloonEffectManager>();
        }
        // Read before the parent changes, because this local position is where the tween must end
        // under the new holder.
        var place = particle.LocalPosition;
        particle.SetParent(_balloonEffectManager.Object);
        Tween.Move(particle, place, BalloonDuration, Ease.InCirc, from: place with { Y = BalloonStart });
    }

    [RemoteCall]
    private void DestroyParticleRPC(string guid)
    {
        // An id that is unknown, already removed or given to a timed particle is ignored.
        if (_guidParticles.Remove(guid, out var particle))
            particle.Destroy();
    }
}
