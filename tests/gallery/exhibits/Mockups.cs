namespace Orvane.Gallery;

/// <summary>A screen built from the kit, for comparison with its mock-up.</summary>
public abstract class Mockup(string template, string picture) : Exhibit
{
    /// <summary>The cats' idle motion never stops.</summary>
    public override bool BecomesIdle => false;

    public override void Build(GameObject sheet) => Instantiate(template, sheet);

    public override IEnumerable<IEnumerable<string?>> Script(InputDriver hand) => [WaitAndCapture(0.5, picture)];
}

public sealed class DialogMockup() : Mockup("gallery/dialog", "dialog");

public sealed class ListMockup() : Mockup("gallery/list", "list");

public sealed class DetailMockup() : Mockup("gallery/detail", "unit-detail-popup");

public sealed class UnitsMockup() : Mockup("gallery/units", "unit-list");

public sealed class HomeMockup() : Mockup("gallery/home", "home");
