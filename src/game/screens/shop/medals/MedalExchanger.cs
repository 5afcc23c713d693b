/*
 * Shows the medal offers held in the shared GameData, split into three lists by gift type.
 * WillAppear builds them from the data at hand, and Appear asks the server for new ones if any
 * offer has ended. Reload stores the reply, requests the assets and lets ReSet rebuild the view
 * afterwards. Rows call ShowIfEnded before they open a detail, so an ended offer leads to the same
 * reload.
 */
using System.Globalization;

namespace Orvane.MedalExchangers;

/// <summary>The view of the medal exchange: this month's units, the other units and the items, each on a tab.</summary>
public sealed class MedalExchanger : RootObject
{
    private readonly Text _medalText = null!;
    private readonly GameObject _monthlyPartyScrollContent = null!;
    private readonly GameObject _partyScrollContent = null!;
    private readonly GameObject _otherScrollContent = null!;
    private readonly GameObject _emptyNotice = null!;
    private readonly GameObject _balloon = null!;
    private readonly Text _balloonText = null!;

    private static MedalGifts Gifts => GameData.Instance.MedalGifts;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        ReSet();
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        MusicHelper.PlayMainBGM();
        if (Gifts.Values.Any(gift => !gift.enabled))
            Reload();
    }

    /// <summary>If the offer has ended while it was shown, tells the player, then shows the current ones. Returns whether it has.</summary>
    public static bool ShowIfEnded(MedalGift gift)
    {
        if (gift.enabled)
            return false;
        MessageDialogController.Create(new MessageDialogParameter("メダル交換", "この品の交換は終わりました")
        {
            onPushOkBtn = () => GetInstance<MedalExchanger>()?.Reload(),
        });
        return true;
    }

    /// <summary>Rebuilds the lists and the balance from the player's data.</summary>
    public void ReSet()
    {
        // Only the monthly list has a notice for when it is empty.
        Fill(_monthlyPartyScrollContent, "PartyGiftPrefab", MedalGiftType.MonthlyUnitGifts, _emptyNotice);
        Fill(_partyScrollContent, "PartyGiftPrefab", MedalGiftType.UnitGifts);
        Fill(_otherScrollContent, "DefaultGiftPrefab", MedalGiftType.OtherGifts);
        SetBalloon();
        UIHelper.SetNumber(_medalText, GameData.Instance.Player.Medal);
    }

    private void Reload() => Net.Instance.AddRequest(new MedalExchangeGifts.FindRequest(), reply =>
    {
        // The new gifts must be stored before AddToRequest, which queues assets for the gifts
        // held. ReSet is the callback of the asset request, so the rows are not built before their
        // assets have been asked for.
        Gifts.Set(reply);
        Gifts.AddToRequest(Asset.DependencyMode.WithChild);
        Asset.Request(ReSet, dontShowLoading: false, Controller.PrefabAssetName);
    }).Request(Net.RequestingLevel.Must, LoadingType.Loading);

    /// <summary>
    /// Ships the player already owns are left out, and the rest appear in reverse: gifts 1, 2 and 3
    /// are listed as 3, 2, 1.
    /// </summary>
    private void Fill(GameObject content, string template, MedalGiftType type, GameObject? emptyNotice = null) => ListHelper.Fill(
        content, GetAsset<Template>(template)!, Gifts.Get(type).Where(gift => !gift.IsOwnedShip).Reverse(),
        (Gift row, MedalGift gift) => row.SetPanel(gift, isPickUpGift: type == MedalGiftType.MonthlyUnitGifts),
        emptyNotice, name: gift => $"Gift{gift.id}");

    private void SetBalloon()
    {
        // A default end time means that none is set. It is dropped because it would be the
        // smallest value and win the Min below.
        var ends = Gifts.Get(MedalGiftType.MonthlyUnitGifts).Select(gift => gift.pickupEndTime).Where(end => end != default).ToArray();
        _balloon.ActiveSelf = ends.Length > 0;
        // The earliest end counts: with ends on 15 and 30 June the balloon says 6/15. The
        // invariant culture keeps the slash, which other cultures may replace by their own date
        // separator.
        if (ends.Length > 0)
            _balloonText.Content = $"今月のネコは {ends.Min().ToString("M/d", CultureInfo.InvariantCulture)}まで！";
    }
}
