using Orvane.Calendar;

namespace Orvane.Server;

/// <param name="Name">The page's address is "page:" and this name. Names that begin with "news-" are listed in the news.</param>
/// <param name="Picture">A banner for the head of the page and for its entry in the news.</param>
/// <param name="IsForBrowser">Whether the server also shows the page at "/pages/NAME". Its lines must be plain text.</param>
internal sealed record Page(
    int Id, string Name, string Title, Recurrence? When, string? Picture, string[] Lines, bool IsForBrowser = false);

/// <summary>The pages that are in season at the time of a batch.</summary>
internal sealed class Pages(Batch batch)
{
    /// <summary>The news, the one that began last first.</summary>
    public IEnumerable<Page> News =>
        Open.Where(page => page.Name.StartsWith("news-", StringComparison.Ordinal)).OrderByDescending(page => PeriodOf(page).BeganAt);

    private IEnumerable<Page> Open => batch.Options.Records.All<Page>().Where(page => PeriodOf(page).IsOpen);

    public Page? Find(string name) => Open.FirstOrDefault(page => page.Name == name);

    /// <summary>Marks the news as unread if a page has begun since the player last opened them.</summary>
    public void UpdateReadMark(Player player) =>
        player.User.InformationChecked &= !News.Any(page => PeriodOf(page).BeganAt > player.NewsCheckedAt);

    private Period PeriodOf(Page page) =>
        Period.Of(page.When ?? Recurrence.Always, batch.Now, firstDay: batch.Now, batch.Options.Clock.LocalTimeZone);
}
