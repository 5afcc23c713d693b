using System.Numerics;
using Orvane.Assets;

namespace Orvane.Battles;

/// <summary>Spawns the battle's visual effects and replicates most of them to the other players.</summary>
public sealed class EffectAssetManager : Component
{
    public static readonly string HitSparkEffect = "HitSparkEffect.prefab";
    public static readonly string HitStrikeEffect = "HitStrikeEffect.prefab";
    public static readonly string ReflectionAttackEffect = "ReflectionAttackEffect.prefab";
    public static readonly string EnemySuicideBombEffect = "EnemySuicideBombEffect.prefab";
    public static readonly string KnockbackEffect = "KnockBackAttackEffect.prefab";
    public static readonly string EnemyDeadEffect = "EnemyDead.prefab";

    public static readonly IReadOnlyList<string> AllEffects =
    [
        HitSparkEffect, HitStrikeEffect, ReflectionAttackEffect, EnemySuicideBombEffect, KnockbackEffect, EnemyDeadEffect,
    ];

    private static readonly LiveInstance<EffectAssetManager> Live = new();

    public static EffectAssetManager? Instance => Live.Value;

    public static void AddEffectToRequest() => Asset.AddToRequest([.. AllEffects], Asset.DependencyMode.None);

    /// <summary>Shows an effect at a field position on every client. Returns null if the effect does not exist.</summary>
    public GameObject? CreateEffect(string assetName, Vector3 position)
    {
        var effect = Show(assetName, position, parent: null);
        if (effect is not null)
            NetplayMessageManager.Instance.ServeQueue(MessageKey.CreateEffect, assetName, position);
        return effect;
    }

    /// <inheritdoc cref="CreateEffect(string, Vector3)"/>
    public GameObject? CreateEffect(GameObjectContainer template, Vector3 position) =>
        template.IsEnabled ? CreateEffect(template.GetAssetName(), position) : null;

    public GameObject? CreateHitStrikeEffect(Vector3 position) => CreateEffect(HitStrikeEffect, position);

    /// <summary>Shots use the same hit effect as strikes. It is silent, because a strike has the sound of the cat's flight.</summary>
    public GameObject? CreateShotDamageEffect(Vector3 position)
    {
        SoundFXHelper.Play("hit_big");
        return CreateEffect(HitStrikeEffect, position);
    }

    public GameObject? CreateReflectionAttackEffect(Vector3 position) => CreateEffect(ReflectionAttackEffect, position);
    public GameObject? CreateKnockbackEffect(Vector3 position) => CreateEffect(KnockbackEffect, position);
    public GameObject? CreateEnemyDeadEffect(Vector3 position) => CreateEffect(EnemyDeadEffect, position);

    /// <summary>Not replicated: each client creates its own sparks.</summary>
    public GameObject? CreateHitSpark(Vector3 position) => Show(HitSparkEffect, position, parent: null);

    /// <summary>Attaches the effect to the unit and returns the id with which to destroy it.</summary>
    public string CreateEnemySuicideBomb(IUnit unit) =>
        unit.CreateParticle(new GameObjectContainer(EnemySuicideBombEffect), isChild: true, duration: 0);

    /// <summary>Shows an effect requested by another player. Only templates that destroy themselves are accepted.</summary>
    public void RPCCreateEffect(string assetName, Vector3 position, GameObject? parent)
    {
        if (!IBattle.HasInstance)
            return;
        if (Asset.Load<Template>(assetName)?.RootHas<IEffectLife>() == true && float.IsFinite(position.LengthSquared()))
            Show(assetName, position, parent);
        else
            Game.Log.Warning("Ignored an invalid effect requested by another player.");
    }

    protected override void OnCreated() => Live.Value = this;

    protected override void OnFirstFrame() =>
        NetplayMessageManager.Instance.SetReceivedEvent(
            MessageKey.CreateEffect, Object, values => RPCCreateEffect((string)values[0]!, (Vector3)values[1]!, null));

    private GameObject? Show(string assetName, Vector3 position, GameObject? parent)
    {
        if (GameObjectPool.Instantiate(assetName, parent ?? IBattle.Instance.Field) is { } effect)
        {
            effect.Position = position;
            return effect;
        }
        Game.Log.Error($"Instantiateできません：{assetName}");
        return null;
    }
}
