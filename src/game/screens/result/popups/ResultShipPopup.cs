/*
 * Plays the gain sound and shows the first ship of the result.
 */
namespace Orvane.ResultShipPopups;

public sealed class ResultShipPopup : RootObject
{
    private readonly ShipAnimation _shipAnimation = null!;
    private readonly Text _shipNameText = null!;
    private readonly Text _description = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        SoundFXHelper.Play("ShipGain");
        // Matches when the first ship has a form. With no ships, or a first one without a form,
        // the animation and texts stay untouched and the popup still appears.
        if (ResultData.Instance.Ships is [{ Form: { } form }, ..])
        {
            _shipAnimation.CreateFlipbook(form);
            _shipNameText.Content = $"[{form.displayName}] を入手しました!";
            _description.Content = UIHelper.BreakAtPunctuation(form.description);
        }
        base.WillAppear(parameter, completion);
    }
}
