namespace Orvane;

/// <summary>An item that restores AP (milk).</summary>
public sealed class ApHealItem() : Item(ItemType.ApHealItem)
{
    public enum Type
    {
        Max = 1,
        Ap10 = 2,
        Ap30 = 3,
        Ap50 = 4,
    }

    public readonly Type type;

    /// <summary>The AP is restored once the server has confirmed the request. Nothing is used up at the AP limit.</summary>
    public override void Use()
    {
        if (GameData.Instance.Player.Stamina.IsLimitedValue)
        {
            PopupHelper.PopupStaminaLimit();
            return;
        }
        Net.Instance.AddRequest(new Users.ItemFullRecoveryRequest(type), _ => ApplyRecovery());
        Net.Instance.Next(() =>
        {
            GameData.Instance.Save();
            MessageDialogController.Create<MessageDialogController>(
                new MessageDialogParameter("AP回復", $"{displayName}を消費しAPを回復しました") { isNotifyParent = true });
        });
        Net.Instance.Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    private void ApplyRecovery()
    {
        SoundFXHelper.Play("ApHeal");
        var data = GameData.Instance;
        data.SpendApHealItem(type);
        if (type == Type.Max)
            data.Player.Stamina.FullRecovery();
        else
            data.Player.Stamina.Recovery(type switch { Type.Ap10 => 10, Type.Ap30 => 30, _ => 50 });
        data.Achievement.RecordApHeal();
    }
}
