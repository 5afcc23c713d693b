/*
 * Hosts the engine for one exhibit at a time, chosen by _index. Open sets the index before
 * starting, Build opens that exhibit and attaches ArrowKeys, and a key press returns through Turn,
 * which changes the index and reloads the scene.
 */
using Orvane.Desktop;

namespace Orvane.Gallery;

/// <summary>Runs the engine with one exhibit. The left and right arrow keys switch exhibits.</summary>
internal sealed class GalleryHost(DataFolder folder) : GameHost(folder, typeof(Exhibit).Assembly)
{
    private int _index;

    public void Open(Exhibit exhibit)
    {
        // The exhibit must come from Exhibits.All, as another instance would give -1.
        _index = Exhibits.All.ToList().IndexOf(exhibit);
        Start();
    }

    protected override void Build() => Exhibits.Open(Exhibits.All[_index]).Add<ArrowKeys>().Turn = Turn;

    private void Turn(int by)
    {
        // Adding the count keeps the sum from going negative: with 5 exhibits, left from 0 gives
        // (0 - 1 + 5) % 5 = 4.
        _index = (_index + by + Exhibits.All.Count) % Exhibits.All.Count;
        Console.WriteLine(Exhibits.All[_index].Name);
        Game.Time.Scale = 1;
        Game.Scene.Reload();
    }

    private sealed class ArrowKeys : Component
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
