namespace Orvane.Homes;

/// <summary>
/// Receives the day's login rewards in one batch and opens their popups one after another: daily, limited, start dash, the special
/// bonuses, the helper coins, the news and, once, the invitation.
/// </summary>
public sealed class LoginChain
{
    /// <summary>Each action opens one popup. The replies arrive in the opposite order of their popups.</summary>
    private readonly Stack<Action> _popupStack = [];
    private bool _hasReplies;

    /// <summary>Whether the popup of the daily bonus is open.</summary>
    public bool IsShowingLoginBonusPopup { get; private set; }

    /// <summary>The day on which it last began.</summary>
    public DateTime BegunOn { get; private set; }

    /// <summary>Whether another popup is due once home is in front.</summary>
    public bool IsWaiting => _hasReplies && _popupStack.Count > 0;

    /// <summary>Whether no further popup will open by itself.</summary>
    public bool IsOver => _hasReplies && _popupStack.Count == 0;

    private static GameData Data => GameData.Instance;

    /// <summary>Does nothing if today's bonus has been received.</summary>
    public void Begin()
    {
        BegunOn = ServerTime.Now.Date;
        _hasReplies = !Data.Player.ReceivableLoginBounes();
        if (_hasReplies)
            return;
        _popupStack.Push(FirstFollowPopup);
        _popupStack.Push(InformationPopup);
        OnLoginBonusBeganToReceive();
    }

    /// <summary>Opens the next popup, if there is one.</summary>
    public void Continue()
    {
        IsShowingLoginBonusPopup = false;
        if (_popupStack.TryPop(out var open))
            open();
    }

    private void OnLoginBonusBeganToReceive()
    {
        var net = Net.Instance.AddRequest(new Users.UpdateAdvertisingIdRequest(), onCancel: OnCancel);
        if (Data.Player.ReceivableHelpedCoin())
            net.AddRequest(new Helpers.ReceiveRequest(), OnHelpedCoin);
        net.AddRequest(new SpecialLoginBonuses.ReceiveRequest(), OnSpecial)
            .AddRequest(new LimitedLoginBonuses.StartDashReceiveRequest(), OnStartDash)
            .AddRequest(new LimitedLoginBonuses.ReceiveRequest(), OnLimited)
            .AddRequest(new LoginBonuses.ReceiveRequest(), OnDaily)
            .Next(() =>
            {
                _hasReplies = true;
                Data.Save();
            })
            .Request(Net.RequestingLevel.Must);
    }

    /// <summary>The next visit to home begins the chain again.</summary>
    private void OnCancel()
    {
        _popupStack.Clear();
        _hasReplies = true;
    }

    private static void InformationPopup() => PopupController.Create<InformationPopupController>(new ControllerParameter { isUnasked = true });

    private static void FirstFollowPopup()
    {
        if (!Data.FirstFollowPopupEnable)
            return;
        PopupController.Create<InviteCheckPopupController>(new ControllerParameter { isUnasked = true });
        Data.FirstFollowPopupEnable = false;
        Data.Save();
    }

    private void OnHelpedCoin(Helpers.ReceiveResponse reply)
    {
        Data.LastHelpedCoinUpdatedAt = ServerTime.Now;
        if (reply.helperCoin <= 0)
            return;
        Data.Player.AddDuvereCoin(reply.helperCoin);
        _popupStack.Push(() => CreateHelpedCouinReceivePopup(reply.helperCoin, reply.helperCount));
    }

    private void OnSpecial(SpecialLoginBonuses.ReceiveResponse reply)
    {
        foreach (var bonus in reply.SpecialLoginBonuses)
        {
            Data.Presents.Add(bonus.Presents);
            _popupStack.Push(() => CreateSpecialLoginBonusPopup(bonus));
        }
    }

    private void OnStartDash(LimitedLoginBonuses.StartDashReceiveResponse reply) =>
        AddSheet(reply, () => CreateStartDashLoginBonusPopup(reply));

    private void OnLimited(LimitedLoginBonuses.ReceiveResponse reply) => AddSheet(reply, () => CreateLimitedLoginBonusPopup(reply));

    private void AddSheet(LoginBonuses.SheetResponse reply, Action open)
    {
        if (reply.Present is not { } present)
            return;
        Data.Presents.Add(present.presentId, present);
        _popupStack.Push(open);
    }

    private void OnDaily(LoginBonuses.ReceiveResponse reply)
    {
        if (reply.Present is not { } present)
        {
            // The server's day can begin later than the player's. Until then, each visit to home asks again.
            if (_popupStack.TryPeek(out var first) && first == InformationPopup)
                _popupStack.Clear();
            Continue();
            return;
        }
        var parameter = new LoginBonusParamator { lastLoginBonusUpdatedAt = Data.Player.LoginBonusUpdatedAt };
        Data.Presents.AddPresent(present);
        Data.Achievement.RecordLogin();
        Data.Player.LoginBonusUpdatedAt = ServerTime.Now;
        IsShowingLoginBonusPopup = true;
        OpenSheet<LoginBonusPopupController>(reply, parameter);
    }

    private static void CreateHelpedCouinReceivePopup(int coin, int count) =>
        MessageDialogController.Create(new MessageDialogParameter("ヘルプ", $"{count}人ヘルプし\n{coin}ガチャpt獲得しました")
        {
            isNotifyParent = true,
            isUnasked = true,
        });

    private static void CreateSpecialLoginBonusPopup(SpecialLoginBonus bonus) =>
        PopupController.Create<SpecialLoginBonusPopupController>(new SpecialLoginBonusParamator(bonus));

    private static void CreateStartDashLoginBonusPopup(LimitedLoginBonuses.StartDashReceiveResponse reply) =>
        OpenSheet<StartDashLoginBonusPopupController>(reply, new StartDashLoginBonusPopupParameter { name = reply.Name });

    private static void CreateLimitedLoginBonusPopup(LimitedLoginBonuses.ReceiveResponse reply) =>
        OpenSheet<LimitedLoginBonusPopupController>(reply, new LimitedLoginBonusParamator { name = reply.Name });

    private static void OpenSheet<T>(LoginBonuses.SheetResponse reply, LoginSheetParameter parameter)
        where T : LoginSheetController
    {
        (parameter.loginBonuses, parameter.sheetIndex, parameter.nextBonus) = (reply.SheetItems, reply.SheetIndex, reply.NextItem);
        PopupController.Create<T>(parameter);
    }
}
