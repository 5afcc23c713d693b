/*
 * Checks what the game keeps on disk between runs and the helpers around it: saved records,
 * preference values, dates, passwords, packed maps and directory copies. Restart reloads the game
 * over the same data folder, so a value read afterwards comes from a file and not from memory.
 * Since a restart replaces the singletons, the tests fetch Instance again each time. Several tests
 * damage or replace files directly to see that the game still starts with usable data.
 */
using System.Text;

namespace Orvane.Tests;

public sealed class SavedRecordTests : IDisposable
{
    private readonly TestGame _test = TestGame.Empty();

    /// <summary>
    /// Holds one .value file per preference key, and a .bad copy of a file that could not be read.
    /// </summary>
    private string Folder => Path.Combine(_test.Game.Data.Path, "preferences");

    [Fact]
    public void A_record_survives_a_restart_and_can_be_removed()
    {
        var account = AccountData.Instance;
        Assert.False(account.Exists());
        account.SetPlatformState(2);
        account.Save();
        var (id, created) = (account.clientId, account.CreatedTime);

        // Five seconds pass so that a creation time made anew at the restart would differ from the
        // saved one.
        _test.Run(5);
        _test.Restart();
        Assert.Equal((id, 2, created, true), (AccountData.Instance.clientId, AccountData.Instance.platformState,
            AccountData.Instance.CreatedTime, AccountData.Instance.Exists()));

        AccountData.Instance.Remove();
        Assert.False(AccountData.Instance.Exists());
        _test.Restart();
        Assert.NotEqual(id, AccountData.Instance.clientId);
    }

    [Fact]
    public void Saved_files_are_encrypted_and_readable_only_by_the_user()
    {
        GameData.Instance.Player.Name = "ミケランジェロ";
        GameData.Instance.Save();
        AccountData.Instance.secret = "c2GtomF1IVDnH5DbcPMeIIXtVDI=";
        AccountData.Instance.Save();
        foreach (var file in Directory.GetFiles(_test.Game.Data.Path, "*", SearchOption.AllDirectories))
        {
            var text = File.ReadAllText(file);
            // Decode first, so that plain Base64 does not pass as encryption.
            if (file.EndsWith(".value", StringComparison.Ordinal))
                text += Encoding.UTF8.GetString(Convert.FromBase64String(text));
            Assert.DoesNotContain("ミケランジェロ", text);
            Assert.DoesNotContain(AccountData.Instance.clientId, text);
            Assert.DoesNotContain(AccountData.Instance.secret, text);
            // Windows has no Unix file modes. Elsewhere the mode must be exactly 600, with no
            // access for group or others.
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
        }
    }

    /// <summary>
    /// The number is the fraction of the file that is kept. At 0.5 and 0.51 a damaged remainder is
    /// left, which must be moved to a .bad file; at 0 the file is empty and there is nothing to
    /// keep, so no .bad file is expected.
    /// </summary>
    [Theory]
    [InlineData(0.5)]
    [InlineData(0.51)]
    [InlineData(0)]
    public void A_corrupted_record_is_moved_aside_without_affecting_other_records(double left)
    {
        GameData.Instance.Player.Name = "タマ";
        GameData.Instance.Save();
        AccountData.Instance.Save();
        var id = AccountData.Instance.clientId;
        var file = Path.Combine(Folder, "gameData.value");
        var stored = File.ReadAllText(file);
        File.WriteAllText(file, stored[..(int)(stored.Length * left)]);

        _test.Restart();
        Assert.Equal((id, ""), (AccountData.Instance.clientId, GameData.Instance.Player.Name));
        // The second restart shows that the game also starts normally once the damaged file has
        // been dealt with.
        _test.Restart();
        Assert.False(GameData.Instance.BanStatus != BanStatus.None);
        Assert.Equal(left > 0, File.Exists(Path.Combine(Folder, "gameData.value.bad")));
    }

    [Fact]
    public void A_lost_key_starts_a_new_account_that_can_be_saved()
    {
        AccountData.Instance.Save();
        var id = AccountData.Instance.clientId;
        // Overwriting this file makes the saved account unreadable, which is how the test loses
        // the key.
        _test.Game.Data.Write("logo", new byte[4096]);
        _test.Restart();
        // Arguments are evaluated from left to right, so the old id is compared with the new one,
        // and id then holds the new one for the final check.
        Assert.NotEqual(id, id = AccountData.Instance.clientId);
        AccountData.Instance.Save();
        _test.Restart();
        Assert.Equal(id, AccountData.Instance.clientId);
    }

    /// <summary>
    /// Three ways to be unusable: a proper record of another type, plain text, and three bytes
    /// encrypted with the shared Tessel cipher. Each must give null rather than an exception.
    /// </summary>
    [Fact]
    public void A_record_of_the_wrong_type_or_encryption_loads_as_null()
    {
        AccountData.Instance.Save();
        Assert.Null(SaveData.Load<GameData>("ad"));
        Tessel.PrefUtil.SetValue("text", "no record");
        Assert.Null(SaveData.Load<AccountData>("text"));
        PrefUtil.SetValue("other", Tessel.Cipher.SharedInstance.EncryptAES256CBC([1, 2, 3]));
        Assert.Null(SaveData.Load<AccountData>("other"));
    }

