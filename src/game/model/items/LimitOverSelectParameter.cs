namespace Orvane;

/// <summary>Opens the choice of the units that an item lets grow beyond their limit.</summary>
public sealed class LimitOverSelectParameter : ControllerParameter
{
    public LimitOver.Type type;
}
