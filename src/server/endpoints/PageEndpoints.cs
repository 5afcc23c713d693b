namespace Orvane.Server;

/// <summary>The news, the help and the terms. Reading a page needs no account.</summary>
internal sealed class PageEndpoints : Endpoints
{
    private const string NewsIndex = "news";

    /// <summary>Answers with an empty object if there is no such page, or if it is out of season.</summary>
    [Path("/pages/find")]
    public object Find(string name)
    {
        var pages = new Pages(Batch);
        if (name == NewsIndex)
            return new { title = "お知らせ", lines = pages.News.Select(page => $"[![{page.Title}]({page.Picture})](page:{page.Name})") };
        if (pages.Find(name) is not { } found)
            return new { };
        return new { found.Title, lines = found.Picture is null ? found.Lines : [$"![{found.Title}]({found.Picture})", .. found.Lines] };
    }

    [Path("/informations/checked")]
    public void CheckNews() => (Player.User.InformationChecked, Player.NewsCheckedAt) = (true, Time);
}
