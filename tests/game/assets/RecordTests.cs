using Orvane.Assets;

namespace Orvane.Tests;

public sealed class RecordTests : IDisposable
{
    private readonly TestGame _test = TestGame.With(Content.Of(
        ("records/GachaForm.1.json", """{ "id": 1, "kind": "Tutorial", "startDate": "2026-04-01 05:00", "endDate": "2026-04-08 05:00" }"""),
        ("records/PartyForm.1.json", """{ "id": 1 }"""),
        ("records/PartyForm.2.json", """{ "id": 2 }""")));

    /// <summary>Each row: the day it is, a day to come, whether the record holds then, and when to look again.</summary>
    [Theory]
    [InlineData("03-31 00:00", "04-01 05:00", false, "04-01 05:00")]
    [InlineData("03-31 00:00", "04-05 00:00", true, "04-01 05:00")]
    [InlineData("03-31 00:00", "03-31 12:00", false, "03-31 12:00")]
    [InlineData("04-02 00:00", "04-08 05:00", false, "04-08 05:00")]
    [InlineData("04-02 00:00", "04-03 00:00", true, "04-03 00:00")]
    [InlineData("04-09 00:00", "05-01 00:00", false, "05-01 00:00")]
    public void A_dated_record_begins_and_ends(string now, string day, bool holds, string next)
    {
        _test.Game.Time.Date = Day(now);
        var form = Asset.Load<GachaForm>(1)!;
        Assert.Equal(holds, form.InDuration(Day(day)));
        Assert.Equal(Day(next), form.GetNearInDuration(Day(day)));
    }

    [Fact]
    public void A_reference_remembers_its_record_until_that_is_gone()
    {
        var reference = new PartyContainer();
        Assert.Null(reference.Form);
        Assert.Equal("", reference.GetAssetName());
        reference.Set(1);
        var form = reference.Form;
        Assert.Same(form, reference.Form);
        form!.Dispose();
        Assert.True(Form.IsNull(form));
        reference.Set((PartyForm?)null);
        Assert.Equal(0, reference.Id);
    }

    [Fact]
    public void A_list_of_references_takes_each_record_once_and_none_twice()
    {
        var (one, two) = (Asset.Load<PartyForm>(1)!, Asset.Load<PartyForm>(2)!);
        var list = new PartyContainers();
        list.Add(0);
        list.Add(1);
        list.Union(one);
        list.Union([one, two, null, two]);
        // Only what was there before the call is looked at.
        Assert.Equal([1, 2, 2], list.Ids);
        list.Add(3);
        Assert.Equal([one, two, two, null], list.Forms);
        Assert.Equal([one, two, two], list.Existing);
    }

    [Fact]
    public void A_reference_to_an_asset_keeps_what_it_has_loaded()
    {
        _test.Game.Library.Add(Content.Of(("templates/A.xml", "<Template><Object/></Template>")));
        var reference = new GameObjectContainer("A.prefab");
        var template = reference.Asset;
        Assert.NotNull(template);
        reference.Clear();
        Assert.Same(template, reference.Asset);
        reference.ClearCache();
        Assert.Null(reference.Asset);
    }

    public void Dispose() => _test.Dispose();

    private static DateTime Day(string text) => DateTime.Parse("2026-" + text, null, System.Globalization.DateTimeStyles.AssumeLocal);
}