    /// <summary>Fails when a saved record gains a field whose type cannot be serialised.</summary>
    [Fact]
    public void Every_field_of_every_saved_record_is_serialisable() =>
        Assert.Empty(new SavedTypes(_test.Game.Library.TypeRegistry, typeof(SaveData)).Faults);

    [Fact]
    public void Preference_values_keep_their_types_across_a_restart()
    {
        Tessel.PrefUtil.SetValue("empty", "");
        // The NUL character is not kept, so the text comes back as the two halves joined.
        Tessel.PrefUtil.SetValue("text", "ネコ\0ネコ");
        Tessel.PrefUtil.SetBool("flag", true);
        Tessel.PrefUtil.SetInt("number", -12);
        Tessel.PrefUtil.SetFloat("part", 0.1f);
        _test.Restart();
        Assert.Equal(("", "ネコネコ"), (Tessel.PrefUtil.GetString("empty"), Tessel.PrefUtil.GetString("text")));
        Assert.Equal(
            (true, -12, 0.1f),
            (Tessel.PrefUtil.GetBool("flag", false), Tessel.PrefUtil.GetInt("number", 0), Tessel.PrefUtil.GetFloat("part", 0)));
        Assert.Equal(7, Tessel.PrefUtil.GetInt("never written", 7));

        PrefUtil.SetValue("map", new Dictionary<string, object> { ["a"] = 1, ["b"] = new List<object> { "c", true } });
        var map = PrefUtil.GetDictionary("map")!;
        Assert.Equal(1, map["a"]);
        Assert.Equal(["c", true], Assert.IsType<List<object?>>(map["b"]));
    }

    [Fact]
    public void Dates_are_local_and_round_trip_through_Unix_time()
    {
        // Until a server time is set, Now is the device's own date.
        Assert.Equal(_test.Game.Time.Date, ServerTime.Now);
        ServerTime.Instance.Set(1_700_000_000, duration: 0);
        _test.Run(10);
        Assert.Equal(1_700_000_010, UnixTime.FromDateTime(ServerTime.Now));
        Assert.Equal(DateTimeKind.Local, ServerTime.Now.Kind);
        Assert.Equal(4_000_000_000, UnixTime.FromDateTime(UnixTime.FromUnixTime("4000000000")));
        // Fractions are cut towards zero: rounding down would turn -0.9 into -1.
        Assert.Equal([0, 0], new[] { 0.9, -0.9 }.Select(seconds => UnixTime.FromDateTime(UnixTime.Epoch.AddSeconds(seconds))));
        // Both an unset DateTime and Unix time 0 count as default; one second later no longer
        // does.
        Assert.Equal([true, true, false], new[] { default, UnixTime.FromUnixTime(0), UnixTime.FromUnixTime(1) }.Select(UnixTime.IsDefault));
    }

    /// <summary>
    /// The lengths at the edges are 8 and 12, which pass, and 13, which fails. Letters alone or
    /// digits alone fail even at 8 characters, so both kinds are needed.
    /// </summary>
    [Theory]
    [InlineData("neko2026", true)]
    [InlineData("neko20262026", true)]
    [InlineData("neko202620267", false)]
    [InlineData("neko26", false)]
    [InlineData("nekoneko", false)]
    [InlineData("20262026", false)]
    [InlineData("neko-2026", false)]
    [InlineData("ねこneko2026", false)]
    [InlineData("", false)]
    public void Transfer_passwords_need_8_to_12_ASCII_letters_and_digits(string password, bool isGood) =>
        Assert.Equal(isGood, PasswordHelper.Passwordable(password));

    /// <summary>
    /// A text of 32 bytes is one longer than MessagePack's short header allows. The length must
    /// then follow 0xDA in two bytes, 0 and 32, and not use the newer one-byte form 0xD9.
    /// </summary>
    [Fact]
    public void Maps_are_packed_in_the_format_that_the_server_reads()
    {
        var packed = MsgPack.Serializer.Pack(
            new Dictionary<string, object> { ["party_id"] = 5, ["method"] = "POST", ["text"] = new string('a', 32) });
        Assert.Equal([0x83, 0xA8, .. "party_id"u8, 0x05, 0xA6, .. "method"u8, 0xA4, .. "POST"u8,
            0xA4, .. "text"u8, 0xDA, 0, 32, .. Encoding.ASCII.GetBytes(new string('a', 32))], packed);
    }

    [Fact]
    public void Directory_copy_includes_subdirectories_and_never_overwrites()
    {
        var source = _test.Game.Data.Subfolder("source");
        source.Write("file", [1]);
        source.Subfolder("below").Write("file", [2]);
        var copy = _test.Game.Data.Subfolder("copy");
        DirectoryUtil.Copy(source.Path, copy.Path, copySubdirectories: true);
        Assert.Equal([2], copy.Subfolder("below").Read("file")!);
        // The first copy already put "file" there, so this one must fail even without
        // subdirectories.
        Assert.Throws<IOException>(() => DirectoryUtil.Copy(source.Path, copy.Path, copySubdirectories: false));
        Assert.Throws<DirectoryNotFoundException>(() => DirectoryUtil.Copy(source.PathOf("nothing"), copy.Path, copySubdirectories: false));
    }

    public void Dispose() => _test.Dispose();
}
