/*
 * Checks that preferences survive restarts, interrupted writes and an unusable folder. Each test
 * works in a folder of its own under the temporary directory. A Preferences object also keeps
 * values in memory, so the tests create a new one over the same folder whenever they want to know
 * what reached the disk.
 */
namespace Orvane.Tests;

public sealed class PreferencesTests : IDisposable
{
    /// <summary>
    /// Only a path is made up here, so a test may put a file in its place first.
    /// </summary>
    private readonly Folder _folder = new(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName()));
    private readonly Log _log = new();

    [Fact]
    public void Values_persist_across_instances()
    {
        var first = new Preferences(_folder, _log);
        first.Set("gameData.1.Home", 1);
        first.Set("Audio.Volume", 0.5f);
        // The key contains a separator and dots, so it could not serve as a file name unchanged.
        first.Set("名前/..", "ミルフィオ");
        first.Set("gone", "soon");
        first.Delete("gone");

        var second = new Preferences(_folder, _log);
        Assert.Equal((1, 0.5f, "ミルフィオ"), (second.GetInt("gameData.1.Home"), second.GetFloat("Audio.Volume"), second.GetText("名前/..")));
        Assert.Equal((false, 9), (second.Has("gone"), second.GetInt("gone", 9)));
        second.DeleteAll();
        Assert.Empty(_folder.Names);
    }

    /// <summary>Simulates a power failure during a write: the temporary file holds any prefix of the new value.</summary>
    [Fact]
    public void An_interrupted_write_keeps_the_old_value()
    {
        new Preferences(_folder, _log).Set("key", "old value");
        var file = Directory.GetFiles(_folder.Path).Single();
        var written = "new value"u8.ToArray();
        // Runs from 0 to 9 bytes. Even the complete new value must be ignored while it is still in
        // the temporary file.
        for (var length = 0; length <= written.Length; length++)
        {
            File.WriteAllBytes(file + ".new", written[..length]);
            Assert.Equal("old value", new Preferences(_folder, _log).GetText("key"));
        }
        new Preferences(_folder, _log).Set("key", "new value");
        Assert.Equal("new value", new Preferences(_folder, _log).GetText("key"));
        // A finished write must also leave no temporary file behind.
        Assert.Single(Directory.GetFiles(_folder.Path));
    }

    [Fact]
    public void A_failed_write_keeps_the_value_in_memory_and_is_retried()
    {
        var warnings = 0;
        _log.Written += (_, _) => warnings++;
        // A file at the folder's path makes it impossible to create the folder, so writes fail
        // until it is deleted.
        File.WriteAllText(_folder.Path, "A file in place of the folder.");
        var preferences = new Preferences(_folder, _log);
        preferences.Set("first", 1);
        Assert.Equal((1, true), (preferences.GetInt("first"), warnings > 0));

        File.Delete(_folder.Path);
        // Setting another key must also write the value that failed earlier.
        preferences.Set("second", 2);
        Assert.Equal(1, new Preferences(_folder, _log).GetInt("first"));
    }

    [Fact]
    public void A_file_that_a_virus_scanner_reads_is_replaced_once_it_is_free()
    {
        _folder.Write("key", [1]);
        VirusScanner.Read(_folder.PathOf("key"));
        _folder.Write("key", [2]);
        Assert.Equal([2], _folder.Read("key")!);
    }

    [Theory]
    [InlineData("")]
    [InlineData("..")]
    [InlineData("../keys.json")]
    [InlineData("a\\b")]
    [InlineData("c:x")]
    public void File_names_that_could_escape_the_folder_are_rejected(string name) =>
        Assert.Throws<ArgumentException>(() => _folder.PathOf(name));

    public void Dispose() => _folder.Delete();
}
