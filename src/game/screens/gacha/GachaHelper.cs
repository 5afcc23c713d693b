using Orvane.Assets;

namespace Orvane;

/// <summary>Display steps that the gacha screens share.</summary>
public static class GachaHelper
{
    public static string GetConfirmMessage(GachaForm form) =>
        UIHelper.Format(GameText.Instance.sceneGachaConfirmMessage, form.costName, form.Cost, form.currency, form.Count);

    public static string GetMultiLabel(GachaForm form) => $"{form.Count}回連続ガチャ";

    /// <summary>Shows the number of the next draw within the ceiling cycle, if the gacha has one.</summary>
    public static void SetGachaCount(GameObject root, Text text, Gacha gacha)
    {
        var cycle = gacha.Form!.CeilCount;
        root.ActiveSelf = cycle >= 1;
        if (cycle >= 1)
            text.Content = $"{gacha.ChoiceCount % cycle + 1}回目";
    }

    public static void AddUnitsToRequest(ControllerParameter? parameter, Asset.DependencyMode mode)
    {
        if (parameter is GachaResultParameter result)
            Form.AddToRequest<PartyForm>(result.partyList.Select(unit => unit.Party.Id), mode);
    }

    /// <summary>If the offer has ended while it was shown, tells the player, then shows the current ones. Returns whether it has.</summary>
    public static bool ShowIfEnded(Gacha gacha)
    {
        if (!gacha.HasEnded)
            return false;
        MessageDialogController.Create(new MessageDialogParameter("ガチャ", "このガチャは終わりました") { onPushOkBtn = ShowOffers });
        return true;
    }

    private static void ShowOffers()
    {
        if (RootObject.GetInstance<Gachas.Gacha>() is { } view)
            view.Reload();
        else
            Frameworks.Controller.Create<GachaController>();
    }
}
