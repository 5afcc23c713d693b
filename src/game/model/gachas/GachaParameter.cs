namespace Orvane;

/// <summary>Opens the capsule machines on the page of one kind.</summary>
public sealed class GachaParameter : ControllerParameter
{
    public GachaType type;
}
