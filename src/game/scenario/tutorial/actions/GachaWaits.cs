using System.Numerics;
using Orvane.Assets;
using Orvane.Gachas;

namespace Orvane.ScenarioActions;

/// <summary>Asks for confirmation of the tutorial's draw, and draws when it is given.</summary>
public sealed class WaitingTapGacha : WaitingTapForHome<Gachas.Gacha>
{
    [RefersTo(typeof(GachaForm))]
    public readonly int gachaId;

    /// <summary>Where to continue if the draw has been made, because the game ended before the next checkpoint was saved.</summary>
    [RefersTo(typeof(ScenarioActionForm))]
    public readonly int drawnActionId;

    [NotSaved]
    private Gacha? _offer;

    public override int NextScenarioId => _offer is null ? drawnActionId : nextScenarioId;

    protected override (Vector3, Vector3) Corners => CornersOf(View.tutorialTapArea);

    private static GameData Data => GameData.Instance;

    public override IEnumerator<Wait> ExecuteRoutine()
    {
        // The screen fetches the offers when it opens.
        yield return Wait.While(() => Net.Instance.IsRequesting);
        _offer = Data.Gachas.Belongings.FirstOrDefault(gacha => gacha.Id == gachaId && gacha.ValidCount);
        if (_offer is not null)
            yield return Wait.For(base.ExecuteRoutine());
    }

    protected override void OnTapCollider()
    {
        var form = _offer!.Form!;
        PopupController.Create<GachaPopupController>(
            new GachaPopupParameter { message = GachaHelper.GetConfirmMessage(form), onPushYesBtn = () => Draw(form) });
    }

    // Unlike other draws, this one is not saved for the title to show again: the tutorial resumes at its own checkpoint.
    private static void Draw(GachaForm form) =>
        Net.Instance.AddRequest(new ExecuteRequest(form.id, form.Count), reply => Show(form, reply), onCancel: ScenarioPlayer.Abort)
            .Request(Net.RequestingLevel.Must, LoadingType.Loading);

    private static void Show(GachaForm form, ExecuteResponse reply)
    {
        if (reply is not { partyIds: { } partyIds, gacha: { } gacha })
        {
            ScenarioPlayer.Abort();
            return;
        }
        var result = new GachaResultParameter(gacha, form.CreateResultParty(partyIds));
        Data.Gachas.Set(gacha);
        Data.Save();
        GachaAnimationSceneController.Create<GachaAnimationSceneController>(result);
    }
}

public sealed class WaitingTapGachaConfirm : WaitingTapForHome<GachaPopups.GachaPopup>
{
    protected override (Vector3, Vector3) Corners => CornersOf(View.tutorialTapArea);

    protected override void OnTapCollider() => View.OnPressYesBtn();
}

/// <summary>Waits until the draw animation has led to the result.</summary>
public sealed class WaitingTapGachaExecute : ScenarioActionForm
{
    public override IEnumerator<Wait> ExecuteRoutine()
    {
        yield return Wait.Until(() => RootObject.GetInstance<GachaResults.GachaResult>() is not null);
    }
}

public sealed class WaitingTapGachaResult : WaitingTapForHome<GachaResults.GachaResult>
{
    protected override (Vector3, Vector3) Corners => CornersOf(View.tutorialTapArea);
}
