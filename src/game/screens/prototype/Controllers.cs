namespace Orvane.Prototype;

// Developer screens that start a battle without the home screen, the server or any cost.

public sealed class TitleController : Frameworks.Controller
{
    public static string PrefabName => "Prototype.Title";
}

public sealed class ModeSelectController : Frameworks.Controller
{
    public static string PrefabName => "Prototype.ModeSelect";
}

public sealed class ConfigController : Frameworks.Controller
{
    public static string PrefabName => "Prototype.Config";
}

public sealed class ChapterSelectController : Frameworks.Controller
{
    public static string PrefabName => "Prototype.ChapterSelect";
}

public sealed class DeckSelectSingleController : PopupController
{
    public static string PrefabName => "Prototype.DeckSelectSingle";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        FlipbookReference.AddBelongingPartiesToAsset();
        foreach (var party in ((BattleParameter)parameter!).Chapter!.Form!.CreateDeckFromConstant())
            party.SpecForm.FlipbookRef.AddAssetToRequest();
        base.OnRequestAssets(parameter, completion);
    }
}

public sealed class DeckEditController : Frameworks.Controller
{
    public static string PrefabName => "Prototype.DeckEdit";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        FlipbookReference.AddBelongingPartiesToAsset();
        base.OnRequestAssets(parameter, completion);
    }
}
