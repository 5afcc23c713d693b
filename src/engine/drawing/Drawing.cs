using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>Renders the scene through its cameras and hit-tests screen points.</summary>
public sealed class Drawing
{
    private readonly Game _game;
    private readonly List<Item> _items = [];
    private readonly List<Clip> _clips = [];
    private readonly List<Item> _visible = [];
    private readonly List<DrawnItem> _drawn = [];
    private readonly List<Camera> _cameras = [];
    private readonly HashSet<Sprite> _undecoded = [];

    /// <summary>Lets Skia use this processor's vector instructions, which saves a third of the drawing time in software.</summary>
    static Drawing() => SKGraphics.Init();

    internal Drawing(Game game) => _game = game;

    /// <summary>Fills the letterbox bars and everything that no camera draws.</summary>
    public Color Background { get; set; } = Color.Black;

    /// <summary>Every live camera, enabled or not, oldest first. It spares camera look-ups a walk through the scene.</summary>
    internal List<Camera> AllCameras { get; } = [];

    public void Draw(SKCanvas canvas, Screen screen) => Draw(canvas, screen, tiles: null);

    /// <param name="tiles">Receives every graphic's appearance, or null.</param>
    internal void Draw(SKCanvas canvas, Screen screen, Tiles? tiles)
    {
        using var _ = _game.Enter();
        tiles?.BeginFrame(Background);
        canvas.ResetMatrix();
        canvas.Clear(Background.ToSkia());
        canvas.Save();
        var area = new Box(Vector2.Zero, new Vector2(Screen.Width, Screen.Height)).Transform(screen.ToPixels);
        canvas.ClipRect(new SKRect(area.Min.X, area.Min.Y, area.Max.X, area.Max.Y));

        _game.Physics.BeginInterpolation();
        Gather();
        Cull(screen, area);
        if (_undecoded.Count > 0)
        {
            // In parallel, because decoding them one by one delays a new screen.
            Parallel.ForEach(_undecoded, static sprite => sprite.Prepare());
            _undecoded.Clear();
            Cull(screen, area);
        }
        DrawCulled(canvas, tiles);
        _game.Physics.EndInterpolation();
        canvas.Restore();
    }

    /// <summary>The front-most object under the point that receives touches, or null.</summary>
    public GameObject? HitTest(Vector2 point)
    {
        Gather();
        for (var c = _cameras.Count - 1; c >= 0; c--)
        {
            var view = _cameras[c].View;
            Select(_cameras[c]);
            for (var i = _visible.Count - 1; i >= 0; i--)
            {
                var item = _visible[i];
                if (item.Graphic.TakesTouches && Covers(item, view, point))
                    return item.Graphic.Object;
            }
        }
        return null;
    }

    /// <summary>Every graphic that a camera renders, back to front, with its local-to-screen transform. For tours and tests.</summary>
    public IEnumerable<(Graphic Graphic, Matrix3x2 ToScreen)> Visible()
    {
        Gather();
        foreach (var camera in _cameras.ToArray())
        {
            Select(camera);
            foreach (var item in _visible.ToArray())
                yield return (item.Graphic, WorldMatrix2D(item.Graphic.Object) * camera.View);
        }
    }

    /// <summary>Gets the screen position of an object's centre. Returns false if no camera renders the object.</summary>
    public bool TryGetScreenPosition(GameObject target, out Vector2 point)
    {
        var camera = CameraOf(target);
        point = camera is null
            ? default
            : Vector2.Transform(target.Rectangle?.Box.Center ?? Vector2.Zero, WorldMatrix2D(target) * camera.View);
        return camera is not null;
    }

    /// <summary>The transform from an object's local units to screen points, through the front-most camera that renders it.</summary>
    internal Matrix3x2 LocalToScreen(GameObject target) => WorldMatrix2D(target) * (CameraOf(target)?.View ?? Matrix3x2.Identity);

    /// <summary>Renders the screen to a PNG.</summary>
    public byte[] CapturePng(float pixelsPerPoint = 1) =>
        CapturePng(new Screen((int)(Screen.Width * pixelsPerPoint), (int)(Screen.Height * pixelsPerPoint)));

