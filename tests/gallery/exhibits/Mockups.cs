namespace Orvane.Gallery;

/// <summary>A screen built from the kit, for comparison with its mock-up.</summary>
public abstract class Mockup(string template, string picture) : Exhibit
{
    /// <summary>The cats' idle motion never stops.</summary>
    public override bool ComesToRest => false;

    public override void Build(GameObject sheet) => Make(template, sheet);

    public override IEnumerable<IEnumerable<string?>> Visit(Hand hand) => [Look(0.5, picture)];
}

public sealed class DialogMockup() : Mockup("gallery/dialog", "dialog");

public sealed class ListMockup() : Mockup("gallery/list", "list");

public sealed class DetailMockup() : Mockup("gallery/detail", "unit-detail-popup");

public sealed class UnitsMockup() : Mockup("gallery/units", "unit-list");

public sealed class HomeMockup() : Mockup("gallery/home", "home");
