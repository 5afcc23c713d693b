namespace Orvane.Invites;

public sealed class Invite : RootObject
{
    private readonly Text _inviteText = null!;
    private readonly Text? _linkNote;

    public override void Appear()
    {
        MusicHelper.PlayMainBGM();
        if (!ClientConfig.HasPublicServer)
            _linkNote?.Content = "友だちとは、同じサーバーで遊びます（READMEへ）";
        SetInviteText();
    }

    public void SetInviteText() => Net.Instance
        .AddQuery(new FindRequest(), reply => _inviteText.Content = $"初相互フォロー招待成立人数  {reply.InvitesCount} / {reply.MaxInvitesCount}")
        .Request(Net.RequestingLevel.Must, LoadingType.Loading);

    private void OnPressLine() => AddressOpener.Open(UrlFactory.LineInviteURL);
    private void OnPressTwitter() => AddressOpener.Open(UrlFactory.TwitterInviteURL);
    private void OnPressEmail() => AddressOpener.Open(UrlFactory.MailInviteURL);
    private void OnPressCheckInvite() => PopupController.Create<InviteCheckPopupController>();
    private void OnPressHelp() => PopupController.Create<InviteHelpPopupController>();
}
