/*
 * Shows a parameter's pictures as pages, with one button that turns the page or, on the last one,
 * finishes the popup. IsOnLastPage decides both the button's label and its action, so the label is
 * refreshed on each page change.
 */
namespace Orvane.MessageWindows;

public sealed class SpriteImagePopup : RootObject
{
    private readonly Text _titleText = null!;
    private readonly Text _okButtonText = null!;
    private readonly ScrollPage _scrollPage = null!;
    private readonly GameObject _pages = null!;
    private readonly GameObject _pageNavi = null!;
    private readonly Template _pageTemplate = null!;

    /// <summary>
    /// Pages count from zero, so with three pages, page 2 is the last. With no pages, 0 &gt;= -1
    /// holds and the button closes the popup.
    /// </summary>
    private bool IsOnLastPage => _scrollPage.Page >= _scrollPage.PageSize - 1;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var slides = parameter as SpriteImagePopupParameter ?? new SpriteImagePopupParameter();
        _titleText.Content = slides.title;
        ListHelper.Fill(_pages, _pageTemplate, slides.sprites, (Picture page, Sprite? sprite) => page.Sprite = sprite);
        // This comes after the pages are filled and before PageSize is read for the navigation and
        // the label.
        _scrollPage.Resize();
        _pageNavi.ActiveSelf = _scrollPage.PageSize > 1;
        SetOkBtnText();
        base.WillAppear(parameter, completion);
    }

    private void OnChangePage()
    {
        PrefabControllerActivator.SharedInstance.PressGate.IgnoreDoubleClick();
        SetOkBtnText();
    }

    private void SetOkBtnText() => _okButtonText.Content = IsOnLastPage ? "OK" : "次へ";

    private void OnPressOkBtn()
    {
        if (IsOnLastPage)
            GetController<SpriteImagePopupController>().Finish();
        else
            _scrollPage.Page++;
    }
}
