/*
 * Exercises startup of the desktop game: which folder an account gets, how a blocked or unreadable
 * folder is reported, and how the hosted server claims its port. Each test works under its own
 * temporary root, with the hosted server's keys and data in the "server" subfolder. FolderFor
 * opens the data folder for a given server key and returns the path chosen. Failures are told
 * apart by the StartupProblem carried in a StartupException, so the tests compare that value
 * instead of message text.
 */
using System.Net;
using System.Net.Sockets;
using Orvane.Desktop;
using Orvane.Server;

namespace Orvane.Tests;

public sealed class StartupTests : IDisposable
{
    private readonly string _root = Directory.CreateTempSubdirectory("milfio-test-").FullName;

    [Fact]
    public void Each_server_has_its_own_folder_for_the_account()
    {
        var hosted = ServerKeys.OpenOrCreate(Path.Combine(_root, "server"));
        var remote = ServerKeys.Create();
        // No key and the key stored under the root's own server folder both lead to the root
        // itself; any other key leads to a separate folder.
        Assert.Equal((_root, _root), (FolderFor(null), FolderFor(hosted)));
        Assert.Equal(FolderFor(remote), FolderFor(remote));
        Assert.Distinct([_root, FolderFor(remote), FolderFor(ServerKeys.Create())]);
    }

    [Fact]
    public void The_data_folder_has_its_full_path()
    {
        using var folder = DataFolder.Open(Path.GetRelativePath(Environment.CurrentDirectory, _root));
        Assert.Equal(_root, folder.Path);
    }

    [Fact]
    public void The_hosted_server_is_recognised_without_its_key_file()
    {
        var folder = Path.Combine(_root, "server");
        var keys = ServerKeys.OpenOrCreate(folder);
        new GameServer(new ServerOptions { Keys = keys, Folder = folder }).Dispose();
        // With the key file gone, the match has to come from what running the server left in its
        // folder, which is why a server is created and disposed first.
        File.Delete(ServerKeys.PathIn(folder));
        Assert.Equal(_root, FolderFor(keys));
    }

    [Fact]
    public void A_remote_account_that_an_earlier_version_saved_in_the_root_is_kept()
    {
        var root = new Folder(_root);
        root.Write("logo", [1]);
        root.Subfolder("preferences").Write("ad.value", [2]);
        // A key that was just created belongs to no known server, so this opens a remote account's
        // folder for the first time, with old files waiting in the root.
        var moved = new Folder(FolderFor(ServerKeys.Create()));
        Assert.True(moved.Has("logo") && moved.Subfolder("preferences").Has("ad.value"));
    }

    [Fact]
    public void A_folder_in_use_is_told_from_one_that_cannot_be_created()
    {
        using var folder = DataFolder.Open(_root);
        // The handle from the line above is still open, so the second open meets a held lock.
        Assert.Equal(StartupProblem.InUse, Assert.Throws<StartupException>(() => DataFolder.Open(_root)).Problem);
        // "lock" already exists as a file in the open root, so no folder can be created at that
        // path, and this must not be mistaken for a folder in use.
        Assert.Equal(StartupProblem.Other, Assert.Throws<StartupException>(() => DataFolder.Open(Path.Combine(_root, "lock"))).Problem);
    }

    /// <summary>A start locks both folders and renames damaged keys.</summary>
    [Theory]
    [InlineData("lock")]
    [InlineData("server/lock")]
    [InlineData("server/keys.json")]
    public void The_game_starts_while_a_virus_scanner_reads_its_files(string file)
    {
        // A single byte is no valid key file, so OpenOrCreate has to set it aside and, with
        // replaceLost, write new keys while the scanner is reading.
        new Folder(Path.Combine(_root, "server")).Write("keys.json", [1]);
        VirusScanner.Read(Path.Combine(_root, file));
        using var folder = DataFolder.Open(_root);
        var keys = ServerKeys.OpenOrCreate(folder.ServerPath, replaceLost: true);
        new GameServer(new ServerOptions { Keys = keys, Folder = folder.ServerPath }).Dispose();
    }

    [Theory]
    [InlineData("logo")]
    [InlineData("keys.json")]
    public void A_key_file_that_cannot_be_read_is_named(string name)
    {
        new Folder(_root).Write(name, [1]);
        // FileShare.None makes other attempts to open the file fail while this stream lives. The
        // logo is reached through DataFolder.Open, the key file through ServerKeys.Read.
        using var backup = new FileStream(Path.Combine(_root, name), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        var error = Assert.Throws<StartupException>(() => name == "logo" ? (object)DataFolder.Open(_root) : ServerKeys.Read(backup.Name));
        Assert.Equal((backup.Name, StartupProblem.Other), (error.Subject, error.Problem));
    }

    [Fact]
    public void An_empty_path_is_reported_like_other_wrong_options()
    {
        // The game and the standalone server parse their options separately, so both must give
        // exactly one error, and it must name the option.
        foreach (var command in new[] { Desktop.Options.CreateCommand(_ => 0), Arguments.CreateCommand(_ => 0) })
            Assert.Contains("--data", Assert.Single(command.Parse(["--data", ""]).Errors).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void The_hosted_server_starts_on_retry_once_its_port_is_free()
    {
        // Port 0 lets the system pick a free port, which this listener then occupies.
        using var other = new TcpListener(IPAddress.Loopback, 0);
        other.Start();
        using var server = new LocalServer(_root, new Uri($"http://{other.LocalEndpoint}"));
        Assert.Equal(StartupProblem.PortInUse, Assert.Throws<StartupException>(server.WaitUntilRunning).Problem);
        other.Stop();
        // The same LocalServer must be able to try again after a failed start.
        server.WaitUntilRunning();
        // A 404 is still an HTTP answer, which proves that the server is listening.
        Assert.Equal(404, server.Send(new Engine.WebRequest(server.Address), CancellationToken.None).Status);
    }

    [Fact]
    public void The_host_plays_over_loopback_and_its_links_name_the_address_for_others()
    {
        using var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        var port = ((IPEndPoint)free.LocalEndpoint).Port;
        // The listener only finds a free port number; it must stop before the server can bind that
        // port.
        free.Stop();
        using var test = TestGame.Empty();
        using var connection = new WebConnection(new LocalServer(_root, new Uri($"http://0.0.0.0:{port}")));
        connection.Connect(test.Game);
        Assert.True(new Uri(Net.Host).IsLoopback);
        Assert.StartsWith($"http://0.0.0.0:{port}/v/", ClientConfig.InviteUrl);
        foreach (var address in new[] { connection.Address, new Uri($"http://127.0.0.1:{port}") })
            Assert.Equal(404, test.Game.Web.Transport.Send(new Engine.WebRequest(address), CancellationToken.None).Status);
    }

    /// <summary>
    /// xUnit creates a new instance for each test, so this removes only the finished test's root.
    /// </summary>
    public void Dispose() => Directory.Delete(_root, recursive: true);

    private string FolderFor(ServerKeys? remote)
    {
        // Disposed before returning, since a folder left open would make the next call fail as in
        // use.
        using var folder = DataFolder.Open(_root, remote);
        return folder.Path;
    }
}
