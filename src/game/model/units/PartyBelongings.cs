using Orvane.Assets;
using Orvane.Parties;

namespace Orvane.Belongings;

/// <summary>The player's units, with his decks.</summary>
public sealed class PartyBelongings : FormBelongings<PartyForm, Party>
{
    private readonly Deck _deck = new();

    public Deck Deck => _deck;

    /// <summary>The unit that others see and borrow; the profile names it.</summary>
    public Party? Leader
    {
        get => Find(GameData.Instance.Player.LeaderPartyId);
        set => GameData.Instance.Player.LeaderPartyId = value?.Id ?? 0;
    }

    /// <summary>The player got one: it is new, or it joins the one that he has, or it becomes a present or coins.</summary>
    /// <param name="partyLog">How often he has got one, when the server said so.</param>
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
        else if (party.IsOverRare)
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
    /// Takes over the server's list. It names every unit that the player ever had; those that he sold fill the catalogue. A family that
    /// the game no longer knows is left out.
    /// </summary>
    public override void Set(IEnumerable<Party> values)
    {
        Clear();
        foreach (var party in values.Where(party => party.BelongingForm is not null))
        {
            if (party.hasParty)
            {
                Add(party);
                Leader ??= party;
            }
            if (party.IsEvolved)
                GameData.Instance.PartyLog.RecordParty(party.Form.BaseSpecForm!.id, party.partyLog);
            GameData.Instance.PartyLog.RecordParty(party.SpecForm.id, party.partyLog);
        }
    }

    /// <summary>Pays for a unit and lets it go. A purse that is nearly full takes what it can.</summary>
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
