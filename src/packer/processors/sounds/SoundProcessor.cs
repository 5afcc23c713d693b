using System.Text;
using Orvane.Orchestra;

namespace Orvane.Packing;

/// <summary>Synthesises scores ("sounds/main.song") and effect recipes ("sounds/effects/Tap.fx") into audio clips.</summary>
internal sealed class SoundProcessor : ContentProcessor
{
    private static readonly string[] Books = ["sounds/orchestra.txt", "sounds/cats.txt"];

    public override string CacheVersion => CodeVersion.Sounds;

    public override bool Accepts(Source source) => source is { Folder: "sounds", Extension: ".song" or ".fx" };

    public override IEnumerable<Source> Dependencies(Source source, IReadOnlyDictionary<string, Source> all) =>
        Books.Where(all.ContainsKey).Select(path => all[path]);

    public override IEnumerable<(string Path, byte[] Data)> Process(Source source, IReadOnlyDictionary<string, Source> all)
    {
        var book = new RecipeBook();
        foreach (var page in Dependencies(source, all))
            Read(page, text => { book.Add(text); return true; });
        yield return (source.Stem + ".ogg", Read(source, text => source.Extension == ".song"
            ? Synthesizer.RenderScore(text, book)
            : Synthesizer.RenderEffect(text, book)));
    }

    private static T Read<T>(Source source, Func<string, T> use)
    {
        try
        {
            return use(Encoding.UTF8.GetString(source.Read()));
        }
        catch (ScoreException fault)
        {
            throw source.Fault(fault.Message, fault.Line);
        }
    }
}
