namespace Orvane.TreasureSelects;

/// <summary>The component of lab/stars: a row of stars, of which the first few are lit.</summary>
public sealed class StarRow : Component
{
    private readonly Template _star = null!;
    private readonly Sprite _starOn = null!;
    private readonly Sprite _starOff = null!;

    public int Length { get; init; } = 3;

    public void Set(int lit) => ListHelper.Fill(
        Object, _star, Enumerable.Range(0, Length), (Picture star, int index) => star.Sprite = index < lit ? _starOn : _starOff,
        name: index => index < lit ? "LitStar" : "Star");
}
