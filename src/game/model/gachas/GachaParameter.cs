namespace Orvane;

/// <summary>Opens the gacha screen on the tab of the given type.</summary>
public sealed class GachaParameter : ControllerParameter
{
    public GachaType type;

    /// <summary>The gacha whose page is shown. Without it, or if it is no longer on offer, that is the first page of the type.</summary>
    public int gachaId;

    public GachaParameter() { }

    public GachaParameter(GachaForm gacha) => (type, gachaId) = (gacha.gachaType, gacha.id);
}
