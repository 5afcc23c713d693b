/*
 * Each test starts a `WebHost` for the fixture's server and sends it real HTTP requests, then
 * checks status, headers or text. The hosts ask for port 0, so the system picks a free one.
 * `Server.Address` is therefore read only after `Start`, and clients must be built after the host.
 */
namespace Orvane.Tests;

public sealed class WebHostTests
{
    [Fact]
    public async Task A_client_may_use_another_name_of_the_machine()
    {
        using var fixture = new ServerFixture();
        using var host = WebHost.Start(fixture.Server, new Uri("http://127.0.0.1:0"));
        fixture.Device.Address = $"http://localhost:{fixture.Server.Address.Port}";
        var (path, method, body) = fixture.Device.Pack("by name", ("/users/ping.mpac", null));
        // The request travels as a POST, and the method that `Pack` returned goes in this header.
        using var client = new HttpClient { DefaultRequestHeaders = { { "X-HTTP-Method-Override", method } } };
        using var response = await client.PostAsync(new Uri(fixture.Device.Address + path), new ByteArrayContent(body));
        Assert.Equal(200, (int)response.StatusCode);
        // `Assert.Single` also fails if the header is sent twice.
        Assert.InRange(double.Parse(Assert.Single(response.Headers.GetValues("X-Runtime")), null), 0, 3);
    }

    [Theory]
    [InlineData("line")]
    [InlineData("twitter")]
    public async Task A_room_link_opens_a_page_that_explains_how_to_join(string channel)
    {
        using var fixture = new ServerFixture();
        using var host = WebHost.Start(fixture.Server, new Uri("http://127.0.0.1:0"));
        using var client = new HttpClient { BaseAddress = fixture.Server.Address };
        using var response = await client.GetAsync(new Uri($"{channel}/join/11?code=abc&size=1&mu=1", UriKind.Relative));
        Assert.Equal("text/html", response.Content.Headers.ContentType?.MediaType);
        Assert.Contains("貼り付け", await response.Content.ReadAsStringAsync());
    }

    [Theory]
    [InlineData("pages/official", 200, "<title>ミルフィオ</title>")]
    [InlineData("pages/store", 200, "<title>ミルフィオの入手と更新 - ミルフィオ</title>")]
    [InlineData("pages/help", 404, "見つかりません")]
    [InlineData("v/123456789", 404, "招待した人")]
    public async Task A_browser_sees_pages_without_notation_and_a_sentence_for_dead_links(string path, int status, string text)
    {
        using var fixture = new ServerFixture(records: ServerFixture.Content);
        using var host = WebHost.Start(fixture.Server, new Uri("http://127.0.0.1:0"));
        using var client = new HttpClient { BaseAddress = fixture.Server.Address };
        using var response = await client.GetAsync(new Uri(path, UriKind.Relative));
        Assert.Equal(status, (int)response.StatusCode);
        Assert.Contains(text, await response.Content.ReadAsStringAsync());
    }

    [Fact]
    public async Task Asset_files_are_served_but_nothing_outside_their_folder()
    {
        // The secret file lies one level above the served `files` folder. It has to exist, since a
        // 404 for a missing file would prove nothing.
        var folder = Directory.CreateTempSubdirectory("server-").FullName;
        var files = Directory.CreateDirectory(Path.Combine(folder, "files", "001_000", "android"));
        File.WriteAllText(Path.Combine(folder, "keys.json"), "secret");
        File.WriteAllText(Path.Combine(files.FullName, "database.1"), "ねむい");
        // The block ends the host and client before the folder is deleted below.
        using (var fixture = new ServerFixture())
        using (var host = WebHost.Start(fixture.Server, new Uri("http://127.0.0.1:0"), Path.Combine(folder, "files")))
        using (var client = new HttpClient { BaseAddress = fixture.Server.Address })
        {
            Assert.Equal("ねむい", await client.GetStringAsync(new Uri("assets/001_000/android/database.1?crc=12", UriKind.Relative)));
            // The last three paths aim at the real `keys.json`: through encoded dots, through an
            // encoded slash, and at the root.
            foreach (var path in new[] { "assets/none", "assets/%2e%2e/keys.json", "assets/..%2fkeys.json", "keys.json" })
                Assert.Equal(System.Net.HttpStatusCode.NotFound, (await client.GetAsync(new Uri(path, UriKind.Relative))).StatusCode);
        }
        Directory.Delete(folder, recursive: true);
    }
}
