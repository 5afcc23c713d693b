namespace Orvane;

/// <summary>The unit picker's parameter, which it hands on to the power-up and evolution popups.</summary>
public sealed class PartySelectParameter : PartyParameter
{
    public SelectType selectType;

    public enum SelectType
    {
        PowerUp = 0,
        Evolve = 1,
    }
}
