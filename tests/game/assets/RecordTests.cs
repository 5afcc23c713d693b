using Orvane.Assets;

namespace Orvane.Tests;

public sealed class RecordTests : IDisposable
{
    private readonly TestGame _test = TestGame.With(TestContent.Of(
        ("records/GachaForm.1.json", """{ "id": 1, "kind": "Tutorial", "startDate": "2026-04-01 05:00", "endDate": "2026-04-08 05:00" }"""),
        ("records/PartyForm.1.json", """{ "id": 1 }"""),
        ("records/PartyForm.2.json", """{ "id": 2 }""")));

    /// <summary>Each row: the current time, a later time, whether the record is active then, and the expected next check.</summary>
    [Theory]
    [InlineData("03-31 00:00", "04-01 05:00", false, "04-01 05:00")]
    [InlineData("03-31 00:00", "04-05 00:00", true, "04-01 05:00")]
    [InlineData("03-31 00:00", "03-31 12:00", false, "03-31 12:00")]
    [InlineData("04-02 00:00", "04-08 05:00", false, "04-08 05:00")]
    [InlineData("04-02 00:00", "04-03 00:00", true, "04-03 00:00")]
    [InlineData("04-09 00:00", "05-01 00:00", false, "05-01 00:00")]
    public void A_dated_record_reports_its_period_and_next_change(string now, string day, bool holds, string next)
    {
        _test.Game.Time.Date = Day(now);
        var form = Asset.Load<GachaForm>(1)!;
        Assert.Equal(holds, form.InDuration(Day(day)));
        Assert.Equal(Day(next), form.GetNearInDuration(Day(day)));
    }

    [Fact]
    public void A_record_reference_caches_its_record_until_it_is_unloaded()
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
    public void A_reference_list_skips_invalid_ids_and_records_it_already_has()
    {
        var (one, two) = (Asset.Load<PartyForm>(1)!, Asset.Load<PartyForm>(2)!);
        var list = new PartyContainers();
        list.Add(0);
        list.Add(1);
        list.Union(one);
        list.Union([one, two, null, two]);
        // Union compares only with the entries that existed before the call.
        Assert.Equal([1, 2, 2], list.Ids);
        list.Add(3);
        Assert.Equal([one, two, two, null], list.Forms);
        Assert.Equal([one, two, two], list.Existing);
    }

    [Fact]
    public void An_asset_reference_keeps_its_asset_until_the_cache_is_cleared()
    {
        _test.Game.Library.Add(TestContent.Of(("templates/A.xml", "<Template><Object/></Template>")));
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
