/*
 * Builds one panel for each of the player's ships and reads the scroll page's index as an index
 * into _ships, so panels and list must keep the same order. WillAppear fills the carousel, turns
 * it to the parameter's ship and starts the remarks. Each page change then sets the name and
 * replaces the running message routine. A press on the ship hands the shown one to the selection
 * popup through the kept parameter.
 */
namespace Orvane.Labs;

/// <summary>The view of the lab: a carousel of the player's ships, with the guide's remarks on the one in the centre.</summary>
public sealed class LabTop : RootObject
{
    private const double MessageSeconds = 5;

    private readonly GameObject _shipPage = null!;
    private readonly Template _shipPanel = null!;
    private readonly Text _shipName = null!;
    private readonly Text _drRezoMessage = null!;
    private readonly ScrollPage _scrollPage = null!;
    private readonly DrRezo _drRezo = null!;

    private ShipPowerUpParameter _param = null!;
    private List<Ship> _ships = [];
    private Routine? _messages;

    private Ship ShownShip => _ships[_scrollPage.Page];

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (ShipPowerUpParameter)parameter!;
        _ships = GameData.Instance.Ships.SortedById();
        ListHelper.Fill(
            _shipPage, _shipPanel, _ships, (ShipPanel panel, Ship ship) => panel.Set(ship, _scrollPage.Object),
            name: ship => $"Ship{ship.Id}");
        // Comes after the panels are created and before SetScroll moves to one of them.
        _scrollPage.Resize();
        SetScroll(_param.ship!);
        _drRezo.Create();
        _drRezo.Play();
        _drRezo.EnableButton();
        // Called directly, so the first ship gets its name and remarks without depending on the
        // move above to report a page change.
        OnChangedPage();
        base.WillAppear(parameter, completion);
    }

    public override void Appear() => MusicHelper.PlayMainBGM();

    /// <summary>Turns the carousel to a ship without animation.</summary>
    public void SetScroll(Ship ship) => _scrollPage.MovePage(_ships.FindIndex(other => other.Id == ship.Id), immediately: true);

    public void OnPressShipSelectBtn()
    {
        // The popup receives the same parameter object, so the ship in the centre replaces the one
        // the screen was opened with.
        _param.ship = ShownShip;
        PopupController.Create<ShipSelectController>(_param);
    }

    private void OnChangedPage()
    {
        ShipHelper.SetDisplayName(_shipName, ShownShip);
        // Without this the previous ship's routine would keep writing its remarks into the same
        // text.
        _messages?.Stop();
        _messages = Start(ShowMessages(ShownShip.Form!.messages));
    }

    private IEnumerator<Wait> ShowMessages(string[] messages)
    {
        _drRezoMessage.Content = "";
        // Runs until OnChangedPage stops it. A ship without messages leaves the text empty and
        // ends the routine at once. Picks are independent, so a remark can come twice in a row.
        while (messages.Length > 0)
        {
            _drRezoMessage.Content = UIHelper.BreakAtPunctuation(messages[Game.Random.Next(messages.Length)]);
            yield return Wait.Seconds(MessageSeconds);
        }
    }

    private void OnPressDrRezo() => _drRezo.PlayCV();
    private void OnPressTreasureSelectBtn() => Open<TreasureSelectController>();
    private void OnPressSlateSelectBtn() => Open<SlateSelectController>();
    private void OnPressGearButton() => Open<CustomizeItemPopupController>();

    private void Open<T>()
        where T : PopupController =>
        PopupController.Create<T>();
}
