namespace Orvane.Engine;

internal sealed class AudioClipLoader() : AssetLoader<AudioClip>("sounds", ".ogg")
{
    public override object Load(Library library, string name, Func<string, byte[]?> read) => new AudioClip(name, read(Extension)!);
}
