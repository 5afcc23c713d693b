/*
 * Carries the title view's restriction, which is None unless it is set.
 */
namespace Orvane;

public sealed class TitleParameter : ControllerParameter
{
    public Restriction restriction;

    public enum Restriction
    {
        None = 0,

        /// <summary>Hides the developer buttons.</summary>
        TapToStartOnly = 1,
    }
}
