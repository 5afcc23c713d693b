/*
 * Empties as the battle clock runs: BattleTime links itself, sets the grade times, then redraws
 * through UpdateTime.
 */
namespace Orvane.Battles;

/// <summary>The gauge beside the battle's clock.</summary>
public sealed class TimeGauge : StarGauge
{
    public BattleTime? BattleTime { get; set; }

    public override float RemainingTime => Duration - (BattleTime?.ElapsedTime ?? 0);

    public void UpdateTime() => Show();

    protected override Picture GetStar(int index)
    {
        var star = MakeStar(RootObject.GetAsset<Battle, Template>("TimeGaugeStarPrefab")!);
        // The base class records the returned star's sprite as its lit look; indexes past the
        // array keep the prefab's.
        if (RootObject.GetAssetArray<Battle, Sprite>("TimeGaugeStarSprites") is { } sprites && index < sprites.Length)
            star.Sprite = sprites[index];
        return star;
    }
}
