/*
 * Shows the leader and the player's data, and handles the name change, achievements, party details
 * and sharing. SetLeader fills the whole view from GameData; it runs on appearing, through
 * ReAppear, and from ProfileController when a popup above the screen closes. OnTypedPlayerName
 * cleans a new name in the field, and OnChangedPlayerName sends it to the server and stores it
 * once the answer is there.
 */
using Orvane.Users;

namespace Orvane.Profiles;

/// <summary>The view of the profile screen: the leader cat, the player's name and the player code.</summary>
public sealed class Profile : RootObject
{
    private readonly GameObject _partyRoot = null!;
    private readonly Picture _partyFrame = null!;
    private readonly Picture _partyIcon = null!;
    private readonly Text _partyLevel = null!;
    private readonly Picture _partyType = null!;
    private readonly Text _partyName = null!;
    private readonly Picture[] _rarityStar = null!;
    private readonly TextField _playerName = null!;
    private readonly Text _playerId = null!;
    private readonly CaptureTweetHelper _captureTweetHelper = null!;

    private static User Player => GameData.Instance.Player;
    /// <summary>
    /// The view needs a leader to be set, since SetLeader reads its form and level.
    /// </summary>
    private static Party Leader => GameData.Instance.Parties.Leader!;
    private static string PlatformName => GameSocial.Instance.PlatformName;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        SetLeader();
        base.WillAppear(parameter, completion);
    }

    public void ReAppear() => SetLeader();

    /// <summary>
    /// Also puts the stored name back into the field, so an entry that has not been sent is
    /// dropped.
    /// </summary>
    public void SetLeader()
    {
        PartyHelper.CreateFlipbook(_partyRoot, Leader);
        UnitTile.SetFrame(_partyFrame, Leader.SpecForm.rarity);
        PartyHelper.SetLevel(_partyLevel, Leader);
        PartyHelper.SetIcon(_partyIcon, Leader);
        PartyHelper.SetUnitTypeIcon(_partyType, Leader);
        PartyHelper.SetTitleName(_partyName, Leader);
        PartyHelper.SetRarityStars(_rarityStar, Leader);
        _playerName.Content = Player.Name;
        _playerId.Content = Player.Code;
    }

    private void OnClickCopyButton() => ClipboardHelper.Copy(_playerId.Content);
    private void OnClickChangeButton() => _playerName.Focus();

    /// <summary>
    /// Works on the field rather than on the argument, so the cleaned text replaces what was typed.
    /// </summary>
    private void OnTypedPlayerName(string name) => UIHelper.CleanName(_playerName);

    private void OnChangedPlayerName(string name)
    {
        // An empty entry brings back the old name. The next check reads the field and not the
        // argument, so it returns without a request for an emptied entry as well as for an
        // unchanged one.
        if (name.Length == 0)
            _playerName.Content = Player.Name;
        if (_playerName.Content == Player.Name)
            return;
        var request = new ChangeNameRequest();
        request.SetName(name);
        Net.Instance.AddRequest(request, _ =>
        {
            // The local name, the save data and the header change only after the server's answer;
            // cancelling just restores the field. The header may be missing and is then skipped.
            Player.Name = name;
            GameData.Instance.Save();
            MenuController.Menu?.Header?.SetName(name);
        }, onCancel: () => _playerName.Content = Player.Name).Request(Net.RequestingLevel.Must);
    }

    private void OnClickAchievementButton()
    {
        if (GameSocial.Instance.IsDisconnected)
        {
            ShowNotice($"{PlatformName}と接続していません。\nゲーム設定から{PlatformName}接続を\nONにしてください。");
            return;
        }
        GameSocialAchievement.SyncUnlockAchievements();
        LoadingPopupController.Create(GetType(), null);
        GameSocial.Instance.ShowAchievementsUI(isShown =>
        {
            if (!isShown)
                CreateGameSocialAuthErrorPopup();
            // Runs whether or not the achievements could be shown, because the loading popup would
            // otherwise stay open.
            LoadingPopupController.Complete(GetType());
        });
    }

    private static void CreateGameSocialAuthErrorPopup()
    {
        GameSocial.Instance.SetDisable(true);
        ShowNotice($"{PlatformName}との接続に失敗しました");
    }

    private static void ShowNotice(string message) => DialogHelper.CreateDialog(PlatformName, message);

    private void OnLongPressIcon() => OnLongPressPartyIcon(Leader);

    private void OnLongPressPartyIcon(Party party) => PartyDetailController.Show(party, isMine: true);

    private void OnPressTweet() => _captureTweetHelper.Tweet($"\n\nID {Player.Code}\n#ミルフィ", "profile.png", ClientConfig.SiteUrl);
}
