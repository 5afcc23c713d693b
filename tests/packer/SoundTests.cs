/*
 * Packs short scores, sound recipes and their shared instrument files, then checks the lengths of
 * the resulting clips or the faults. The Pack helper builds the sources and writes to a temporary
 * folder, from which the length test loads the clips through a Library.
 */
using Orvane.Packing;

namespace Orvane.Tests;

public sealed class SoundTests : IDisposable
{
    /// <summary>
    /// One instrument and one drum, each with a single layer, which the scores and recipes refer to
    /// by name.
    /// </summary>
    private const string Orchestra = """
        instrument flute
        tone h=1,.3
        drum pat
        noise band=700 len=.05
        """;

    private readonly string _folder = Directory.CreateTempSubdirectory("sounds-").FullName;

    [Fact]
    public void Clip_lengths_match_the_score_or_recipe()
    {
        Assert.Empty(Pack(
            ("sounds/orchestra.txt", Orchestra),
            ("sounds/walk.song", """
                tempo 120
                meter 3
                order A A
                part lead flute
                part beat pat
                section A
                lead | C5 [ D E ] - | F#' . G! |
                beat | x . x |
                """),
            ("sounds/effects/Ping.fx", "play flute A5 hold=.2"),
            ("sounds/effects/Wheel.fx", "loop .24\nplay pat x")));
        using var package = Package.Open(Path.Combine(_folder, "packages", "builtin.zip"));
        using var library = new Library(new TypeRegistry(), package);
        // At tempo 120 a beat lasts 0.5 seconds and a bar of three beats 1.5. Section A has two
        // bars in its lead and is played twice, so 4 * 1.5 = 6. The bracket puts D and E into one
        // beat.
        Assert.Equal(6, library.Load<AudioClip>("walk").Length, 1e-9);
        // A loop has exactly its stated length, while a played note may ring on after its hold
        // time, hence the range below.
        Assert.Equal(0.24, library.Load<AudioClip>("effects/Wheel").Length, 1e-9);
        Assert.InRange(library.Load<AudioClip>("effects/Ping").Length, 0.2, 1.5);
    }

    [Theory]
    [InlineData("sounds/a.fx", "play flute C5\nplay kazoo C5", 2, "There is no instrument, drum, cat or word \"kazoo\".")]
    [InlineData("sounds/a.fx", "play flute H5", 1, "\"H5\" is not a note.")]
    [InlineData("sounds/a.fx", "tone len=long", 1, "\"long\" is not a number.")]
    [InlineData("sounds/a.fx", "play flute C5 vool=-9", 1, "\"vool\" is not a setting of \"play\".")]
    [InlineData("sounds/a.fx", "loudness -15\nnoise vol-9", 2, "\"vol-9\" is not a setting of the form key=value.")]
    [InlineData("sounds/a.song", "order A\npart lead flute\npart pad flute like=laed\nsection A\nlead | C5 |", 3, "There is no part \"laed\".")]
    [InlineData("sounds/a.song", "order A\npart lead flute\nsection A\nlead | C5 |\nbase | C3 |", 5, "There is no part \"base\".")]
    [InlineData("sounds/a.song", "order A\npart lead flute low=C3\nsection A\nchords | Cmaj |\nlead | 1 |", 5, "\"Cmaj\" is not a chord.")]
    [InlineData("sounds/a.song", "order A\npart lead flute\nsection A\nlead | [ C5 |", 4, "A bracket is not closed.")]
    [InlineData("sounds/cats.txt", "cat tabby pitch=640\ncat dark pich=520", 2, "\"pich\" is not a setting of \"cat\".")]
    [InlineData("sounds/orchestra.txt", "tone h=1", 1, "\"tone\" is neither a recipe nor a layer of one.")]
    public void A_score_error_names_the_token_and_its_line(string path, string text, int line, string message)
    {
        // A .txt case is itself a shared file and gets two simple effects, so its fault must come
        // once and not per sound. Other cases need the orchestra for the flute.
        var fault = Assert.Single(path.EndsWith(".txt", StringComparison.Ordinal)
            ? Pack((path, text), ("sounds/a.fx", "tone len=.1"), ("sounds/b.fx", "tone len=.1"))
            : Pack(("sounds/orchestra.txt", Orchestra), (path, text)));
        Assert.Equal((path, line, message), (fault.File, fault.Line, fault.Reason));
    }

    [Fact]
    public void Duplicate_sound_names_are_reported()
    {
        var fault =
            Assert.Single(Pack(("records/FxForm/a.json", "[{ \"id\": 1, \"_name\": \"Ping\" },\n{ \"id\": 2, \"_name\": \"Ping\" }]")));
        // The later record is reported and names the id of the earlier one, which gets no fault of
        // its own.
        Assert.Equal((2, "FxForm 2, _name: 1 is \"Ping\" too."), (fault.Line, fault.Reason));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private IReadOnlyCollection<ContentException> Pack(params (string Path, string Text)[] files) =>
        new Packer(_folder, new BuildCache(Path.Combine(_folder, "cache")))
            .Pack([.. files.Select(file => new Source(file.Path, file.Text))]);
}
