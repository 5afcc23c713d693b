/*
 * Builds the list of rates from the server's reply, which the controller must have received before
 * WillAppear. It first activates the sections that the reply names, then creates an entry per
 * unit, then the lines and the rate texts. SectionOf links star numbers to sections throughout.
 */
using Orvane.Gachas;

namespace Orvane.GachaDetails;

/// <summary>The view of the rates: each rarity's rate, then the featured units, then the other units by rarity.</summary>
public sealed class GachaDetail : RootObject
{
    private readonly GameObject _limited = null!;

    /// <summary>The sections of the rarities, from five stars down.</summary>
    private readonly GameObject[] _rarities = null!;
    private readonly GachaRate _gachaRate = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var rates = GetController<GachaDetailController>().probabilityResponse;
        for (var stars = 1; stars <= _rarities.Length; stars++)
            SectionOf(stars).ActiveSelf = rates.gachaGroupDetails.Exists(group => group.groupName.Contains($"★{stars}"));

        var units = rates.gachaBallDetails.Select(ball => (Ball: ball, Party: new Party(ball.partyId)));
        // The sort is stable, so units of equal rarity keep the order of the reply.
        foreach (var (ball, party) in units.OrderByDescending(unit => unit.Party.SpecForm.rarity))
            CreateUnit(ball, party);
        MakeUnderLine(rates.gachaGroupDetails);
        _gachaRate.SetText(rates.gachaGroupDetails);
        base.WillAppear(parameter, completion);
    }

    /// <summary>
    /// Counts from the end: with five sections, 5 gives index 0 and 1 gives index 4. A number
    /// outside 1 to the length throws.
    /// </summary>
    private GameObject SectionOf(int stars) => _rarities[^stars];

    private GameObject Create(string template, GameObject section) => GetAsset<Template>(template)!.Instantiate(section);

    private void CreateUnit(GachaBallDetail ball, Party party)
    {
        var rarity = party.SpecForm.rarity;
        var isFeatured = ball.appearanceRateUp || ball.limitedPeriod;
        // One featured unit is enough to show the section, and later ordinary units do not hide it
        // again.
        _limited.ActiveSelf |= isFeatured;
        var section = isFeatured ? _limited : SectionOf((int)rarity);
        // Featured units get the large panel whatever their rarity; others need at least
        // SuperRare, or they get a plain label.
        if (isFeatured || rarity >= RarityType.SuperRare)
            Create("UnitPanel", section).Get<GachaUnitPanel>()!.Set(party, ball);
        else
            Create("UnitLabel", section).Get<GachaUnitLabel>()!.Set(party, ball);
    }

    private void MakeUnderLine(List<GachaGroupDetail> groups)
    {
        // Maps two runs of ids onto the same stars. With five sections, ids 2 and 7 both give 2,
        // and 5 and 10 both give 5, so Distinct keeps a section from getting two lines.
        var rarities = groups.Where(group => group.groupId is >= 1 and <= 10).Select(group => (group.groupId - 1) % _rarities.Length + 1);
        foreach (var stars in rarities.Distinct())
            Create("Line", SectionOf(stars));
        Create("Line", _limited);
    }
}
