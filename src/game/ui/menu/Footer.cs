/*
 * Moves a highlight between the tab objects and opens the screen or popup that belongs to a
 * pressed tab. A press goes through Leave, which lets an editing view ask first, and then to
 * OpenScreen or OpenMenu. Both highlight the tab at once through Set and block further presses
 * with _isCreating until the creation succeeds or fails. SetFooterStatus moves the highlight from
 * outside without opening anything. Select does the actual move: it records the tab in
 * _selectedImage and copies its icon and label to the light.
 */
namespace Orvane.Commons;

/// <summary>The five tabs at the bottom of the menu frame. The current one is highlighted.</summary>
public sealed class Footer : Component
{
    private const float SelectedScale = 1.08f;

    private readonly GameObject _light = null!;
    private readonly Picture _lightIcon = null!;
    private readonly Text _lightText = null!;
    private readonly Picture _glow = null!;
    private readonly GameObject _home = null!;
    private readonly GameObject _unit = null!;
    private readonly GameObject _lab = null!;
    private readonly GameObject _gacha = null!;
    private readonly GameObject _menu = null!;
    private readonly GameObject _duvereCoinGachaBadge = null!;
    private readonly Text _duvereCoinGachaBadgeText = null!;
    private GameObject? _selectedImage;

    /// <summary>True while a tab's screen is opening; other presses are ignored.</summary>
    private bool _isCreating;

    private static PrefabControllerActivator Screens => PrefabControllerActivator.SharedInstance;

    public void SetFooterStatus(FooterStatus status)
    {
        var tab = status switch
        {
            FooterStatus.Home => _home,
            FooterStatus.Unit => _unit,
            FooterStatus.Lab => _lab,
            FooterStatus.Gacha => _gacha,
            FooterStatus.Menu => _menu,
            _ => null,
        };
        // FooterStatus.None maps to no tab and leaves the highlight where it is.
        if (tab is null)
            return;
        // The menu popup belongs to the menu tab, so selecting that tab must leave it open.
        if (tab != _menu)
            Set(tab);
        else if (tab != _selectedImage)
            Select(tab);
    }

    /// <summary>Shows how many point gacha draws the player can afford. Without a point gacha the badge is unchanged.</summary>
    public void ShowDraws(GameData data)
    {
        // With 250 coins and a cost of 100 the badge gets 250 / 100 = 2. The lower bound also
        // rules out a division by zero.
        if (data.Gachas.PointGachaMinCost is > 0 and < int.MaxValue and var cost)
            UIHelper.SetBadge(_duvereCoinGachaBadge, _duvereCoinGachaBadgeText, data.Player.DuvereCoin / cost);
    }

    protected override void OnCreated() => Select(_home);

    private void OnPressHome() => Leave(() => OpenScreen(_home, ScreenNames.Home));
    private void OnPressUnit() => Leave(() => OpenScreen(_unit, ScreenNames.PartyTop));
    private void OnPressLab() => Leave(() => OpenScreen(_lab, ScreenNames.LabTop));
    private void OnPressGacha() => Leave(() => OpenScreen(_gacha, ScreenNames.Gacha));
    private void OnPressMenu() => Leave(OpenMenu);

    private void Leave(Action open)
    {
        if (_isCreating)
            return;
        // The view receives the tab's action and runs it after its question, so the highlight
        // stays put until then.
        if ((Screens.ControllerStack.Peek() as Frameworks.Controller)?.GetRootObject<RootObject>() is IEditingView view)
            view.AskToSave(open);
        else
            open();
    }

    private void OpenMenu()
    {
        // Set first closes a menu popup that is still open, so pressing the tab again replaces it
        // instead of stacking a second one.
        Set(_menu);
        _isCreating = true;
        PopupController.Create(ScreenNames.MenuPopup, null, OnFinishedCreating, OnFinishedCreating);
    }

    private void OpenScreen(GameObject tab, string screen)
    {
        // Kept before Set overwrites it, so that a failed opening can restore the highlight.
        var previous = _selectedImage!;
        var isShown = (Screens.ControllerStack.Peek() as PrefabController)?.PrefabAssetName == PrefabController.GetPrefabAssetName(screen);
        Set(tab);
        if (isShown)
            return;
        _isCreating = true;
        Frameworks.Controller.Create(screen, null, OnFinishedCreating, (status, controller) =>
        {
            OnFinishedCreating(status, controller);
            // The highlight goes back only if the footer still exists and no other tab was
            // selected while the screen was being created.
            if (this.IsAlive() && _selectedImage == tab)
                Select(previous);
        });
    }

    private void OnFinishedCreating(IControllerTransitionStatus status, IController? controller) => _isCreating = false;

    private void Set(GameObject tab)
    {
        CloseMenuPopup();
        if (tab != _selectedImage)
            Select(tab);
    }

    private void Select(GameObject tab)
    {
        var isFirst = _selectedImage is null;
        _selectedImage = tab;
        _lightIcon.Sprite = tab.Find("Icon")!.Get<Picture>()!.Sprite;
        _lightIcon.SetNativeSize();
        _lightText.Content = tab.Find("Label")!.Get<Text>()!.Content;

        // Only X follows the tab. The first selection takes 0 seconds, so the light starts at its
        // tab instead of sliding in.
        var place = _light.LocalPosition with { X = tab.LocalPosition.X };
        Tween.Move(_light, place, isFirst ? 0 : 0.18, Ease.OutCubic);
        Tween.Scale(_lightIcon.Object, new(SelectedScale), 0.25, Ease.OutBack, from: new(0.9f));
        Tween.Value(this, 0.2f, 0.3f, 0.6, Ease.InOutSine, Glow, loop: LoopType.PingPong);
    }

    private void Glow(float alpha) => _glow.Color = _glow.Color.WithAlpha(alpha);

    private static void CloseMenuPopup() =>
        Screens.ControllerStack.OfType<PopupController>().FirstOrDefault(popup => popup.Object.Name == ScreenNames.MenuPopup)
            ?.Close(notifyParent: false);
}
