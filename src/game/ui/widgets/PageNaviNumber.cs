using System.Globalization;

namespace Orvane;

/// <summary>Writes "2 / 5" below the pages. The texts stand in a template of their own, which this puts under itself.</summary>
public sealed class PageNaviNumber : Component
{
    private readonly Text? _currentPageText;
    private readonly Text? _totalPageText;

    public PageNaviNumber? page { get; private set; }

    public void Create(int pageTotal)
    {
        if (page.IsAlive())
            return;
        page = GlobalAssets.GetAsset<Template>("PageNaviNumberPrefab")!.Make(Object).Get<PageNaviNumber>()!;
        SetTotalPage(pageTotal);
        SetCurrentPage(-1);
    }

    public void SetCurrentPage(int currentPage) => Write(page?._currentPageText, currentPage + 1);

    public void SetTotalPage(int totalPage) => Write(page?._totalPageText, totalPage);

    private static void Write(Text? text, int number) => text?.Content = number.ToString(CultureInfo.InvariantCulture);
}
