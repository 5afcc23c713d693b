namespace Orvane;

public sealed class TitleParameter : ControllerParameter
{
    public Restriction restriction;

    public enum Restriction
    {
        None = 0,

        /// <summary>Nothing for developers.</summary>
        TapToStartOnly = 1,
    }
}
