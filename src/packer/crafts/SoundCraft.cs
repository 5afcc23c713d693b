using System.Reflection;
using System.Text;
using Orvane.Orchestra;

namespace Orvane.Packing;

/// <summary>Synthesises scores ("sounds/main.song") and effect recipes ("sounds/effects/Tap.fx") into audio clips.</summary>
internal sealed class SoundCraft : Craft
{
    private static readonly string[] Books = ["sounds/orchestra.txt", "sounds/cats.txt"];

    public override Assembly Maker => typeof(Player).Assembly;

    public override bool Takes(Source source) => source is { Folder: "sounds", Ending: ".song" or ".fx" };

    public override IEnumerable<Source> Needs(Source source, IReadOnlyDictionary<string, Source> all) =>
        Books.Where(all.ContainsKey).Select(path => all[path]);

    public override IEnumerable<(string Path, byte[] Data)> Make(Source source, IReadOnlyDictionary<string, Source> all)
    {
        var book = new Book();
        foreach (var page in Needs(source, all))
            Read(page, text => { book.Add(text); return true; });
        yield return (source.Stem + ".ogg", Read(source, text => source.Ending == ".song" ? Player.PlayScore(text, book) : Player.PlayEffect(text, book)));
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
