using Orvane.Assets;

namespace Orvane;

/// <summary>The scenery that both result screens share.</summary>
public sealed class ResultBackdrop : Component
{
    private readonly Picture _field = null!;
    private readonly Text _nameText = null!;
    private readonly GameObject _guide = null!;

    /// <summary>Requests what both screens need: the scenery, the units and the music.</summary>
    public static void AddToRequest(Chapter chapter)
    {
        Form.AddToRequest<StageForm>(chapter.Form!.Area?.id ?? 0, Asset.DependencyMode.WithChild);
        FlipbookReference.DrRezo.AddAssetToRequest();
        ResultData.Instance.AddPartiesToRequest();
        MusicHelper.AddMainToRequest();
    }

    public void Set(Chapter chapter)
    {
        UIHelper.SetSprite(_field, chapter.Form!.Area?.BattleBgs.FirstOrDefault());
        QuestHelper.SetStageChapterName(_nameText, chapter);
        UIHelper.CreateDrRezo(_guide, guide => guide.Play("idle", loop: true, times: 1));
    }
}
