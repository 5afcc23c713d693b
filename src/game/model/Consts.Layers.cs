/*
 * Names the physics layers in code and turns each name into its index by asking the physics of the
 * running game. Each property goes through GetLayerMask on every read and caches nothing, so a
 * current game must exist by then. A name that the physics does not know ends in an
 * ArgumentException at that read.
 */
namespace Orvane;

public static partial class Consts
{
    /// <summary>
    /// The result is a layer index despite the method's name; a bit mask has to be made from it, as
    /// 1 &lt;&lt; index.
    /// </summary>
    public static int DefaultLayer => GetLayerMask("Default");
    public static int CombatUnitLayer => GetLayerMask("CombatUnit");
    public static int PlayerUnitSensorLayer => GetLayerMask("PlayerUnitSensor");
    public static int StrikeUnitLayer => GetLayerMask("StrikeUnit");
    public static int PlayerUnitAttackRangeLayer => GetLayerMask("PlayerUnitAttackRange");
    public static int EnemyLayer => GetLayerMask("Enemy");
    public static int EnemyAttackRangeLayer => GetLayerMask("EnemyAttackRange");
    public static int ShotToUnitLayer => GetLayerMask("ShotToUnit");
    public static int ShotToEnemyLayer => GetLayerMask("ShotToEnemy");
    public static int EnemyBarrierLayer => GetLayerMask("EnemyBarrier");
    public static int NoTrespassingLayer => GetLayerMask("NoTrespassing");
    public static int HazardWallLayer => GetLayerMask("HazardWall");
    public static int StageLayer => GetLayerMask("Stage");
    public static int BattleDirectionLayer => GetLayerMask("BattleDirection");
    public static int OverlayLayer => GetLayerMask("Overlay");
    public static int UILayer => GetLayerMask("UI");

    /// <summary>The index of a physics layer.</summary>
    public static int GetLayerMask(string layerName) =>
        Game.Current.Physics.Layers.Find(layerName)
            ?? throw new ArgumentException($"There is no layer \"{layerName}\".", nameof(layerName));
}
