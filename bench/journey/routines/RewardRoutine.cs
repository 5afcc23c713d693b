namespace Orvane.Bench;

/// <summary>Receives the rewards of missions, and then the presents.</summary>
internal sealed class RewardRoutine(Hand hand, Navigator navigator, Diary diary)
{
    public void ReceiveMissions()
    {
        var (missions, limited) = (MissionData.Instance.Missions, MissionData.Instance.LimitedMissions);
        if (missions.ReceiptWaitCount() + limited.ReceiptWaitCount() == 0 && !GameData.Instance.Player.IsSpendDailyMission())
            return;
        diary.Begin("missions");
        navigator.GoHome();
        hand.Tap("MissionBtn");
        ReceiveTab(MissionType.Daily, missions.ReceiptWaitCount(MissionType.Daily));
        ReceiveTab(MissionType.Normal, missions.ReceiptWaitCount(MissionType.Normal));
        ReceiveTab(MissionType.Limited, limited.ReceiptWaitCount());
        hand.Back();
    }

    public void ReceivePresents()
    {
        var presents = GameData.Instance.Presents;
        if (presents.Count == 0)
            return;
        diary.Begin("presents");
        navigator.GoHome();
        hand.Tap("PresentBtn");
        for (var before = int.MaxValue; presents.Count > 0 && presents.Count < before;)
        {
            before = presents.Count;
            hand.Tap("ReceiveAllBtn", "OkBtn");
        }
        hand.Back();
    }

    private void ReceiveTab(MissionType tab, int waitingCount)
    {
        if (waitingCount == 0)
            return;
        hand.SelectTab($"{tab}");
        if (!hand.Player.Input.Exists("ReceiveBtn"))
            throw new TourException($"The {tab} tab counts {waitingCount} rewards, but offers none.");
        while (hand.Player.Input.Exists("ReceiveBtn"))
            hand.Tap("ReceiveBtn", "\"閉じる\"");
    }
}
