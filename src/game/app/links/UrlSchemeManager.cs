/*
 * Takes links from the device or the clipboard, has GameLink.Find parse them and acts by their
 * kind: it joins a room, accepts an invitation, shows an invitation's result or receives a gift.
 * OnFrame drives this: one link at a time waits in _link until IsMenuIdle holds, then OpenUrl
 * hands it to the method for its kind. A room link must pass CheckChapter before JoinMultiRoom,
 * and an accepted invitation ends in InvitesUrlScheme with the server's answer. Gifts also arrive
 * through AddressOpener.GiftOpened, without waiting in _link.
 */
using Orvane.Assets;

namespace Orvane;

/// <summary>
/// Opens the links that the game is started with or that the player pastes on a menu screen. A link waits until a menu screen is
/// idle, so it never interrupts a battle or the title's sign-in. Links contain codes, so only their kind is logged.
/// </summary>
public sealed class UrlSchemeManager : Component
{
    private const int FirstWorldId = 1;
    private const string InvitationTitle = "初相互フォロー";
    private const string InvalidLink = "URLが正しくありません。";

    private GameLink? _link;

    private static GameData Data => GameData.Instance;

    /// <summary>The condition of the gift. Players who have met it already have received theirs.</summary>
    private static string InvitationReward =>
        Data.Chapters.FindWorld(FirstWorldId)?.IsComplete() == true ? "" : "\nワールド1「rovivaro」をクリア\nすると報酬を獲得できます。";

    private static PrefabControllerActivator Activator => PrefabControllerActivator.SharedInstance;

    /// <summary>
    /// Without a root controller the pattern does not match, so this is false and a link keeps
    /// waiting.
    /// </summary>
    private static bool IsMenuIdle =>
        Activator is { CurrentRootController: MenuController { AcceptsLinks: true }, ActivateRequestIsAcceptable: true }
        && !Asset.IsLoading && !LoadingPopupController.Exists;

    /// <summary>Holds a link until it can be opened, in place of any earlier one. A text without a known link is ignored.</summary>
    public void OnTriggerOpenURL(string url) => _link = GameLink.Find(url) ?? _link;

    protected override void OnCreated() => AddressOpener.GiftOpened.Add(UrlSchemeGift);

    /// <summary>
    /// GiftOpened belongs to AddressOpener and not to this component, so without this it would go
    /// on calling a destroyed one.
    /// </summary>
    protected override void OnDestroyed() => AddressOpener.GiftOpened.Remove(UrlSchemeGift);

    protected override void OnFrame()
    {
        if (Game.Device.IncomingLinks.Take() is { } url)
            OnTriggerOpenURL(url);

        // While a text field has the focus, the paste key is left to that field. An empty
        // clipboard or a text without a link gives null, and the waiting link gets its turn below.
        var pasted = Game.Input.KeyWentDown(Input.PasteKey) && Game.Events.FocusedField is null
            && Activator.CurrentRootController is MenuController
                ? GameLink.Find(Game.Device.Clipboard.GetText() ?? "")
                : null;
        // A pasted link opens at any depth of the controller stack and leaves a waiting one in
        // place; a waiting link also needs a stack of exactly one.
        if (pasted is not null && IsMenuIdle)
        {
            OpenUrl(pasted);
        }
        else if (pasted is not null)
        {
            _link = pasted;
        }
        else if (_link is { } link && IsMenuIdle && Activator.ControllerStack.Count == 1)
        {
            // Cleared before opening, so that the next frame does not open the same link again.
            _link = null;
            OpenUrl(link);
        }
    }

    private void OpenUrl(GameLink? link)
    {
        if (link is not null)
            Game.Log.Info($"OnTriggerOpenURL: {link.GetType().Name}");
        switch (link)
        {
            case GameLink.Join room:
                MultiUrlScheme(room);
                break;
            case GameLink.Invitation invitation:
                AcceptInvitation(invitation.PlayerCode);
                break;
            case GameLink.InvitationResult result:
                InvitesUrlScheme(result.Status, result.Inviter);
                break;
            case GameLink.Gift gift:
                UrlSchemeGift(gift.Code);
                break;
        }
    }

    private static void MultiUrlScheme(GameLink.Join link) => CheckChapter(link, chapter => JoinMultiRoom(link, chapter));

