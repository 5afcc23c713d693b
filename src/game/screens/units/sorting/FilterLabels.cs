namespace Orvane.PartySorts;

/// <summary>The names and icons of a filter's choices, indexed by the values of its enum. One choice stands for all others.</summary>
public sealed record FilterLabels(string[] Labels, string[] ShortLabels, string IconTable, int AllIdx)
{
    /// <summary>The full name of a single choice, or the short names of several. No choice means all.</summary>
    public string SetSelectButtonText(IReadOnlyCollection<int> chosen) => chosen.Count switch
    {
        0 => Labels[AllIdx],
        1 => Labels[chosen.First()],
        _ => string.Concat(chosen.Order().Select(index => ShortLabels[index])),
    };
}
