namespace Orvane.Engine;

internal sealed class FontLoader() : AssetLoader<Font>("fonts", ".ttf")
{
    private const string Fallback = "Fallback";

    public override object Load(Library library, string name, Func<string, byte[]?> read) =>
        new Font(read(Ending)!, name == Fallback ? null : library.Find<Font>(Fallback));
}
