namespace Orvane;

public sealed class SlatePieceSelectParameter : ControllerParameter
{
    /// <summary>The pages in order; null is every slate of the collection.</summary>
    public List<Slate>? slateList;

    /// <summary>The slate to show first.</summary>
    public Slate? selectedSlate;

    internal int StartPage => Math.Max(0, slateList!.FindIndex(slate => slate.Id == selectedSlate?.Id));
}