    /// <summary>Continues with the player's record of the chapter, or with a new one for a guest who has not reached it.</summary>
    private static void CheckChapter(GameLink.Join link, Action<Chapter> completion)
    {
        // The order matters: a player's own record is looked up before the host's code is
        // compared. So a player's own link works if he has the chapter, and is refused if he does
        // not.
        if (Data.Player.GameStatus != GameStatus.PLAY)
        {
            DialogHelper.CreateDialog("エラー", "マルチプレイはチュートリアル完了後に遊ぶことができます。");
        }
        else if (link.RoomSizeType is not (RoomSizeType.Player2 or RoomSizeType.Player3) || !IsPlayedInRooms(link.ChapterId))
        {
            DialogHelper.CreateDialog("エラー", InvalidLink);
        }
        else if (Data.Chapters.Find(link.ChapterId) is { } own)
        {
            completion(own);
        }
        else if (link.MasterUserCode == Data.Player.Code)
        {
            DialogHelper.CreateDialog("エラー", InvalidLink);
        }
        else
        {
            // The form has to be added before the request that fetches it; the room is joined only
            // in the callback, possibly frames later.
            Form.AddToRequest<ChapterForm>(link.ChapterId, Asset.DependencyMode.WithChild);
            Asset.Request(() => completion(new Chapter(link.ChapterId)));
        }
    }

    /// <summary>
    /// Contains comes first, so an unknown number from a link is never loaded. A chapter without a
    /// form or a quest counts as not played in rooms.
    /// </summary>
    private static bool IsPlayedInRooms(int chapterId) =>
        Asset.Contains<ChapterForm>(chapterId) && Asset.Load<ChapterForm>(chapterId)?.Quest is { NetworkMode: not NetworkMode.Single };

    private static void JoinMultiRoom(GameLink.Join link, Chapter chapter)
    {
        var quest = QuestParameterFactory.Create(chapter.Type ?? QuestType.Others)!;
        quest.Chapter = chapter;
        quest.battleMode = BattleMode.Multi;
        quest.enterRoomType = EnterRoomType.CreateOrJoin;
        RoomInvitation.OpenRoomStandBy(quest, link.RoomName, link.RoomSizeType, link.MasterUserCode);
    }

    private static void AcceptInvitation(string code)
    {
        AcceptInvitationResponse? reply = null;
        // Next relies on the response handler having set reply, which is null until then.
        Net.Instance.AddRequest(new AcceptInvitationRequest(code), response => reply = response)
            .Next(() => InvitesUrlScheme(reply!.Status, reply.Name))
            .Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    private static void InvitesUrlScheme(string status, string inviter)
    {
        // Dialogs read markup, and anyone can write a link.
        var name = User.CleanName(inviter).Replace('<', '＜').Replace('>', '＞');
        // "already" names the inviter, while any other text but "success" says that he could not
        // be confirmed. Neither sends a request.
        if (status != "success")
        {
            DialogHelper.CreateDialog(
                InvitationTitle, status == "already" ? $"すでに{name}さんに招待されています。{InvitationReward}" : "招待者が確認できませんでした");
            return;
        }
        Net.Instance.AddRequest(new Presents.FindRequest(), reply => Data.Presents.Set(reply.Presents));
        FriendRefresh.AddRequests();
        // The dialog and the save wait in Next, so that the renewed user data is in place before
        // it is saved.
        Net.Instance.AddRequest(new Users.FindRequest(), reply => Data.PrepareUser(reply))
            .Next(() =>
            {
                DialogHelper.CreateDialog(InvitationTitle, $"{name}さんと相互フォローになりました。{InvitationReward}");
                Data.Save();
            })
            .Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    /// <summary>
    /// Runs for gift links and for GiftOpened alike. The presents are requested after the gift, so
    /// that the list can include it.
    /// </summary>
    private void UrlSchemeGift(string code) => Net.Instance
        .AddRequest(
            new UrlSchemeGifts.ReceiveRequest(code),
            gift => DialogHelper.CreateDialog("ギフト", $"{gift.Name}のギフトを{gift.Count}件受取ました。\nプレゼントBOXを確認ください。"))
        .AddRequest(new Presents.FindRequest(), reply => Data.Presents.Set(reply.Presents))
        .Request(Net.RequestingLevel.Must, LoadingType.Loading);
}
