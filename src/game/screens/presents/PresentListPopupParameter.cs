namespace Orvane;

/// <summary>The outcome of one receipt from the present box. The dictionaries are keyed by unit id.</summary>
public sealed class PresentListPopupParameter : ControllerParameter
{
    public readonly Dictionary<int, Party> beforeCharacters = [];
    public readonly Dictionary<int, Party> afterCharacters = [];

    /// <summary>The grade-up count that each unit would have reached if there were no maximum.</summary>
    public readonly Dictionary<int, int> charaGradeUpCounts = [];
    public string message = "";
    public Action? onPushOkBtn;

    /// <summary>Empty for a warning.</summary>
    public IReadOnlyList<Present> Received { get; private set; } = [];

    public bool HasGradeUp => afterCharacters.Values.Any(
        party => party.gradeUpCount > 0 && beforeCharacters.GetValueOrDefault(party.Id) is not { IsMaxGradeUp: true });

    /// <summary>Whether a unit was exchanged for something else because it was already at its maximum grade-up.</summary>
    public bool HasGradeUpOver => afterCharacters.Values.Any(party => party.CurrentMaxGradeUpCount < charaGradeUpCounts[party.Id]);

    public void RecordBefore(IEnumerable<Present> presents)
    {
        foreach (var unit in Units(presents))
        {
            var owned = SetParties(unit, beforeCharacters);
            charaGradeUpCounts[unit.formId] = owned?.gradeUpCount ?? -1;
        }
    }

    public void RecordAfter(IReadOnlyList<Present> received)
    {
        Received = received;
        foreach (var unit in Units(received))
        {
            SetParties(unit, afterCharacters);
            charaGradeUpCounts[unit.formId] += unit.amount;
        }
    }

    private static IEnumerable<Present> Units(IEnumerable<Present> presents) =>
        presents.Where(present => present.formType == ResourceType.Party);

    private static Party? SetParties(Present unit, Dictionary<int, Party> copies)
    {
        var owned = GameData.Instance.Parties.Find(unit.formId);
        if (owned is not null)
            copies[unit.formId] = owned.Clone();
        return owned;
    }
}
