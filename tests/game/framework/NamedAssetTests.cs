/*
 * Tests the assets that templates and global asset lists declare by name. One test adds a
 * template, opens a popup with it and looks the assets up by name and type; the other runs the
 * content checks over deliberately bad files and compares the faults they return. Content must be
 * in the library before anything uses or checks it.
 */
namespace Orvane.Tests;

public sealed class NamedAssetTests
{
    [Fact]
    public void A_view_has_the_assets_that_its_template_names()
    {
        using var test = TestScreens.Start();
        test.Game.Library.Add(TestContent.Of(("templates/Upper.xml", """
            <Template controller="UpperController" view="LoggingView" frame="kit/popup_screen">
              <Asset name="RowPrefab" templates="kit/row"/>
              <Asset name="StarSprites" sprites="icons/star_1 icons/star_2"/>
            </Template>
            """)));
        PopupController.Create<UpperController>();
        var view = test.Game.Scene.Find<UpperController>()!.GetRootObject<LoggingView>()!;
        Assert.Equal("kit/row", view.GetAsset<Template>("RowPrefab")!.Name);
        Assert.Equal(["icons/star_1", "icons/star_2"], view.GetAssetArray<Sprite>("StarSprites")!.Select(sprite => sprite.Name));
        // A name that exists with another type gives null, just like an unknown name.
        Assert.Null(view.GetAsset<Sprite>("RowPrefab"));
        Assert.Null(view.GetAsset<Template>("NoSuchThing"));
    }

    [Fact]
    public void The_content_check_reports_unresolved_and_duplicate_asset_names()
    {
        using var test = TestGame.Empty();
        test.Game.Library.Add(TestContent.Of(
            ("templates/Bad.xml", """
                <Template view="Switchers.Switcher" frame="kit/screen">
                  <Asset name="StarSprites" sprites="icons/no_such_star"/>
                </Template>
                """),
            ("assets/bad.xml", """<Assets><Asset name="PopupAnimatorPrefab" templates="PopupAnimatorPrefab"/></Assets>"""),
            ("assets/worse.xml", """<Assets><Asset name="Nobody" templates="Nobody"/></Assets>""")));
        Assert.Equal(2, Assert.Single(Template.Check(test.Game.Library, "Bad")).Line);
        // PopupAnimatorPrefab is declared twice, and the fault is reported for
        // assets/framework.xml, not for bad.xml. In worse.xml the named template does not exist.
        Assert.Equal(["assets/framework.xml", "assets/worse.xml"], GlobalAssets.Check(test.Game.Library).Select(fault => fault.File));
    }
}
