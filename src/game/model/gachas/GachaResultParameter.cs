namespace Orvane;

/// <summary>The outcome of a draw: the parameter of the draw animation and of the result screen.</summary>
public sealed class GachaResultParameter : ControllerParameter
{
    public GachaType type;
    public GachaCountType countType;
    public GachaResultParty[] partyList = [];

    /// <summary>The offer's state after the draw.</summary>
    public Gacha gacha = new();

    public GachaResultParameter() { }

    public GachaResultParameter(Gacha gacha, GachaResultParty[] partyList)
    {
        (this.gacha, this.partyList) = (gacha, partyList);
        if (gacha.Form is { } form)
            (type, countType) = (form.gachaType, form.gachaCountType);
    }
}
