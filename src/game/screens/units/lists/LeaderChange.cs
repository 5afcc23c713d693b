/*
 * Lets the player pick a new leader and applies the change locally before the server is asked. The
 * selection in the list is the only record of the pick: Candidate derives from it and from the
 * current leader, and decides whether there is anything to save. Both the select button and the
 * save question go through ChangeLeader, which puts the old leader back if the request is
 * cancelled.
 */
using Orvane.Users;

namespace Orvane.LeaderChanges;

/// <summary>The view of the leader change: the leader and the picked unit side by side, above the player's units.</summary>
public sealed class LeaderChange : RootObject, IEditingView
{
    private const string Title = "リーダー変更";

    private readonly PagedPartyList _list = null!;
    private readonly LeaderPanel _before = null!;
    private readonly LeaderPanel _after = null!;
    private readonly Button _selectBtn = null!;

    private static GameData Data => GameData.Instance;

    /// <summary>The picked unit, or null if that is the leader.</summary>
    private Party? Candidate => _list.Selected?.Party is { } party && party != Data.Parties.Leader ? party : null;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _list.SetPartyPages(
            Data.Parties.Belongings, new UIEvent<PartyIcon> { onPress = OnPressPartyIcon, onLongPress = OnLongPressPartyIcon });
        // Starts on the leader's own icon, so there is no candidate until another unit is pressed.
        _list.Selected = _list.Find(Data.Parties.Leader);
        ShowLeader();
        base.WillAppear(parameter, completion);
    }

    /// <summary>
    /// Runs leave at once if nothing is pending. Otherwise the popup decides: the first button
    /// leaves without a change, the second leaves after the change has gone through.
    /// </summary>
    public void AskToSave(Action leave)
    {
        if (Candidate is null)
        {
            leave();
            return;
        }
        PopupController.Create<CommonPopupController>(new CommonPopupParameter
        {
            title = Title,
            message = "変更は保存されていません。\r\nリーダーを変更して戻りますか?",
            FirstButtonText = "変更しない",
            SecondButtonText = "変更する",
            onPushFirstButton = leave,
            onPushSecondButton = () => ChangeLeader(leave),
            BackKeyOnlyCloses = true,
        });
    }

    /// <summary>
    /// Call it after the leader has been set. The selected icon is then the leader's, so the right
    /// panel is emptied and the button disabled to match a missing candidate.
    /// </summary>
    private void ShowLeader()
    {
        _before.SetCharacter(Data.Parties.Leader);
        _after.SetCharacter(null);
        _selectBtn.IsInteractable = false;
        foreach (var icon in _list.Icons)
            icon.SetLeader();
    }

    private void ChangeLeader(Action callback)
    {
        // Both values must be read before the assignment below. As soon as the picked unit is the
        // leader, Candidate returns null.
        var (before, party) = (Data.Parties.Leader, Candidate!);
        Data.Parties.Leader = party;
        Data.Achievement.RecordLeaderChange();
        Data.Save();
        ShowLeader();
        Net.Instance.AddRequest(new ChangeLeaderRequest(party.Id), onCancel: () => Restore(before));
        // Queued behind the request, so the caller's next step, such as closing the popup, does
        // not run ahead of it.
        Net.Instance.Next(callback);
        Net.Instance.Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    /// <summary>Shows the previous leader again after a change that was not sent.</summary>
    private void Restore(Party? leader)
    {
        Data.Parties.Leader = leader;
        _list.Selected = _list.Find(leader);
        ShowLeader();
    }

    private void Close() => ClosePopup(notifyParent: true);

    /// <summary>
    /// The selection moves after the unit's assets have been requested, since the right panel shows
    /// it animated. Pressing the leader's icon gives no candidate, which empties the panel and
    /// disables the button.
    /// </summary>
    private void OnPressPartyIcon(PartyIcon icon) => PartyHelper.RequestAssets(icon, () =>
    {
        _list.Selected = icon;
        _selectBtn.IsInteractable = Candidate is not null;
        _after.SetCharacter(Candidate);
    });

    private void OnLongPressPartyIcon(PartyIcon icon) => PartyDetailController.Show(icon.Party!, isMine: true);

    /// <summary>
    /// The button is enabled only while there is a candidate, which ChangeLeader takes for granted.
    /// </summary>
    private void OnPressSelectBtn() =>
        ChangeLeader(() => MessageDialogController.Create(new MessageDialogParameter(Title, "リーダーを変更しました") { onPushOkBtn = Close }));

    private void OnPressBackBtn() => AskToSave(Close);
}
