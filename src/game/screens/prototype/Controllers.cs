namespace Orvane.Prototype;

// Developer screens that start a battle without the home screen, the server or any cost.

/// <summary>A developer screen plays the built-in title music, and its back key presses its back button.</summary>
public abstract class DeveloperScreenController : Frameworks.Controller
{
    public override void OnAppear()
    {
        MusicManager.PlayOnLocal("title", loop: true);
        base.OnAppear();
    }

    public override void OnBackKey() => PressBackButton();
}

public sealed class TitleController : DeveloperScreenController
{
    public static string PrefabName => "Prototype.Title";

    public override void OnBackKey() => Create<Orvane.TitleController>();
}

public sealed class ModeSelectController : DeveloperScreenController
{
    public static string PrefabName => "Prototype.ModeSelect";
}

public sealed class ConfigController : DeveloperScreenController
{
    public static string PrefabName => "Prototype.Config";
}

public sealed class ChapterSelectController : DeveloperScreenController
{
    public static string PrefabName => "Prototype.ChapterSelect";
}

public sealed class DeckSelectSingleController : ChapterPopupController
{
    public static string PrefabName => "Prototype.DeckSelectSingle";
}

public sealed class MultiLobyController : ChapterPopupController
{
    public static string PrefabName => "Prototype.MultiLoby";
}

/// <summary>A popup that shows the deck for a battle. Without a parameter, that is a solo battle in the player's first chapter.</summary>
public abstract class ChapterPopupController : PopupController
{
    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new BattleParameter { questParameter = NormalQuestParameter.OfFirstChapter(), battleMode = BattleMode.Single };
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        FlipbookReference.AddBelongingPartiesToAsset();
        foreach (var party in ((BattleParameter)parameter!).Chapter!.Form!.CreateDeckFromConstant())
            party.SpecForm.FlipbookRef.AddAssetToRequest();
        base.OnRequestAssets(parameter, completion);
    }
}

public sealed class DeckEditController : DeveloperScreenController
{
    public static string PrefabName => "Prototype.DeckEdit";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        FlipbookReference.AddBelongingPartiesToAsset();
        base.OnRequestAssets(parameter, completion);
    }
}
