namespace Orvane;

/// <summary>Opens the gacha screen on the page of the given type.</summary>
public sealed class GachaParameter : ControllerParameter
{
    public GachaType type;
}
