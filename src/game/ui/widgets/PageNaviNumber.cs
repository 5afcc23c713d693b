using System.Globalization;

namespace Orvane;

/// <summary>Shows the page number, such as "2 / 5". It instantiates the labels from a shared template.</summary>
public sealed class PageNaviNumber : Component
{
    private readonly Text? _currentPageText;
    private readonly Text? _totalPageText;

    public PageNaviNumber? page { get; private set; }

    public void Create(int pageTotal)
    {
        if (page.IsAlive())
            return;
        page = GlobalAssets.GetAsset<Template>("PageNaviNumberPrefab")!.Instantiate(Object).Get<PageNaviNumber>()!;
        SetTotalPage(pageTotal);
        SetCurrentPage(-1);
    }

    public void SetCurrentPage(int currentPage) => Write(page?._currentPageText, currentPage + 1);

    public void SetTotalPage(int totalPage) => Write(page?._totalPageText, totalPage);

    private static void Write(Text? text, int number) => text?.Content = number.ToString(CultureInfo.InvariantCulture);
}
