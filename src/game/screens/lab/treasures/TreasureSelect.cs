/*
 * Shows a page of treasures per power, with details of the power on the current page. WillAppear
 * chooses the powers, builds the pages and jumps to the starting world; after that,
 * OnWillChangePage refreshes the details. Pages and _powers share one order, so a page number is
 * also an index into _powers. A NormalQuestParameter with a world limits the view to that world
 * and switches to the layout used over the map. TreasureSelectController prepares the powers and
 * assets beforehand.
 */
using System.Numerics;
using Orvane.Stages;

namespace Orvane.TreasureSelects;

/// <summary>The view of the treasure collection: a page with three treasures for each world, and the power that they give.</summary>
public sealed class TreasureSelect : RootObject
{
    /// <summary>How far the contents move up to make room for the close button.</summary>
    private const float AreaSelectLift = 76;

    private readonly ScrollPage _scrollPage = null!;
    private readonly GameObject _treasurePages = null!;
    private readonly Template _treasurePage = null!;
    private readonly Text _treasurePlace = null!;
    private readonly Text _worldName = null!;
    private readonly Text _treasurePowerName = null!;
    private readonly Picture _treasurePowerIcon = null!;
    private readonly Text _treasurePowerDescription = null!;
    private readonly StarRow _stars = null!;
    private readonly Text _percentText = null!;
    private readonly Picture _treasureWorldBg = null!;
    private readonly GameObject _contents = null!;
    private readonly GameObject _emptyNotice = null!;
    private readonly GameObject[] _labOnly = null!;
    private readonly GameObject _closeButton = null!;

    private List<TreasurePower> _powers = [];

    /// <summary>
    /// Null if no power is listed, since ElementAtOrDefault returns null for an index outside the
    /// list.
    /// </summary>
    public World? GetSelectedWorld() => _powers.ElementAtOrDefault(_scrollPage.Page)?.Form!.World;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        // Null for another type of parameter or one without a world. The view then lists the
        // powers of all worlds and starts at the world of the last normal chapter.
        var mapWorld = (parameter as NormalQuestParameter)?.world;
        var startWorld = mapWorld ?? Chapters.Normal.Last?.World;
        // Compares worlds by id. Sorting by the power's id fixes the page order, on which the
        // index lookups below depend.
        _powers = [.. GameData.Instance.TreasurePowers.Belongings
            .Where(power => mapWorld is null || power.Form!.World?.id == mapWorld.id).OrderBy(power => power.Id)];
        var uiEvent = new UIEvent<TreasurePanel> { onPress = OnPressTreasurePanel };
        ListHelper.Fill(
            _treasurePages, _treasurePage, _powers, (TreasurePage page, TreasurePower power) => page.Set(power.Form!, uiEvent),
            _emptyNotice);
        if (mapWorld is not null)
            ChangeLayoutForAreaSelect();
        _contents.ActiveSelf = _powers.Count > 0;
        // With no powers there is no page to move to, and OnWillChangePage would index an empty
        // list.
        if (_powers.Count > 0)
        {
            _scrollPage.Resize();
            _scrollPage.MovePage(_powers.FindIndex(power => power.Form!.World?.id == startWorld?.id), immediately: true);
            // Called directly so that the details are filled even if the jump above changes no
            // page.
            OnWillChangePage();
        }
        base.WillAppear(parameter, completion);
    }

    private void ChangeLayoutForAreaSelect()
    {
        foreach (var part in _labOnly)
            part.ActiveSelf = false;
        _closeButton.ActiveSelf = true;
        // Adds to the present position, so it must run only once per view: a second call would
        // bring the lift to 152.
        _contents.LocalPosition += new Vector3(0, AreaSelectLift, 0);
    }

    private void OnWillChangePage() => SetTreasureInfo(_powers[_scrollPage.Page]);

    private void SetTreasureInfo(TreasurePower power)
    {
        var (form, world) = (power.Form!, power.Form!.World!);
        _treasurePlace.Content = $"{world.displayName}の秘宝";
        // Only worlds of normal quests show their number. A world of another type, or without a
        // quest, shows just its name.
        _worldName.Content = world.Quest?.QuestType == QuestType.Normal ? $"ワールド{world.No} [{world.displayName}]" : world.displayName;
        UIHelper.SetSprite(_treasureWorldBg, world.TreasureWorldBg);
        _treasurePowerName.Content = form.displayName;
        _treasurePowerDescription.Content = form.description;
        _treasurePowerIcon.Sprite = form.icon.Asset;
        // Rounded before the cast, because the cast alone cuts off decimals and would turn a
        // product just below 30 into 29.
        var percent = (int)MathF.Round(power.PowerRate * 100);
        // Integer division lights one star per full ten percent: 30 gives three stars, 29 only
        // two.
        _stars.Set(percent / 10);
        _percentText.Content = $"{percent}%";
    }

    private void OnPressTreasurePanel(TreasurePanel panel)
    {
        // A treasure without an area, or in an area that the player does not have, ignores the
        // press. The popup therefore receives a form whose area is set.
        if (panel.Form.Area is { IsBelonging: true })
            PopupController.Create<TreasureAreaPopupController>(new TreasureAreaPopupParameter { treasureForm = panel.Form });
    }
}
