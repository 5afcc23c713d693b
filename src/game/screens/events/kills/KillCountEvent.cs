namespace Orvane.KillCountEvents;

/// <summary>Shows the player's and everybody's kills on the way to their next rewards. Sharing them refills AP once a day.</summary>
public sealed class KillCountEvent : RootObject
{
    private const float VoiceDelay = 0.5f;

    private readonly Text _title = null!;
    private readonly DrRezo _drRezo = null!;
    private readonly GameObject _balloon = null!;
    private readonly Text _drRezoMessage = null!;
    private readonly KillCountGauge _personal = null!;
    private readonly KillCountGauge _all = null!;
    private readonly Button _TweetBtn = null!;
    private readonly Button _howToBtn = null!;

    private KillCountEventParameter _param = null!;
    private KillCountEventForm? _form;
    /// <summary>Null until the server has replied. The buttons that need it are disabled until then.</summary>
    private Orvane.KillCountEvent? _killCountEvent;
    private KillCountEventDrRezo? _rezo;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (KillCountEventParameter)parameter!;
        _form = Orvane.KillCountEvent.Current;
        _title.Content = _form?.Name ?? "イベントは終わりました";
        _howToBtn.IsInteractable = _form is not null;
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        MusicHelper.PlayMainBGM();
        Net.Instance.AddQuery(new FindRequest(), response => Show(response.killCountEvent));
        Net.Instance.Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    public void OnPressBackBtn() => _param.back();

    private void Show(Orvane.KillCountEvent? progress)
    {
        if (IsDestroyed || progress?.Form is not { } form)
            return;
        _killCountEvent = progress;
        SetTweet(progress);
        _all.Set(form, KillCountType.All, progress.AllKillCount);
        _personal.Set(form, KillCountType.Personal, progress.KillCount);
        _rezo = progress.FindRezo();
        if (_rezo is not null)
            SetDrRezoAnimation(_rezo);
    }

    private void SetTweet(Orvane.KillCountEvent progress) => _TweetBtn.IsInteractable = progress.Tweetable;

    private void SetDrRezoAnimation(KillCountEventDrRezo line)
    {
        _drRezo.SetDefaultAction(line.defaultAction);
        _drRezo.SetExecuteAction(line.executeAction);
        _drRezo.Create();
        _drRezo.Play();
        _balloon.ActiveSelf = true;
        _drRezoMessage.Content = line.message;
        SoundCVHelper.Play(line.cv, VoiceDelay);
    }

    private void OnPressTweet()
    {
        if (_killCountEvent is not { } progress)
            return;
        if (!progress.IsEnable)
        {
            DialogHelper.CreateDialog("エラー", "イベントは終わりました");
            return;
        }
        var text = $"「みんなでポムランズ」で{progress.KillCount}体撃破！\nみんなの撃破数「{progress.AllKillCount}」体達成！\n"
            + "一緒に「みんなでポムランズ」に参加しよう！\n#ミルフィ";
        ShareHelper.Share(new SharedPost(text, UrlFactory.InviteLink("twitter")), status =>
        {
            if (status is ShareStatus.Posted or ShareStatus.Copied)
                ApHeal(progress);
            else if (status == ShareStatus.NotImplemented)
                DialogHelper.CreateDialog("エラー", "Tweetに失敗しました。\nTweetは公式アプリのみ対応しています");
        });
    }

    private void ApHeal(Orvane.KillCountEvent progress)
    {
        Net.Instance.AddRequest(new TweetRequest(progress)).Next(() =>
        {
            progress.TweetedAt = ServerTime.Now;
            GameData.Instance.Player.Stamina.FullRecovery();
            GameData.Instance.Save();
            SoundFXHelper.Play("ApHeal");
            if (!IsDestroyed)
                SetTweet(progress);
        });
        Net.Instance.Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    private void OnPressReward(KillCountType type)
    {
        if (_killCountEvent is { } progress)
            PopupController.Create<KillCountEventRewardPopupController>(new KillCountEventRewardPopupParameter(progress, type));
    }

    private void OnPressPersonalReward() => OnPressReward(KillCountType.Personal);
    private void OnPressAllReward() => OnPressReward(KillCountType.All);

    private void OnPressHowTo() => EventHelper.ShowRules(_form!.RuleSprites);

    private void OnPressDrRezo()
    {
        if (_rezo is not null)
            SoundCVHelper.Play(_rezo.cv);
    }
}
