using System.Net;

namespace Orvane.Server;

/// <summary>The plain pages that the server shows in a web browser, for links that must work outside the game.</summary>
internal static class WebPages
{
    private const string PagePath = "/pages/";

    /// <summary>Returns the HTML for a path, or null if there is no such page.</summary>
    public static string? Find(string path, Records records) =>
        records.All<Page>().FirstOrDefault(page => page.When is null && path == PagePath + page.Name) is { } found
            ? Render(found.Title, found.Lines)
            : null;

    private static string Render(string title, IEnumerable<string> paragraphs) => $"""
        <!doctype html>
        <html lang="ja"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
        <title>{WebUtility.HtmlEncode(title)} - ミルフィオ</title>
        <body style="max-width:36em;margin:3em auto;padding:0 1em;font-family:sans-serif;line-height:1.8;color:#4A2C1A;background:#FFF6E3">
        <h1>{WebUtility.HtmlEncode(title)}</h1>
        {string.Concat(paragraphs.Select(text => $"<p>{WebUtility.HtmlEncode(text)}</p>"))}
        </body></html>
        """;
}
