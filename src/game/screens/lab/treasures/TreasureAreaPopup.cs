/*
 * Offers to go to the area where a treasure is found. WillAppear keeps the area in _area and shows
 * its description, icon and stars. The yes button then goes there, by way of an open map if there
 * is one.
 */
using Orvane.AreaSelects;
using Orvane.Labs;
using Orvane.Stages;

namespace Orvane.TreasureSelects;

public sealed class TreasureAreaPopup : RootObject
{
    private readonly Text _worldAreaNameText = null!;
    private readonly Picture _treasureImage = null!;
    private readonly StarRow _stars = null!;

    private Area? _area;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        // Matches only if the form and its area are both present. Otherwise _area stays null, and
        // the yes button merely closes the popup.
        if (parameter is TreasureAreaPopupParameter { treasureForm: { Area: { } area } form })
        {
            _area = area;
            _worldAreaNameText.Content = AreaShortcut.Describe(area);
            _treasureImage.Sprite = form.icon.Asset;
            _stars.Set(TreasurePanel.OwnedRarity(form));
        }
        base.WillAppear(parameter, completion);
    }

    private void OnPressNoBtn() => ClosePopup(notifyParent: false);

    private void OnPressYesBtn()
    {
        ClosePopup(notifyParent: false);
        if (_area is null)
            return;
        // If an area map already exists, its page is turned and the treasure collection is closed
        // to uncover it. Only without a map is the area opened through AreaShortcut.
        if (GetInstance<AreaSelect>() is { } map)
        {
            map.ChangePage(_area);
            GetInstance<TreasureSelect>()?.ClosePopup(notifyParent: false);
        }
        else
        {
            AreaShortcut.Open(_area);
        }
    }
}
