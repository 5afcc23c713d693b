using Orvane.Stages;

namespace Orvane.ChapterDetails;

/// <summary>The view of a chapter's details, from which the player goes on alone or with others.</summary>
public sealed class ChapterDetail : RootObject
{
    public const int ShowIconCount = 5;

    public readonly BoxCollider tutorialTapArea = null!;

    private readonly Text _difficultyHeader = null!;
    private readonly ChapterSummary _summary = null!;
    private readonly RewardPreview _reward = null!;
    private readonly GameObject _showitemBtn = null!;
    private readonly GameObject _networkBoth = null!;
    private readonly GameObject _networkSingle = null!;

    private QuestParameter _param = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (QuestParameter)parameter!;
        var form = _param.Chapter!.Form!;
        _networkBoth.ActiveSelf = form.Quest!.NetworkMode == NetworkMode.Both;
        _networkSingle.ActiveSelf = !_networkBoth.ActiveSelf;
        _difficultyHeader.Content = DifficultyNames.Of(form.Difficulty);
        _difficultyHeader.Object.Parent!.ActiveSelf = _difficultyHeader.Content.Length > 0;
        _summary.Set(_param.Chapter, form.CalculatePickupEnemyList().Take(ShowIconCount), ShowIconCount);
        _reward.Set(form);
        _showitemBtn.ActiveSelf = form.Area is WeeklyArea or AdventArea or KeyArea { stageType: KeyStageType.Gear };
        base.WillAppear(parameter, completion);
    }

    public void OnPressSingleBtn()
    {
        _param.battleMode = BattleMode.Single;
        CreateDeckSelect();
    }

    /// <summary>Switches to multiplayer and runs the action if the server has multiplayer enabled.</summary>
    public void CheckMulti(Action action) => MultiplayCheck.Run(_param, action);

    private void CreateDeckSelect()
    {
        ClosePopup(notifyParent: false);
        Frameworks.Controller.Create<QuestDeckSelectController>(_param);
    }

    private void OnPressMultiBtn() => CheckMulti(CreateDeckSelect);

    private void OnPressLineBtn() => CreateSharedRoom(EnterRoomType.CreateLineRoom);
    private void OnPressTwitterBtn() => CreateSharedRoom(EnterRoomType.CreateTwitterRoom);

    private void CreateSharedRoom(EnterRoomType type)
    {
        _param.enterRoomType = type;
        PopupController.Create<LineRoomCreatePopupController>(_param);
    }

    private void OnPressEnemyPopupBtn() => PopupController.Create<EnemyPopupController>(_param);

    private void OnPressAvailableItemListBtn()
    {
        switch (_param.Area)
        {
            case WeeklyArea:
                PopupController.Create<AvailableItemListPopupController>(_param);
                break;
            case KeyArea:
                PopupController.Create<AvailableCutsomizeItemListPopupController>(_param);
                break;
            case AdventArea:
                PopupController.Create<AdventRewardPopupController>(_param);
                break;
        }
    }
}
