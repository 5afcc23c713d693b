namespace Orvane.Battles;

/// <summary>The time gauge of the pause popup, which shows a fixed elapsed time.</summary>
public sealed class PauseTimeGauge : StarGauge
{
    public float ElapsedTime { get; set; }

    public override float RemainingTime => Duration - ElapsedTime;

    public void SetTime() => Show();

    protected override Picture GetStar(int index) => MakeStar(RootObject.GetAsset<PausePopup, Template>("PauseTimeGaugeStarPrefab")!);
}
