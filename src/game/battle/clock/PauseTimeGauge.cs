namespace Orvane.Battles;

/// <summary>The gauge of a paused battle: it shows one moment.</summary>
public sealed class PauseTimeGauge : StarGauge
{
    public float ElapsedTime { get; set; }

    public override float RemainingTime => Duration - ElapsedTime;

    public void SetTime() => Show();

    protected override Picture GetStar(int index) => MakeStar(RootObject.GetAsset<PausePopup, Template>("PauseTimeGaugeStarPrefab")!);
}
