/*
 * Shows one page of the box at a time and reports each receipt in a popup. Refresh runs SetPages,
 * SetArrow and SetPresentList in that order, because the last two read the page numbers that the
 * first settles. Both ways of receiving copy the owned units before the request, and ShowResult
 * adds their state afterwards and opens the popup. The popup's OK button calls Refresh again, so
 * the rows then match the box.
 */
using Orvane.Presents;

namespace Orvane.PresentLists;

/// <summary>
/// The view of the present box: the presents, to be received one by one or a page at a time. Those that fit come first, then the newest.
/// </summary>
public sealed class PresentList : RootObject
{
    public const int PagePresentCount = 10;

    private readonly Text _title = null!;
    private readonly Text _message = null!;
    private readonly GameObject _scrollContent = null!;
    private readonly Template _presentContent = null!;
    private readonly GameObject _emptyNotice = null!;
    private readonly GameObject _arrowLeft = null!;
    private readonly GameObject _arrowRight = null!;
    private readonly Text _pageText = null!;
    private readonly Button _multiReceiveButton = null!;

    /// <summary>
    /// The number of the page shown, counted from 1. It may be out of range only until SetPages
    /// clamps it.
    /// </summary>
    private int _currentPageCount = 1;
    private int _totalPageCount = 1;
    /// <summary>
    /// The sorted slice on screen. Receiving a page at a time picks from this, not from the whole
    /// box.
    /// </summary>
    private Present[] _currentPagePresents = [];

    private static GameData Data => GameData.Instance;
    private static GameText Texts => GameText.Instance;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        // The request is made only while the flag is unset, and the flag is then set here without
        // looking at an answer.
        if (!Data.Player.PresentChecked)
        {
            Net.Instance.AddRequest(new CheckedRequest());
            Net.Instance.Request(Net.RequestingLevel.Should, LoadingType.Loading);
            Data.Player.PresentChecked = true;
        }
        Data.Save();
        _title.Content = Texts.scenePresentListTitle;
        _message.Content = UIHelper.Format(Texts.scenePresentListMessage, Consts.PresentAliveDays);
        Refresh();
        base.WillAppear(parameter, completion);
    }

    public void Refresh()
    {
        SetPages();
        SetArrow();
        SetPresentList();
    }

    public void OnPressChangePage(int step)
    {
        // The step may lead past either end, since Refresh clamps the result. A step of 1 -
        // _currentPageCount gives the first page: from page 3, 3 - 2 = 1.
        _currentPageCount += step;
        Refresh();
        ListHelper.ScrollToStart(_scrollContent);
    }

    public void ReceivePresent(Present present)
    {
        if (!present.Receivable)
        {
            ShowWarning(UIHelper.Format(Texts.scenePresentListPopupWarningMessage, present.GetContent().ResourceName));
            return;
        }
        // Must come before the receipt: it copies the units as they are now, and the popup finds
        // grade-ups by comparing those copies with later ones.
        var result = CreateParameter([present]);
        Data.Presents.ReceivePresent(present.presentId, sendRequest: true, () => ShowResult(result, [present]));
    }

    public void MultiReceivePresent() => OnPressMultiReceivePresent();

    public void OnPressMultiReceivePresent()
    {
        // What fits comes first, so if this page has nothing to take, the first page has what there is.
        if (!Array.Exists(_currentPagePresents, present => present.Receivable))
            OnPressChangePage(1 - _currentPageCount);
        // Filtered again because the page may just have changed. If this is still empty, nothing
        // in the box fits.
        var presents = Array.FindAll(_currentPagePresents, present => present.Receivable);
        if (presents.Length == 0)
        {
            ShowWarning(Texts.scenePresentListPopupMultiWarningMessage);
            return;
        }
        var result = CreateParameter(presents);
        // The popup reports what the callback hands over, not what was asked for. Units in it must
        // be among those recorded above, because RecordAfter adds to counts that RecordBefore
        // created.
        Data.Presents.MultiReceivePresent(presents.Select(present => present.presentId), received => ShowResult(result, received));
    }

    private void SetPages()
    {
        _totalPageCount = ListHelper.PageCount(Data.Presents.Count, PagePresentCount);
        // Receiving can remove the page being shown: with 2 pages left, page 3 becomes 2.
        // Math.Clamp throws if the total is below 1, so an empty box must still count as one page.
        _currentPageCount = Math.Clamp(_currentPageCount, 1, _totalPageCount);
        UIHelper.SetPage(_pageText, _currentPageCount, _totalPageCount);
    }

    private void SetArrow()
    {
        _arrowLeft.ActiveSelf = _currentPageCount > 1;
        _arrowRight.ActiveSelf = _currentPageCount < _totalPageCount;
    }

    private void SetPresentList()
    {
        var presents = Data.Presents.GetPresents
            .OrderByDescending(present => present.Receivable).ThenByDescending(present => present.createdTime);
        // Page 3 skips 20 presents and takes up to 10.
        _currentPagePresents = [.. presents.Skip((_currentPageCount - 1) * PagePresentCount).Take(PagePresentCount)];
        ListHelper.Fill(
            _scrollContent, _presentContent, _currentPagePresents,
            (PresentContent row, Present present) => row.Set(present, ReceivePresent), _emptyNotice);
        // Enabled by any present on the page, even one that does not fit, since a press can still
        // move to the first page or show the warning.
        _multiReceiveButton.IsInteractable = _currentPagePresents.Length > 0;
    }

    private PresentListPopupParameter CreateParameter(IEnumerable<Present> presents)
    {
        var result = new PresentListPopupParameter { onPushOkBtn = Refresh };
        result.RecordBefore(presents);
        return result;
    }

    private void ShowWarning(string message) =>
        PopupController.Create<PresentListPopupController>(new PresentListPopupParameter { message = message, onPushOkBtn = Refresh });

    private static void ShowResult(PresentListPopupParameter result, IReadOnlyList<Present> received)
    {
        Data.Save();
        // Copies the owned units as they stand now, so the receipt must already have been applied
        // to them.
        result.RecordAfter(received);
        result.message = received.Count == 1
            ? Texts.scenePresentListPopupMessage
            : UIHelper.Format(Texts.scenePresentListPopupMultiMessage, received.Count);
        PopupController.Create<PresentListPopupController>(result);
    }
}
