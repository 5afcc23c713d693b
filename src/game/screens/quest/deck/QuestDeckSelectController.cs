using Orvane.Assets;
using Orvane.QuestDeckSelects;

namespace Orvane;

/// <summary>The last screen before a battle, where the player picks a deck and a helper. Takes a <see cref="QuestParameter"/>.</summary>
public sealed class QuestDeckSelectController : AppController
{
    public static string PrefabName => "QuestDeckSelect";

    private static GameData Data => GameData.Instance;
    private QuestDeckSelect View => GetRootObject<QuestDeckSelect>()!;

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= NormalQuestParameter.OfFirstChapter();
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var quest = (QuestParameter)parameter!;
        Data.Parties.Deck.AddAssetToRequest(Asset.DependencyMode.All);
        Form.AddToRequest<StageForm>(quest.Area?.id ?? 0, Asset.DependencyMode.WithChild);
        Form.AddToRequest<ChapterForm>(quest.Chapter!.Id, Asset.DependencyMode.WithChild);
        Form.AddToRequest<ShipForm>(Data.Ships.Current!.Id, Asset.DependencyMode.None);
        Data.TreasurePowers.AddAssetToRequest(Asset.DependencyMode.WithChild);
        MusicHelper.AddMainToRequest();
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        Data.Parties.Deck.AddAssetToRequest(Asset.DependencyMode.All);
        Data.Ships.AddAssetToRequest(Asset.DependencyMode.WithChild);
        if (View.Helper is { } helper)
            Form.AddToRequest<PartyForm>(helper.Id, Asset.DependencyMode.All);
        Asset.Request(
            () =>
            {
                View.ReApper();
                base.OnWillCloseOverlappedPopup(completion);
            },
            dontShowLoading: false,
            PrefabAssetName);
    }

    /// <summary>The back key is ignored during the tutorial.</summary>
    public override void OnBackKey()
    {
        if (Data.Player.IsTutorialFinished)
            View.OnPressCloseButton();
    }
}
