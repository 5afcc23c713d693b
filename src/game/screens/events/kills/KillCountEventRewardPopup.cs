namespace Orvane.KillCountEventRewardPopups;

/// <summary>The rewards by threshold, with one tab per <see cref="KillCountType"/>.</summary>
public sealed class KillCountEventRewardPopup : RootObject
{
    private readonly DrRezo _drRezo = null!;
    private readonly TabBar _tabs = null!;
    private readonly GameObject _panels = null!;
    private readonly Template _group = null!;
    private readonly Text _count = null!;

    private KillCountEventRewardPopupParameter _param = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (KillCountEventRewardPopupParameter)parameter!;
        SetTab(_param.killCountType);
        _drRezo.Create();
        _drRezo.Play();
        base.WillAppear(parameter, completion);
    }

    private void SetTab(KillCountType type)
    {
        _tabs.SetLabels(["みんなの撃破数", "あなたの撃破数"]);
        _tabs.Select((int)type);
        OnChangeTab(_tabs.SelectedIndex);
    }

    private void OnChangeTab(int index)
    {
        var (progress, type) = (_param.killCountEvent, (KillCountType)index);
        var count = type == KillCountType.All ? progress.AllKillCount : progress.KillCount;
        _count.Content = $"いまは{count}体じゃ。";
        ListHelper.Fill(
            _panels, _group, progress.Form!.FindReward(type).Values,
            (EventRewardGroup group, List<KillCountEventReward> rewards) => KillCountEventRewardPanel.Set(group, rewards, count));
        ListHelper.ScrollToStart(_panels);
    }
}
