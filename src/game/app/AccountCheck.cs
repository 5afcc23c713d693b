using Orvane.Nets;

namespace Orvane;

/// <summary>
/// Runs before the title signs in, so that a lost account is never replaced silently. The hosted server hands its owner's account
/// back; where that is not possible, the player decides whether to start over.
/// </summary>
public static class AccountCheck
{
    /// <param name="title">The check is abandoned if this is destroyed while the server starts.</param>
    /// <param name="signIn">Runs when the game has a usable account or should create one.</param>
    public static void Run(Component title, Action signIn)
    {
        var account = AccountData.Instance;
        if (Config.Load().HostedServer is not { } server)
        {
            if (account.IsUsable || !AccountData.IsExpected)
                signIn();
            else
                OfferToStartOver("この端末のアカウントを\n読み込めませんでした。");
            return;
        }

        var (clientId, isStartingOver) = (account.clientId, AccountData.IsStartingOver);
        Game.Current.Jobs.Run(() => server.Open(clientId, isStartingOver), (status, error) =>
        {
            if (error is not null)
                Game.Current.Log.Error("The hosted server failed to start.", error);
            if (!title.IsAlive())
                return;
            if (status is { Problem: null })
                Apply(status, signIn);
            else
                AskOrQuit(status?.Problem ?? Error.InternalServerError, "再接続する", ButtonType.OkIcon, () => Run(title, signIn));
        });
    }

    private static void Apply(HostedServerStatus status, Action signIn)
    {
        if (status.Account is var (clientId, secret))
        {
            AccountData.Instance.Adopt(clientId, secret);
        }
        else if (AccountData.Instance.IsUsable || AccountData.IsExpected)
        {
            OfferToStartOver(status switch
            {
                { HasMoved: true } => "このアカウントは、\n別の端末に引っこしました。",
                { WasRepaired: true } => "セーブデータが壊れていて、\n復元できませんでした。",
                _ => "このアカウントのセーブデータが\n見つかりませんでした。",
            });
            return;
        }

        if (!status.WasRepaired)
        {
            signIn();
            return;
        }
        const string message = "セーブデータが壊れていたため、\nバックアップから復元しました。\n直前の進行が戻っている場合があります。";
        MessageDialogController.Create(new MessageDialogParameter("データ復元", message) { onPushOkBtn = signIn, isUnasked = true });
    }

    private static void OfferToStartOver(string reason) =>
        AskOrQuit(reason + "\nゲームを初めから開始しますか？", "初めから", ButtonType.RiskIcon, LocalPlayer.StartOver);

    private static void AskOrQuit(string message, string button, ButtonType type, Action action) =>
        PopupController.Create<CommonPopupController>(new CommonPopupParameter
        {
            title = "エラー",
            message = message,
            FirstButtonText = "終了する",
            onPushFirstButton = Game.Current.Quit,
            SecondButtonText = button,
            SecondButtonType = type,
            onPushSecondButton = action,
            IsBlockBackKey = true,
            isUnasked = true,
        });
}
