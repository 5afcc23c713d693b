/*
 * Shows a battle's deck as tiles and starts the battle in an offline room. DeckOf supplies the
 * deck both for the tiles and for QuickStart, so the two follow the same rule. QuickStart is
 * static and takes the chapter from its parameter, which lets the chapter and lobby screens start
 * a battle without this popup. Pressing a tile opens the deck editor only while IsUseUserDeck is
 * on.
 */
namespace Orvane.Prototype.DeckSelectSingles;

/// <summary>Shows the deck for the chosen battle and starts it, at no cost and without contacting the server.</summary>
public sealed class DeckSelectSingle : RootObject
{
    /// <summary>
    /// The helper's index, directly after the player's own slots; MaxUnits counts the helper too.
    /// </summary>
    private const int FriendIndex = Consts.DeckPartyCount;
    private const int MaxUnits = FriendIndex + 1;
    private const int MaxPlayers = 3;

    private readonly Text _chapterLabel = null!;
    private readonly GameObject _userDeck = null!;
    private readonly GameObject _friendDeck = null!;
    private readonly Template _deckUnit = null!;

    private BattleParameter? _param;

    /// <summary>Starts the battle with the default deck, without showing the popup.</summary>
    public static void QuickStart(BattleParameter parameter)
    {
        // Set before CreateRoom, so that the room is created offline.
        Netplay.Client.IsOffline = true;
        NetplayManager.Instance!.CreateRoom(new Dictionary<string, object?>(), MaxPlayers, _ =>
        {
            var form = parameter.Chapter!.Form!;
            var shared = new BattleParameter.SharedProperty
            {
                ship = form.constantShip ?? GameData.Instance.Ships.Current,
                parties = new() { [0] = DeckOf(form) },
            };
            NetplayPropertyUtil.SetRoomCustomProperty(BattleParameter.SharedProperty.Key, shared.Serialize());
            // Filled in before BattleData.Set, which receives this parameter. The room holds the
            // serialized form of the same data.
            parameter.sharedProperty = shared;
            BattleData.Set(parameter);
            BattleData.Instance.Save(isUpdatingBattleDataBeforeSaving: false);
            Frameworks.Controller.Create<BattleController>(parameter);
        });
    }

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (BattleParameter)parameter!;
        var form = _param.Chapter!.Form!;
        _chapterLabel.Content = form.DisplayName;
        // Numbered before the empty slots are dropped, so the remaining cats keep their slots and
        // the helper still goes to _friendDeck.
        foreach (var (slot, party) in DeckOf(form).Index().Where(entry => entry.Item is not null))
        {
            var tile = _deckUnit.Instantiate(slot < FriendIndex ? _userDeck : _friendDeck).Get<DeckUnit>()!;
            tile.SetCharacter(party);
            tile.Object.Name = nameof(DeckUnit);
            if (GameData.Instance.IsUseUserDeck)
                tile.Button.Press.Add(OnClickDeckUnit);
        }
        base.WillAppear(parameter, completion);
    }

    /// <summary>The chapter's fixed deck if it has one; otherwise the player's deck plus one helper.</summary>
    internal static Party?[] DeckOf(ChapterForm form)
    {
        // A fixed deck is cut to MaxUnits entries, the helper's place included.
        if (form.constantDeck.Length > 0)
            return [.. form.CreateDeckFromConstant().Take(MaxUnits)];
        var parties = GameData.Instance.Parties;
        // The helper is the first owned cat outside the deck, or null if there is none. It lands
        // at FriendIndex only if Current has an entry for each slot, empty ones included.
        return [.. parties.Deck.Current, parties.Belongings.FirstOrDefault(party => !parties.Deck.Current.Contains(party))];
    }

    private void OnClickDeckUnit() => PrefabControllerActivator.SharedInstance.Replace<DeckEditController>(_param, null);

    private void OnClickStartButton() => QuickStart(_param!);

    private void OnClickBackButton() => ClosePopup(notifyParent: false);
}
