/*
 * Runs the packer on small in-memory sources and checks the packages it writes, the work it saves
 * through its cache and the faults it returns. The tests go through the Pack helper, which writes
 * into a temporary folder unique to the test and records how many cache entries were missing.
 * Tests about caching and rewriting call it several times, since the folder carries results from
 * one call to the next. Results are then read back through Package and Library, or drawn in a test
 * game, while content errors are checked by file, line and reason.
 */
using Orvane.Packing;

namespace Orvane.Tests;

public sealed class PackerTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("packer-").FullName;
    /// <summary>
    /// Cache misses of the latest Pack call; each call replaces the number instead of adding to it.
    /// </summary>
    private int _rendered;

    private string CacheFolder => Path.Combine(_folder, "cache");

    [Fact]
    public void A_picture_keeps_its_size_and_slice_borders()
    {
        Assert.Empty(Pack(("pictures/a.svg", """<svg data-slice="1,2,3,4" xmlns="http://www.w3.org/2000/svg" width="10" height="20"/>""")));
        using var package = Package.Open(Path.Combine(_folder, "packages", "builtin.zip"));
        using var library = new Library(new TypeRegistry(), package);
        // The picture is loaded by its path without the folder "pictures" and the extension.
        var sprite = library.Load<Sprite>("a");
        Assert.Equal((10f, 20f, new Margins(1, 2, 3, 4)), (sprite.Width, sprite.Height, sprite.Slice));
    }

    [Fact]
    public void Only_changed_pictures_and_damaged_cache_entries_are_rendered_again()
    {
        Pack(("pictures/a.svg", Svg(1)), ("pictures/b.svg", Svg(2)), ("styles/s.xml", "<Styles/>"));
        // Both pictures are new. The style sheet doesn't count, neither here nor below, where it
        // changes together with picture b and the count is still 1.
        Assert.Equal(2, _rendered);
        Pack(("pictures/a.svg", Svg(1)), ("pictures/b.svg", Svg(3)), ("styles/s.xml", "<Styles></Styles>"));
        Assert.Equal(1, _rendered);

        // A crash can leave half a file, or one of the right length with zeros.
        foreach (var damage in (Func<byte[], byte[]>[])[data => data[..^5], data => new byte[data.Length]])
        {
            // The damage hits the whole cache folder. Zeros of the right length get past a check
            // of the size alone, so an entry's content has to be verified too.
            foreach (var entry in Directory.GetFiles(CacheFolder))
                File.WriteAllBytes(entry, damage(File.ReadAllBytes(entry)));
            // Picture a is unchanged since the first call, so its one miss comes from the damaged
            // entry. This call stores it anew, which gives the next round a good entry to damage.
            Assert.Empty(Pack(("pictures/a.svg", Svg(1)), ("templates/a.xml", "<Template><Picture sprite='a'/></Template>")));
            Assert.Equal(1, _rendered);
        }

        static string Svg(int size) => $"""<svg xmlns="http://www.w3.org/2000/svg" width="{size}" height="{size}"/>""";
    }

    [Fact]
    public void Content_is_packed_without_a_cache()
    {
        // A file where the cache folder should be keeps the folder from being created. Packing
        // must go on without it, and without reporting a fault.
        File.WriteAllText(CacheFolder, "in the way");
        Assert.Empty(Pack(("pictures/a.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"/>""")));
        Assert.True(File.Exists(Path.Combine(_folder, "packages", "builtin.zip")));
    }

    [Fact]
    public void Files_listed_with_backslashes_give_the_same_packages()
    {
        (string Path, string Text)[] files =
        [
            ("pictures/icons/a.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"/>"""),
            ("records/TipsForm/a.json", """[{ "id": 1 }]"""),
            ("templates/shop/Shop.xml", "<Template controller='Mask'><Picture sprite='icons/a'/></Template>"),
        ];
        Assert.Empty(Pack(files));
        var package = File.ReadAllBytes(Path.Combine(_folder, "packages", "builtin.zip"));
        // Without this, a second call that wrote nothing would leave the first package in place
        // and pass the comparison.
        File.Delete(Path.Combine(_folder, "packages", "builtin.zip"));
        Assert.Empty(Pack([.. files.Select(file => (file.Path.Replace('/', '\\'), file.Text))]));
        // The bytes must be equal, so a package may not contain anything that differs from run to
        // run, such as the time of packing.
        Assert.Equal(package, File.ReadAllBytes(Path.Combine(_folder, "packages", "builtin.zip")));
    }

    [Fact]
    public void An_edit_rewrites_only_the_packages_that_contain_it()
    {
        const string sprite = """<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"/>""";
        Pack(("pictures/icons/a.svg", sprite), ("templates/a.xml", "<Template><Object/></Template>"));
        var old = new DateTime(2020, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        var files = Directory.GetFiles(_folder, "*", SearchOption.AllDirectories);
        // Setting an old time on the files makes a later write visible, even when the two calls
        // follow each other within the clock's resolution.
        Array.ForEach(files, file => File.SetLastWriteTimeUtc(file, old));

        Pack(("pictures/icons/a.svg", sprite), ("templates/a.xml", "<Template><Label/></Template>"));
        // The list was taken before the second call, so a file that first appears in that call
        // isn't considered.
        var written = files.Where(file => File.GetLastWriteTimeUtc(file) != old).Select(Path.GetFileName).ToHashSet();
        Assert.Superset(new HashSet<string?> { "builtin.zip", "templates" }, written);
        // Except yields distinct names, so 2 means that both first.zip and pictures-icons exist
        // and kept their old time.
        Assert.Equal(2, files.Select(Path.GetFileName).Except(written).Count(name => name is "first.zip" or "pictures-icons"));
    }

    [Fact]
    public void A_grid_is_cut_row_by_row()
    {
        // Three columns and two rows cut the 30 by 40 picture into cells of 10 by 20. The
        // rectangle fills the lower left one, which has the index 1 * 3 + 0 = 3 when counted row
        // by row.
        Assert.Empty(Pack(("pictures/slate.svg", """
            <svg data-cells="3,2" xmlns="http://www.w3.org/2000/svg" width="30" height="40">
              <rect x="0" y="20" width="10" height="20" fill="#f00"/>
            </svg>
            """)));
        using var package = Package.Open(Path.Combine(_folder, "packages", "builtin.zip"));
        var cells = Enumerable.Range(0, 6).Select(cell => SkiaSharp.SKBitmap.Decode(package.Read($"pictures/slate_{cell}.png"))).ToArray();
        // The stored pictures have twice the size given in the SVG, 20 by 40 for a cell of 10 by
        // 20. Pixel (10, 20) is therefore the middle of a cell.
        Assert.All(cells, cell => Assert.Equal((20, 40), (cell.Width, cell.Height)));
        Assert.Equal([0, 0, 0, 255, 0, 0], cells.Select(cell => (int)cell.GetPixel(10, 20).Alpha));
    }

    /// <summary>
    /// A plain template keeps its path as its name. A name attribute replaces it, and a controller
    /// shortens it to the file name, except in Prototype, where the path stays.
    /// </summary>
    [Theory]
    [InlineData("shop/Row", "", "shop/Row")]
    [InlineData("shop/Row", "name='ShopRow'", "ShopRow")]
    [InlineData("shop/Shop", "controller='Mask'", "Shop")]
    [InlineData("Prototype/Shop", "controller='Mask'", "Prototype/Shop")]
    public void A_template_is_packed_under_its_name_and_its_errors_name_its_source(string path, string attributes, string name)
    {
        path = $"templates/{path}.xml";
        Assert.Empty(Pack((path, $"<Template {attributes}><Object/></Template>")));
        // The block closes the package before the next Pack works in the same folder.
        using (var package = Package.Open(Path.Combine(_folder, "packages", "builtin.zip")))
            Assert.Equal([$"templates/{name}.xml"], package.Paths);
        // The unknown element is reported under the source path, even where the packed name
        // differs from it.
        Assert.Equal(path, Assert.Single(Pack((path, $"<Template {attributes}><Nothing/></Template>"))).File);
    }

    [Fact]
    public void A_duplicate_style_name_is_a_content_error()
    {
        // The fault belongs to the later definition and names the file of the earlier one. The
        // label that uses the style must not add a second fault.
        var fault = Assert.Single(Pack(
            ("styles/a.xml", "<Styles><Style name='body'/></Styles>"),
            ("styles/b.xml", "<Styles>\n<Style name='body'/></Styles>"),
            ("templates/a.xml", "<Template><Label style='body'/></Template>")));
        Assert.Equal(("styles/b.xml", 2), (fault.File, fault.Line));
        Assert.Contains("styles/a.xml", fault.Reason, StringComparison.Ordinal);
    }

    [Fact]
    public void A_content_error_names_its_file_and_line()
    {
        var faults = Pack(("templates/a.xml", "<Template>\n  <Label contents=\"a\"/>\n</Template>"));
        var fault = Assert.Single(faults);
        Assert.Equal(("templates/a.xml", 2), (fault.File, fault.Line));
    }

    /// <summary>
    /// The base skin draws a red body from the gradient "fur". The derived skin redefines "fur" as
    /// green, adds a hat and sets the scale, so a green body proves that its definitions win in
    /// shapes taken over from the base.
    /// </summary>
    [Fact]
    public void A_skin_is_merged_with_its_bases()
    {
        const string rig = """
            { "box": [-10, -20, 20, 20], "parts": [{ "name": "body", "pivot": [0, 0] }, { "name": "hat", "pivot": [0, -20] }],
              "motions": {} }
            """;
        const string svg = "<svg xmlns=\"http://www.w3.org/2000/svg\"";
        var faults = Pack(
            ("characters/rigs/cat.json", rig),
            ("characters/skins/cat-plain.svg", $"""
                {svg} data-rig="cat"><defs><linearGradient id="fur" gradientUnits="userSpaceOnUse">
                  <stop stop-color="#f00"/></linearGradient></defs>
                <g id="body"><path d="M-5 -10H5V0H-5Z" fill="url(#fur)"/></g></svg>
                """),
            ("characters/skins/unit_001.svg", $"""
                {svg} data-base="cat-plain" data-scale="1.5"><defs><linearGradient id="fur" gradientUnits="userSpaceOnUse">
                  <stop stop-color="#0f0"/></linearGradient></defs>
                <g id="hat"><path d="M-5 -20H5V-10H-5Z"/></g></svg>
                """));
        Assert.Empty(faults);
        using var package = Package.Open(Path.Combine(_folder, "packages", "builtin.zip"));
        using var test = TestGame.With(package);
        // A camera as high as the screen maps one unit to one pixel.
        new GameObject("camera").Add<Camera>().Height = Screen.Height;
        var player = test.Open("unit_001").Get<SpritePlayer>()!;
        Assert.Equal(1.5f, player.Skin!.Scale);

        using var picture = SkiaSharp.SKBitmap.Decode(test.Game.Drawing.CapturePng());
        // At scale 1.5 the body reaches from 0 to 15 above the origin and the hat from 15 to 30.
        // So 7 above is the green body, and 22 above is in the hat, which SVG paints black for
        // want of a fill. The point 5 below the origin is background.
        Assert.Equal(SkiaSharp.SKColors.Lime, picture.GetPixel(320, 568 - 7));
        Assert.Equal(SkiaSharp.SKColors.Black, picture.GetPixel(320, 568 - 22));
        Assert.Equal(SkiaSharp.SKColors.Black, picture.GetPixel(320, 568 + 5));
    }

    [Fact]
    public void A_part_missing_from_the_rig_is_reported_with_its_line()
    {
        var fault = Assert.Single(Pack(
            ("characters/rigs/cat.json", """{ "box": [0, 0, 1, 1], "parts": [], "motions": {} }"""),
            ("characters/skins/unit_001.svg", "<svg xmlns=\"http://www.w3.org/2000/svg\" data-rig=\"cat\">\n  <g id=\"horn\"/></svg>")));
        Assert.Equal(("characters/skins/unit_001.svg", 2, "The rig has no part for \"horn\"."), (fault.File, fault.Line, fault.Reason));
    }

    [Fact]
    public void A_fault_in_a_rig_is_reported_with_its_file()
    {
        // The motion moves a part "leg" that the rig doesn't have. The skin and the enemy record
        // depend on the rig, yet the result must be one fault, at the rig itself.
        var fault = Assert.Single(Pack(
            ("characters/rigs/egg.json", """
                { "box": [0, 0, 9, 9], "parts": [{ "name": "body", "pivot": [0, 0] }],
                  "motions": { "idle": { "length": 1, "parts": { "leg": {} } } } }
                """),
            ("characters/skins/enemy_001.svg", """
                <svg xmlns="http://www.w3.org/2000/svg" data-rig="egg"><g id="body"><path d="M0 0H9V9H0Z"/></g></svg>
                """),
            ("records/EnemySpecForm/a.json", """[{ "id": 1, "_flipbookRef": "enemy_001" }]""")));
        Assert.Equal("characters/rigs/egg.json", fault.File);
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// Uses a new BuildCache for each call, so anything reused comes from disk and not from memory.
    /// The misses are read after packing, when the count is complete.
    /// </summary>
    private IReadOnlyCollection<ContentException> Pack(params (string Path, string Text)[] files)
    {
        var sources = files.Select(file => new Source(file.Path, file.Text)).ToArray();
        var cache = new BuildCache(CacheFolder);
        var faults = new Packer(_folder, cache).Pack(sources);
        _rendered = cache.Misses;
        return faults;
    }
}
