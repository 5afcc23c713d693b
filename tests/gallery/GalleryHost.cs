using System.Text;
using Orvane.Desktop;
using Orvane.Testing;

namespace Orvane.Gallery;

/// <summary>Runs the engine with one exhibit in it. The arrow keys lead to the next and back.</summary>
internal sealed class GalleryHost(DataFolder folder, IReadOnlyList<Exhibit> exhibits) : GameHost(folder, typeof(Exhibit).Assembly)
{
    private readonly Package _templates = PackTemplates();
    private int _index;

    public void Open(Exhibit exhibit)
    {
        _index = exhibits.ToList().IndexOf(exhibit);
        Start();
    }

    protected override void Build()
    {
        if (!Game.Library.Has(typeof(Template), "gallery/sheet"))
            Game.Library.Add(_templates);
        var room = Game.Library.Load<Template>("gallery/sheet").Make();
        room.Add<Guide>().Turn = Turn;
        exhibits[_index].Build(room.FindDescendant("Canvas")!);
    }

    private void Turn(int by)
    {
        _index = (_index + by + exhibits.Count) % exhibits.Count;
        Console.WriteLine(exhibits[_index].Name);
        Game.Scene.Reload();
    }

    private static Package PackTemplates()
    {
        var root = Path.Combine(AppContext.BaseDirectory, "content");
        return Content.Of([.. Directory.EnumerateFiles(root, "*.xml", SearchOption.AllDirectories)
            .Select(file => (Path.GetRelativePath(root, file).Replace('\\', '/'), File.ReadAllText(file, Encoding.UTF8)))]);
    }

    private sealed class Guide : Component
    {
        public Action<int>? Turn { get; set; }

        protected override void OnFrame()
        {
            if (Game.Input.KeyWentDown("Right"))
                Turn?.Invoke(1);
            else if (Game.Input.KeyWentDown("Left"))
                Turn?.Invoke(-1);
        }
    }
}
