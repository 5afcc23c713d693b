using Orvane.Packing;

namespace Orvane.Tests;

public sealed class PackerTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("packer-").FullName;

    [Fact]
    public void A_picture_is_drawn_at_two_pixels_a_unit_and_keeps_its_margins()
    {
        Assert.Empty(Pack(("pictures/a.svg", """<svg data-slice="1,2,3,4" xmlns="http://www.w3.org/2000/svg" width="10" height="20"/>""")));
        using var package = Package.Open(Path.Combine(_folder, "packages", "builtin.zip"));
        using var library = new Library(new Code(), package);
        var sprite = library.Load<Sprite>("a");
        Assert.Equal((10f, 20f, new Margins(1, 2, 3, 4)), (sprite.Width, sprite.Height, sprite.Slice));
    }

    [Fact]
    public void Only_what_changed_is_made_again()
    {
        Pack(("pictures/a.svg", "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"1\" height=\"1\"/>"), ("styles/s.xml", "<Styles/>"));
        var before = Directory.GetFiles(Path.Combine(_folder, "made")).ToDictionary(file => file, File.GetLastWriteTimeUtc);
        Pack(("pictures/a.svg", "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"1\" height=\"1\"/>"), ("styles/s.xml", "<Styles></Styles>"));
        var after = Directory.GetFiles(Path.Combine(_folder, "made"));
        Assert.Equal(2, after.Length);
        var kept = Assert.Single(after, before.ContainsKey);
        Assert.Equal(before[kept], File.GetLastWriteTimeUtc(kept));
    }

    [Fact]
    public void A_fault_names_file_and_line()
    {
        var faults = Pack(("templates/a.xml", "<Template>\n  <Label contents=\"a\"/>\n</Template>"));
        var fault = Assert.Single(faults);
        Assert.Equal(("templates/a.xml", 2), (fault.File, fault.Line));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private IReadOnlyCollection<ContentFault> Pack(params (string Path, string Text)[] files)
    {
        var sources = files.Select(file => new Source(file.Path, file.Text)).ToArray();
        return new Packer(_folder).Pack(sources);
    }
}
