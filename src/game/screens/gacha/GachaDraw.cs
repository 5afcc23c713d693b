using Orvane.Gachas;

namespace Orvane;

/// <summary>
/// The way from a draw button to the draw animation: confirmation, request, and applying and saving the response. Each panel or view
/// that can draw owns one, which allows one draw at a time.
/// </summary>
public sealed class GachaDraw
{
    /// <summary>Stays set after a successful draw, because the animation replaces the screen.</summary>
    private bool _isExecute;

    private static GameData Data => GameData.Instance;

    public void Confirm(Gacha gacha)
    {
        if (_isExecute || gacha.Form is not { } form || GachaHelper.ShowIfEnded(gacha))
            return;
        _isExecute = true;
        if (!gacha.ValidCount && form is not LimitedTicket)
        {
            // The lock stays set until the screen is opened again.
            ShowRemainCountError();
            return;
        }
        PopupController.Create<GachaPopupController>(new GachaPopupParameter
        {
            message = GachaHelper.GetConfirmMessage(form),
            onPushYesBtn = () => GachaExecute(gacha, form),
            onPushNoBtn = () => _isExecute = false,
        });
    }

    private static void ShowRemainCountError() => DialogHelper.CreateDialog("エラー", "ガチャ回数が上限に達しています");

    private static void CreateJumpShopPopup() =>
        CommonPopupController.Ask("確認", "\nダイヤが足りません\nショップに移動しますか？", "はい", ApHealHelper.CreateShopIfVerified);

    private void GachaExecute(Gacha gacha, GachaForm form)
    {
        if (GachaHelper.ShowIfEnded(gacha))
        {
            _isExecute = false;
            return;
        }
        if (!form.IsExecutable())
        {
            _isExecute = false;
            if (form.gachaType == GachaType.PricedCoin)
                CreateJumpShopPopup();
            return;
        }
        LoadingPopupController.CreateImmediately(typeof(GachaDraw), (_, _) =>
        {
            GachaResultData.Instance.SavePending(gacha);
            Net.Instance.AddRequest(new ExecuteRequest(gacha.Id, form.Count), reply => Apply(form, reply), onCancel: Release)
                .Request(Net.RequestingLevel.Must, LoadingType.Loading);
        }, null, LoadingType.Loading);
    }

    private void Apply(GachaForm form, ExecuteResponse reply)
    {
        if (reply is not { partyIds: { } partyIds, gacha: { } gacha })
        {
            Release();
            DialogHelper.CreateDialog("エラー", "ガチャの結果を受け取れませんでした。");
            return;
        }
        var result = new GachaResultParameter(gacha, form.CreateResultParty(partyIds));
        GachaResultData.Instance.Set(result);
        GachaResultData.Instance.Save();
        Data.Gachas.Set(gacha);
        Data.Presents.Add(reply.presents);
        Data.Save();

        GachaHelper.AddUnitsToRequest(result, Asset.DependencyMode.All);
        Asset.Request(() =>
        {
            GachaAnimationSceneController.Create<GachaAnimationSceneController>(result);
            LoadingPopupController.Complete(typeof(GachaDraw));
        }, dontShowLoading: false);
    }

    /// <summary>Ends a draw that gave nothing. The pending record stays, so that the next start checks it with the server.</summary>
    private void Release()
    {
        _isExecute = false;
        LoadingPopupController.Complete(typeof(GachaDraw));
    }
}
