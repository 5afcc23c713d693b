using Orvane.Assets;
using Orvane.Parties;

namespace Orvane.Belongings;

/// <summary>The player's units and decks.</summary>
public sealed class PartyBelongings : FormBelongings<PartyForm, Party>
{
    private readonly Deck _deck = new();

    public Deck Deck => _deck;

    /// <summary>The unit that other players see and borrow. Its id is stored in the profile.</summary>
    public Party? Leader
    {
        get => Find(GameData.Instance.Player.LeaderPartyId);
        set => GameData.Instance.Player.LeaderPartyId = value?.Id ?? 0;
    }

    /// <summary>
    /// Adds an obtained unit. A duplicate is merged into the owned unit or, at the maximum grade, converted to a present or
    /// coins.
    /// </summary>
    /// <param name="partyLog">The server's count of how often it has been obtained, or 0 to count locally.</param>
    public Party Add(PartyForm form, int partyLog)
    {
        var party = Find(form);
        if (party is null)
        {
            party = new Party(form.id);
            Add(form, party);
            Leader ??= party;
        }
        else if (!party.IsMaxGradeUp)
        {
            party.LimitOver();
        }
        else if (party.IsSurplusPresent)
        {
            GameData.Instance.Presents.AddPresent(party.MaxGradeUpOverRarePresent);
        }
        else
        {
            ChangeToCoins(party);
        }

        party.gotTime = UnixTime.FromDateTime(ServerTime.Now);
        if (partyLog != 0)
            GameData.Instance.PartyLog.RecordParty(party.SpecForm.id, partyLog);
        else
            GameData.Instance.PartyLog.RecordParty(party.SpecForm.id);
        return party;
    }

    public override Party Add(PartyForm form) => Add(form, partyLog: 0);

    /// <summary>
    /// Replaces the contents with the list from the server, which holds every unit ever owned. Sold units go into the catalogue
    /// only, and unknown families are skipped.
    /// </summary>
    public override void Set(IEnumerable<Party> values)
    {
        var previous = Belongings.ToDictionary(party => party.Id);
        Clear();
        foreach (var received in values.Where(party => party.BelongingForm is not null))
        {
            // Open screens hold the instances, and would otherwise go on changing a copy that is no longer saved.
            var party = previous.GetValueOrDefault(received.Id)?.CopyFrom(received) ?? received;
            if (party.hasParty)
            {
                Add(party);
                Leader ??= party;
            }
            foreach (var spec in party.Form.Forms.Take(received.highestEvolvedCount + 1))
                GameData.Instance.PartyLog.RecordParty(spec!.id, party.partyLog);
        }
    }

    /// <summary>Removes a unit and pays its price, up to the balance caps.</summary>
    public void Sell(Party party)
    {
        GameData.Instance.Player.AddNormalCoinClamp(party.SellNormalCoinPrice);
        GameData.Instance.Player.AddMedalClamp(party.SellMedalPrice);
        Remove(party.Id);
        party.hasParty = false;
    }

    public void AddLeaderToRequest(Asset.DependencyMode dependencyMode)
    {
        if (dependencyMode != Asset.DependencyMode.None)
            Form.AddToRequest<PartyForm>(GameData.Instance.Player.LeaderPartyId, dependencyMode);
    }

    private static void ChangeToCoins(Party party)
    {
        Net.Instance.AddRequest(new ChangeCoinRequest(party.SellNormalCoin));
        Net.Instance.Request(Net.RequestingLevel.Should, LoadingType.Loading);
        GameData.Instance.Player.AddNormalCoinClamp(party.SellNormalCoin);
    }
}
