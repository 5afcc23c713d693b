namespace Orvane.RunningQuests;

public sealed class RunningQuest : RootObject
{
    private readonly Picture _banner = null!;
    private readonly Text _worldNameText = null!;
    private readonly Text _eventPeriod = null!;
    private readonly Text _description = null!;
    private readonly GameObject _leaderRoot = null!;

    private RunningQuestParameter _param = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (RunningQuestParameter)parameter!;
        var world = _param.RunningWorld!;
        GameData.Instance.SetLastWorld(_param);
        _banner.Sprite = world.Banner;
        _worldNameText.Content = world.displayName;
        _description.Content = world.Description.Replace("。", "。\n", StringComparison.Ordinal).TrimEnd();
        QuestHelper.SetDuration(_eventPeriod, world.Quest!);
        PartyHelper.CreateFlipbook(_leaderRoot, GameData.Instance.Parties.Leader, animate: cat => cat.Play("walk", loop: true, times: 1));
        base.WillAppear(parameter, completion);
    }

    public override void Appear() => MusicHelper.PlayMainBGM();

    private void OnPressRuleBtn() => EventHelper.ShowRules(_param.RunningWorld!.RuleSprites);

    private void OnPressRewardBtn() => PopupController.Create<RunningRewardPopupController>(_param);

    private void OnPressStartBtn() => Frameworks.Controller.Create<RunningAreaSelectController>(_param);

    private void OnPressBackBtn() => Frameworks.Controller.Create<HomeController>(_param);
}
