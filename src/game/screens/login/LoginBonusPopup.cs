namespace Orvane.LoginBonuses;

/// <summary>The daily sheet, with the guide naming today's reward and then the next.</summary>
public sealed class LoginBonusPopup : LoginSheetPopup
{
    /// <summary>A longer absence counts as a skipped day.</summary>
    private const double RegularDays = 1.05;

    private readonly Text _titleText = null!;
    private readonly Text _messageText = null!;
    private readonly DrRezo _drRezo = null!;
    private LoginBonusParamator _param = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (LoginBonusParamator)parameter!;
        _titleText.Content = $"{_param.sheetIndex + 1}日目ログインボーナス";
        _drRezo.Create();
        _drRezo.PlayOnce();
        _messageText.Content = Mention(GameText.Instance.sceneLoginBonusPopupMessageFirst, _param.Today);
        base.WillAppear(parameter, completion);
    }

    public override void Appear() => MusicHelper.PlayLoginBonusBGM();

    /// <summary>The voice for a first or a regular visit, or the one for a player who has skipped a day.</summary>
    public static string GetGreeting(DateTime lastBonus, DateTime now) =>
        lastBonus == UnixTime.FromUnixTime(0) || lastBonus.AddDays(RegularDays) > now ? "login1" : "login2";

    protected override void OnStamped() => SoundCVHelper.Play(GetGreeting(_param.lastLoginBonusUpdatedAt, ServerTime.Now));

    protected override void OnTapped()
    {
        _messageText.Content = Mention(GameText.Instance.sceneLoginBonusPopupMessageSecond, _param.nextBonus);
        _drRezo.SetDefaultAction("idle2");
        _drRezo.PlayDefalt();
        base.OnTapped();
    }

    protected override void OnPressCloseBtn()
    {
        base.OnPressCloseBtn();
        MusicHelper.PlayMainBGM();
    }
}
