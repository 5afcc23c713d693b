/*
 * Draws the state of one slot and passes its touches to the callbacks given to Listen. DuverePanel
 * assigns the owner and the cat, and BattleEnergy's refresh then pushes cool-down, affordability
 * and skill charge through the panel on each unpaused frame. SetTimeGauge must run before
 * SetColor, because SetColor reads the cool-down mask's active state to decide whether the cat can
 * be launched. As the setters run so often, several of them remember what was last shown and act
 * only on a change.
 */
using System.Globalization;
using System.Numerics;

namespace Orvane.Battles;

/// <summary>A slot of the deck panel: the cat, its cost and its cool-down.</summary>
public sealed class DuverePanelUnit : Component, IPointerUp
{
    /// <summary>Duration of the selection animation, in seconds.</summary>
    public const double FocusTime = 0.15;

    private const float Desaturation = 0.75f;
    private static readonly Color Unaffordable = new(0.8f, 0.77f, 0.75f);

    private readonly Picture _coolTimeMask = null!;
    private readonly Text _coolTime = null!;
    private readonly Picture _tile = null!;
    private readonly Sprite[] _tiles = null!;
    private readonly Picture _image = null!;
    private readonly Picture _element = null!;
    private readonly Picture _unitType = null!;

    /// <summary>The selection frame. Its local position is also the offset by which a selected slot moves.</summary>
    private readonly GameObject _focus = null!;
    private readonly Text _costLabel = null!;
    private readonly SkillGauge _skillCountWindow = null!;

    /// <summary>Pictures that are greyed out while the slot belongs to another player.</summary>
    private readonly Picture[] _monochroImagesWhenOtherPlayerOwn = null!;
    private readonly Animator _readyAnimation = null!;

    /// <summary>
    /// Resting position, captured on creation. Focus offsets are added to this and not to the
    /// current position, so repeated selections cannot make the slot drift.
    /// </summary>
    private Vector3 _awakedPosition;
    private Action? _onPointerUp;
    private bool _authorized;
    private bool _monochro;
    private bool _canLaunch;
    /// <summary>
    /// Starts at -1, which no countdown produces, so the first value is written.
    /// </summary>
    private int _shownSeconds = -1;

    public Party? Party { get; private set; }

    /// <summary>The user id of the slot's owner.</summary>
    public string PlayerId { get; set; } = "";

    /// <summary>Whether the local player can launch the cat.</summary>
    public bool Authorized
    {
        get => _authorized;
        // Revoking greys the cat's pictures at once. Granting restores only the owner-dependent
        // ones; the rest regain colour at the next SetColor call that reports enough money.
        set
        {
            _authorized = value;
            foreach (var image in _monochroImagesWhenOtherPlayerOwn)
                image.Monochro = value ? 0 : Desaturation;
            if (!value)
                SetMonochro(true);
        }
    }

    public void SetCharacter(Party party)
    {
        var form = party.SpecForm;
        Party = party;
        // Rarity counts from 1, so rarity 1 takes the first tile and 0 would be out of range.
        _tile.Sprite = _tiles[(int)form.rarity - 1];
        PartyHelper.SetIcon(_image, party);
        PartyHelper.SetElementTypeIcon(_element, party);
        _unitType.Sprite = GlobalAssets.GetSprite("UnitTypeSprites", (int)form.type);
        PartyHelper.SetCost(_costLabel, party);
        // This active state also decides whether SetSkillNumber does anything.
        _skillCountWindow.Object.ActiveSelf = form.HasSkill;
    }

    /// <param name="value">From 0 right after a launch to 1.</param>
    public void SetTimeGauge(float value)
    {
        _coolTimeMask.Object.ActiveSelf = value < 1;
        if (value >= 1 || Party is null)
            return;
        _coolTimeMask.Fill = 1 - value;
        // Rounded up so that 0 is not shown while time remains: with value 0.75 and an interval of
        // 10 seconds, 2.5 seconds are left and the text reads 3.
        var seconds = (int)MathF.Ceiling((1 - value) * Party.Status.spawnInterval);
        if (seconds == _shownSeconds)
            return;
        _shownSeconds = seconds;
        _coolTime.Content = seconds.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Shows whether the player can afford the cat.</summary>
    public void SetColor(bool isEnough)
    {
        _tile.Color = _image.Color = _element.Color = _unitType.Color = isEnough ? Color.White : Unaffordable;
        // Another player's slot stays grey whatever the money; only its tint changes.
        if (_authorized)
            SetMonochro(!isEnough);

        // The animation plays on the change from not launchable to launchable; without the
        // remembered state it would restart on every refresh.
        var canLaunch = isEnough && !_coolTimeMask.Object.ActiveSelf;
        if (canLaunch && !_canLaunch)
            _readyAnimation.Play("Back", restart: true);
        _canLaunch = canLaunch;
    }

    public void SetSkillNumber(int value, int max, bool ready)
    {
        // The gauge is updated only while active, and it returns true only at the moment the skill
        // becomes armed.
        if (_skillCountWindow.Object.ActiveSelf && _skillCountWindow.SetSkillNumber(value, max, ready))
            _readyAnimation.Play("Ready", restart: true);
    }

    public void SetFocused(bool focus, bool immediately)
    {
        var place = focus ? _awakedPosition + _focus.LocalPosition : _awakedPosition;
        _focus.ActiveSelf = focus;
        // RefreshFocus calls this for all slots, so those already in place start no tween.
        if (immediately)
            Object.LocalPosition = place;
        else if (Object.LocalPosition != place)
            Tween.Move(Object, place, FocusTime, Ease.OutQuint, clock: Clock.Real);
    }

    public void SetMonochro(bool on)
    {
        if (_monochro == on)
            return;
        _monochro = on;
        _image.Monochro = _unitType.Monochro = _element.Monochro = on ? Desaturation : 0;
    }

    /// <summary>Sets whether the slot receives touches.</summary>
    public void SetRaycast(bool on)
    {
        _tile.TakesTouches = _costLabel.TakesTouches = on;
        Array.ForEach(_monochroImagesWhenOtherPlayerOwn, image => image.TakesTouches = on);
    }

    /// <summary>Enables or disables the slot's button.</summary>
    public void SetActiveButton(bool on) => Object.Get<DownButton>()!.IsEnabled = on;

    void IPointerUp.OnPointerUp(PointerEvent pointer) => _onPointerUp?.Invoke();

    /// <summary>
    /// The slot's object must carry both a DownButton and a LongPress, or this throws. Releases
    /// before this call are ignored.
    /// </summary>
    internal void Listen(Action onDown, Action onLongPress, Action onPointerUp)
    {
        Object.Get<DownButton>()!.onDown.Set(onDown);
        Object.Get<LongPress>()!.onLongPress.Set(onLongPress);
        _onPointerUp = onPointerUp;
    }

    protected override void OnCreated() => _awakedPosition = Object.LocalPosition;
}
