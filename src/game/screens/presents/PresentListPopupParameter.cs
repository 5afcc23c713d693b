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
            SetParties(unit, beforeCharacters);
            SetBeforeCharaGradeUpCounts(unit);
        }
    }

    public void RecordAfter(IReadOnlyList<Present> received)
    {
        Received = received;
        foreach (var unit in Units(received))
        {
            SetParties(unit, afterCharacters);
            SetAfterCharaGradeUpCounts(unit);
        }
    }

    private static IEnumerable<Present> Units(IEnumerable<Present> presents) =>
        presents.Where(present => present.formType == ResourceType.Party);

    private static void SetParties(Present unit, Dictionary<int, Party> copies)
    {
        if (GameData.Instance.Parties.Find(unit.formId) is { } owned)
            copies[unit.formId] = owned.Clone();
    }

    /// <summary>A unit that is not owned starts at -1, because its first copy is not a grade-up.</summary>
    private void SetBeforeCharaGradeUpCounts(Present unit) =>
        charaGradeUpCounts[unit.formId] = beforeCharacters.GetValueOrDefault(unit.formId)?.gradeUpCount ?? -1;

    private void SetAfterCharaGradeUpCounts(Present unit) => charaGradeUpCounts[unit.formId] += unit.amount;
}
