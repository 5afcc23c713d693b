namespace Orvane;

/// <summary>Opens the list of units that a <see cref="LimitOver"/> item can be used on.</summary>
public sealed class LimitOverSelectParameter : ControllerParameter
{
    public LimitOver.Type type;
}
