/*
 * Shows the news or, when a PagePopupParameter brings an address, that single page, in an embedded
 * InformationBrowser. WillAppear decides between the two and subscribes to the title, and Appear
 * then opens the first page. The back key reaches GoBack through the controller, and the browser
 * can call it too through RootPopup. The developer's controls write to settings that all readers
 * share, then reopen the page.
 */
using System.Globalization;

namespace Orvane.Informations;

/// <summary>The view of the news and of the other pages.</summary>
public sealed class InformationPopup : RootObject
{
    private readonly InformationBrowser _browser = null!;
    private readonly Button _cancelButton = null!;
    private readonly Text _title = null!;
    private readonly GameObject _developerControls = null!;
    private readonly TextField _url = null!;
    private readonly TextField[] _texts = null!;
    private readonly Toggle _toggle = null!;

    /// <summary>The first page if this popup is a plain reader, or null if it shows the news.</summary>
    private string? _address;

    public string TopURL => _address ?? ClientConfig.InformationUrl;

    private bool IsNews => _address is null;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        // Has to come first, since IsNews and TopURL read it. Any other parameter, or none, leaves
        // it null, which means the news.
        _address = (parameter as PagePopupParameter)?.address;
        if (IsNews)
            MarkAsRead();
        _developerControls.ActiveSelf = IsNews && Asset.Source == Assets.Config.AssetType.Resource;
        _browser.RootPopup = this;
        _browser.PageShown.Add(page => _title.Content = page.Title);
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        Game.PauseChanged.Add(OnPauseChanged);
        OpenTopPage();
    }

    public override void Disappear() => Game.PauseChanged.Remove(OnPauseChanged);

    /// <summary>Goes back one page, or closes the popup on the first.</summary>
    public void GoBack()
    {
        if (_browser.CanGoBack)
            _browser.GoBack();
        else
            OnPressClose();
    }

    protected override void OnFrame() => _cancelButton.IsInteractable = _browser.CanGoBack;

    private static void MarkAsRead()
    {
        var data = GameData.Instance;
        if (!data.Player.InformationChecked)
        {
            Net.Instance.AddRequest(new CheckedRequest()).Request(Net.RequestingLevel.Should);
            // Set without waiting for the reply, so opening the news again sends no second
            // request.
            data.Player.InformationChecked = true;
        }
        data.Save();
    }

    private void OpenTopPage() => _browser.Open(TopURL);

    private void OnPauseChanged(bool isPaused)
    {
        if (isPaused && IsNews)
            OnPressClose();
    }

    private void OnClickBack() => _browser.GoBack();

    private void OnPressClose() => ClosePopup(notifyParent: IsNews);

    private void OnChangedAgreementToggle(bool isOn) => BrowserEngine.Debug.UseDebug = isOn;

    private void OnPressSet()
    {
        var settings = BrowserEngine.Debug;
        (settings.Url, settings.UseDebug) = (_url.Content, _toggle.IsOn);
        foreach (var (index, field) in _texts.Index())
        {
            // A field that holds no whole number keeps its former inset. The fields follow the
            // order of InsetPostions: top, left, bottom, right.
            if (int.TryParse(field.Content, CultureInfo.InvariantCulture, out var inset))
                settings.InsetPostions[index] = inset;
        }
        // If a page is still loading, the reopening waits until that load has ended; otherwise it
        // happens at once.
        _browser.Close(OpenTopPage);
    }
}