    /// <summary>Renders a whole window, including the letterbox bars, to a PNG.</summary>
    public byte[] CapturePng(Screen screen)
    {
        using var surface = SKSurface.Create(new SKImageInfo(screen.PixelWidth, screen.PixelHeight));
        Draw(surface.Canvas, screen);
        using var pixels = surface.PeekPixels();
        // The default settings take about three times as long, for a slightly smaller file.
        using var png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 2))!;
        return png.ToArray();
    }

    private static Matrix3x2 WorldMatrix2D(GameObject target)
    {
        var world = target.World;
        return new Matrix3x2(world.M11, world.M12, world.M21, world.M22, world.M41, world.M42);
    }

    private static int Compare(Item a, Item b)
    {
        var order = a.Graphic.SortingLayer.CompareTo(b.Graphic.SortingLayer);
        if (order == 0)
            order = a.Graphic.SortingOrder.CompareTo(b.Graphic.SortingOrder);
        if (order == 0)
            order = b.Z.CompareTo(a.Z);
        return order == 0 ? a.Index.CompareTo(b.Index) : order;
    }

    private void DrawCulled(SKCanvas canvas, Tiles? tiles)
    {
        var depth = canvas.SaveCount;
        var (clip, toPixels, mask) = (-1, Matrix3x2.Identity, 0);
        foreach (ref readonly var item in CollectionsMarshal.AsSpan(_drawn))
        {
            if (item.Clip != clip || item.ToPixels != toPixels)
            {
                if (clip >= 0)
                    canvas.Restore();
                (clip, toPixels) = (item.Clip, item.ToPixels);
                if (clip >= 0)
                {
                    canvas.Save();
                    ApplyClip(canvas, clip, toPixels);
                }
                mask = tiles is null ? 0 : HashOf(clip, toPixels);
            }

            tiles?.Add(item.Reach, item.Graphic.Appearance is { } appearance ? HashCode.Combine(appearance, item.Place, mask) : null);
            // Skia is y down, the game is y up.
            canvas.SetMatrix((Matrix3x2.CreateScale(1, -1) * item.Place).ToSkia());
            try
            {
                item.Graphic.Draw(canvas);
            }
            catch (Exception error)
            {
                canvas.RestoreToCount(clip >= 0 ? depth + 1 : depth);
                item.Graphic.IsEnabled = false;
                _game.Log.Error($"{item.Graphic} failed to draw and was disabled.", error);
            }
        }
        if (clip >= 0)
            canvas.Restore();
    }

    /// <summary>
    /// Selects what the cameras render, without the graphics outside the screen or their mask, which saves a quarter of the drawing time
    /// on a long list, and without those behind a backdrop that fills the screen, which saves half of it in a popup with a backdrop. Also
    /// notes the sprites that are visible for the first time.
    /// </summary>
    /// <param name="area">The game's part of the window, in pixels.</param>
    private void Cull(Screen screen, Box area)
    {
        _drawn.Clear();
        foreach (var camera in _cameras)
        {
            Select(camera);
            var toPixels = camera.View * screen.ToPixels;
            var (clip, window) = (-1, area);
            foreach (var item in CollectionsMarshal.AsSpan(_visible))
            {
                if (item.Clip != clip)
                {
                    clip = item.Clip;
                    window = clip < 0
                        ? area
                        : _clips[clip].Mask.Rectangle!.Box.Transform(WorldMatrix2D(_clips[clip].Mask) * toPixels).Intersect(area);
                }
                var place = WorldMatrix2D(item.Graphic.Object) * toPixels;
                var reach = item.Graphic.Bounds?.Transform(place) ?? window;
                if (!reach.Overlaps(window))
                    continue;
                if (item.Graphic.SpriteToDraw(place) is { IsDecoded: false, IsDestroyed: false } sprite)
                    _undecoded.Add(sprite);
                if (clip < 0 && IsBackdrop(item.Graphic, place, reach, area))
                    _drawn.Clear();
                _drawn.Add(new DrawnItem(item.Graphic, clip, toPixels, place, reach.Intersect(window)));
            }
        }
    }

    private static bool IsBackdrop(Graphic graphic, in Matrix3x2 place, Box reach, Box area)
    {
        var roundingError = new Vector2(0.01f);
        var inside = new Box(area.Min + roundingError, area.Max - roundingError);
        return reach.Contains(inside.Min) && reach.Contains(inside.Max) && place is { M12: 0, M21: 0 } && graphic.IsOpaque(place);
    }

    private void ApplyClip(SKCanvas canvas, int index, Matrix3x2 toPixels)
    {
        for (; index >= 0; index = _clips[index].Outer)
        {
            var mask = _clips[index].Mask;
            var box = mask.Rectangle!.Box;
            canvas.SetMatrix((WorldMatrix2D(mask) * toPixels).ToSkia());
            canvas.ClipRect(new SKRect(box.Min.X, box.Min.Y, box.Max.X, box.Max.Y), antialias: true);
        }
    }

    private int HashOf(int clip, Matrix3x2 toPixels)
    {
        var hash = 0;
        for (; clip >= 0; clip = _clips[clip].Outer)
            hash = HashCode.Combine(hash, WorldMatrix2D(_clips[clip].Mask) * toPixels, _clips[clip].Mask.Rectangle!.Box);
        return hash;
    }

    private bool Covers(Item item, Matrix3x2 view, Vector2 point)
    {
        for (var index = item.Clip; index >= 0; index = _clips[index].Outer)
        {
            var mask = _clips[index].Mask;
            if (!Matrix3x2.Invert(WorldMatrix2D(mask) * view, out var toMask)
                || !mask.Rectangle!.Box.Contains(Vector2.Transform(point, toMask)))
                return false;
        }
        return Matrix3x2.Invert(WorldMatrix2D(item.Graphic.Object) * view, out var toLocal)
            && item.Graphic.Covers(Vector2.Transform(point, toLocal));
    }

    /// <summary>Collects the graphics that the camera renders, in drawing order.</summary>
    private void Select(Camera camera)
    {
        _visible.Clear();
        var view = ViewOf(camera.Object);
        var isSorted = true;
        foreach (var item in CollectionsMarshal.AsSpan(_items))
        {
            if (item.View != view || !camera.Sees(item.Graphic.Object, item.Z))
                continue;
            isSorted = isSorted && (_visible.Count == 0 || Compare(_visible[^1], item) <= 0);
            _visible.Add(item);
        }
        if (!isSorted)
            _visible.Sort(Compare);
    }

    private Camera? CameraOf(GameObject target)
    {
        var (view, z) = (ViewOf(target), target.Position.Z);
        Camera? front = null;
        foreach (var camera in AllCameras)
        {
            if (!camera.IsRunning || ViewOf(camera.Object) != view || !camera.Sees(target, z))
                continue;
            if (front is null || camera.Depth >= front.Depth)
                front = camera;
        }
        return front;
    }

    private static GameObject ViewOf(GameObject target)
    {
        while (!target.IsSeparateView && target.Parent is { } parent)
            target = parent;
        return target;
    }

    private void Gather()
    {
        _items.Clear();
        _clips.Clear();
        _cameras.Clear();
        Gather(_game.Scene.Root, _game.Scene.Root, -1);

        // Insertion sort, because it is stable: cameras of equal depth keep their scene order.
        for (var i = 1; i < _cameras.Count; i++)
        {
            for (var j = i; j > 0 && _cameras[j - 1].Depth > _cameras[j].Depth; j--)
                (_cameras[j - 1], _cameras[j]) = (_cameras[j], _cameras[j - 1]);
        }
    }

    private void Gather(GameObject target, GameObject view, int clip)
    {
        if (target.IsSeparateView)
            view = target;
        if (target.Graphics is { } graphics)
        {
            foreach (var graphic in graphics)
            {
                if (graphic.IsRunning)
                    _items.Add(new Item(graphic, view, target.World.M43, clip, _items.Count));
            }
        }
        if (target.Camera is { IsRunning: true } camera)
            _cameras.Add(camera);
        if (target.Mask is { IsRunning: true } && target.Rectangle is not null)
        {
            _clips.Add(new Clip(target, clip));
            clip = _clips.Count - 1;
        }

        var children = target.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].IsActive)
                Gather(children[i], view, clip);
        }
    }

    private readonly record struct Item(Graphic Graphic, GameObject View, float Z, int Clip, int Index);

    /// <param name="ToPixels">From world units.</param>
    /// <param name="Place">From the graphic's local units to pixels.</param>
    /// <param name="Reach">The pixels that it may change.</param>
    private readonly record struct DrawnItem(Graphic Graphic, int Clip, Matrix3x2 ToPixels, Matrix3x2 Place, Box Reach);

    private readonly record struct Clip(GameObject Mask, int Outer);
}
