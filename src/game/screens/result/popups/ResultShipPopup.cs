namespace Orvane.ResultShipPopups;

public sealed class ResultShipPopup : RootObject
{
    private readonly Picture _ship = null!;
    private readonly Text _shipNameText = null!;
    private readonly Text _description = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        SoundFXHelper.Play("ShipGain");
        if (ResultData.Instance.Ships is [{ Form: { } form }, ..])
        {
            _ship.Sprite = form.icon.Asset;
            _shipNameText.Content = $"[{form.displayName}] を入手しました!";
            _description.Content = form.description;
            Tween.Value(this, -6, 6, seconds: 1.2, Ease.InOutSine, angle => _ship.Object.LocalAngle = angle, loop: LoopType.PingPong);
        }
        base.WillAppear(parameter, completion);
    }
}
