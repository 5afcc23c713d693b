namespace Orvane.Prototype.DeckSelectSingles;

/// <summary>Who fights in the chosen battle, and its start. Nobody pays for it, and the server hears nothing.</summary>
public sealed class DeckSelectSingle : RootObject
{
    private const int MaxUnits = 6;
    private const int MaxPlayers = 3;

    private readonly Text _chapterLabel = null!;
    private readonly GameObject _userDeck = null!;
    private readonly Template _deckUnit = null!;

    private readonly List<Party?> _deckCharacters = [];
    private BattleParameter? _param;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (BattleParameter)parameter!;
        var form = _param.Chapter!.Form!;
        _chapterLabel.Content = form.DisplayName;
        foreach (var party in DeckOf(form).Take(MaxUnits))
            AddCharacter(party);
        base.WillAppear(parameter, completion);
    }

    /// <summary>Starts with the chapter's own cats, else with the player's and one more to help.</summary>
    private static Party?[] DeckOf(ChapterForm form)
    {
        if (form.constantDeck.Length > 0)
            return form.CreateDeckFromConstant();
        var parties = GameData.Instance.Parties;
        return [.. parties.Deck.Current, parties.Belongings.FirstOrDefault(party => !parties.Deck.Current.Contains(party))];
    }

    private void AddCharacter(Party? party)
    {
        _deckCharacters.Add(party);
        if (party is not null)
            _deckUnit.Make(_userDeck).Get<DeckUnit>()!.SetCharacter(party);
    }

    private void OnClickStartButton()
    {
        Netplay.Client.IsOffline = true;
        NetplayManager.Instance!.CreateRoom(new Dictionary<string, object?>(), MaxPlayers, _ =>
        {
            var shared = new BattleParameter.SharedProperty
            {
                ship = _param!.Chapter!.Form!.constantShip ?? GameData.Instance.Ships.Current,
                parties = new() { [0] = [.. _deckCharacters] },
            };
            NetplayPropertyUtil.SetRoomCustomProperty(BattleParameter.SharedProperty.Key, shared.Serialize());
            _param.sharedProperty = shared;
            BattleData.Set(_param);
            BattleData.Instance.Save(isUpdatingBattleDataBeforeSaving: false);
            PrefabControllerActivator.SharedInstance.Replace<BattleController>(_param, null);
        });
    }

    private void OnClickBackButton() => ClosePopup(notifyParent: false);
}
