using System.Text.Json.Serialization;
using Orvane.Calendar;

namespace Orvane.Server;

/// <summary>When a gacha is offered and what it yields. The draw and the published rates both come from <see cref="Rates"/>.</summary>
internal sealed record GachaOffer(int Id, GachaOffer.Group[] Shares)
{
    private const int RateUpWeight = 3;

    public Recurrence When { get; init; } = Recurrence.Always;

    /// <summary>Cats that are three times as likely as the others of their rarity.</summary>
    public int[] RateUp { get; init; } = [];

    /// <summary>Cats that no permanent gacha yields.</summary>
    public int[] Guests { get; init; } = [];

    /// <summary>A present that comes with each draw.</summary>
    public Extra? Omake { get; init; }

    /// <summary>The rarity of the last cat of the draw that completes the record's ceiling cycle.</summary>
    public int CeilStars { get; init; }

    /// <summary>Each cat's chance in percent, for one capsule of a draw.</summary>
    public IEnumerable<Rate> Rates(Capsule capsule) =>
        from rarity in Shares
        let share = capsule switch
        {
            Capsule.Ceiling => rarity.Stars == CeilStars ? 100 : 0,
            Capsule.Last => rarity.LastShare ?? rarity.Share,
            _ => rarity.Share,
        }
        where share > 0
        from cat in rarity.Cats
        select new Rate(cat, rarity.Stars, share * WeightOf(cat) / rarity.Cats.Sum(WeightOf));

    public int Draw(Capsule capsule, Random random)
    {
        var rates = Rates(capsule).ToArray();
        var at = random.NextDouble() * rates.Sum(rate => rate.Percent);
        var index = 0;
        while (index < rates.Length - 1 && at >= rates[index].Percent)
            at -= rates[index++].Percent;
        return rates[index].Cat;
    }

    private int WeightOf(int cat) => RateUp.Contains(cat) ? RateUpWeight : 1;

    internal enum Capsule
    {
        Ordinary,
        /// <summary>The last one of a multiple draw.</summary>
        Last,
        /// <summary>The last one of the draw that completes a ceiling cycle.</summary>
        Ceiling,
    }

    /// <param name="Share">The rarity's rate in percent.</param>
    /// <param name="LastShare">The rate for the last cat of a multiple draw.</param>
    internal sealed record Group(
        int Stars, double Share, [property: JsonConverter(typeof(CatPoolConverter))] int[] Cats, double? LastShare);

    internal sealed record Extra(ResourceType Type, int FormId, int Amount);

    internal readonly record struct Rate(int Cat, int Stars, double Percent);
}
