using Orvane.Gachas;

namespace Orvane;

/// <summary>The last draw, saved from the moment it is requested until the player has seen its result.</summary>
public sealed class GachaResultData() : SingleData<GachaResultData>(SaveKey)
{
    public const string SaveKey = "gachaResultData";

    private Gacha _gacha = new();
    private GachaType _type;
    private GachaCountType _countType;
    private GachaResultParty[] _partyList = [];

    public Gacha Gacha => _gacha;
    public GachaType Type => _type;
    public GachaCountType CountType => _countType;
    public GachaResultParty[] PartyList => _partyList;

    /// <summary>Whether a draw was requested and its response has not arrived. The server may or may not have applied it.</summary>
    public bool IsPending => Exists() && _partyList.Length == 0;

    public void Set(GachaResultParameter parameter) =>
        (_gacha, _type, _countType, _partyList) = (parameter.gacha, parameter.type, parameter.countType, parameter.partyList);

    public GachaResultParameter GetParameter() => new() { gacha = _gacha, type = _type, countType = _countType, partyList = _partyList };

    /// <summary>Call before requesting a draw, so that <see cref="Recover"/> can find its result if the game exits meanwhile.</summary>
    public void SavePending(Gacha gacha)
    {
        Set(new GachaResultParameter(gacha, []));
        Save();
    }

    /// <summary>
    /// Asks the server for the result of a pending draw, and removes the record if the draw never took place. The player's data must be
    /// synchronised, so that it already includes the units and the payment.
    /// </summary>
    public void Recover(Action completion) => Net.Instance
        .AddRequest(new LastDrawRequest(_gacha), Restore, onCancel: () =>
        {
            Remove();
            completion();
        })
        .Next(completion)
        .Request(Net.RequestingLevel.Must);

    private void Restore(LastDrawResponse reply)
    {
        if (reply.gacha is null)
        {
            Remove();
            return;
        }
        var parties = GameData.Instance.Parties;
        Set(new GachaResultParameter(reply.gacha, [.. reply.Units.Select(unit => new GachaResultParty
        {
            Party = parties.Find(unit.PartyId) ?? new Party(unit.PartyId),
            IsNew = unit.IsNew,
            Selled = unit.WasSold,
            Count = unit.GradeUpCount,
            IsMaxGradeUp = unit.IsSurplus,
        })]));
        Save();
        // The synchronised data holds the units and the payment, but only the client counts for missions.
        _gacha.Form?.RecordDraw(reply.Units.Length);
        if (reply.Units.Count(unit => unit.IsNew) is > 0 and var newUnits)
            GameData.Instance.Achievement.RecordDictionaryCount(newUnits);
        foreach (var unit in reply.Units.Where(unit => !unit.IsSurplus))
        {
            if (parties.Find(unit.PartyId) is { } party && unit.GradeUpCount == party.CurrentMaxGradeUpCount)
                GameData.Instance.Achievement.RecordPartyMaxGradeUp(party);
        }
        GameData.Instance.Save();
    }
}
