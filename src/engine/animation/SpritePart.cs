using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>One part of a displayed character: the game's overrides for it, and an object that follows it.</summary>
public sealed class SpritePart
{
    private readonly SpritePlayer _player;
    private readonly RigPart _part;
    private GameObject? _object;

    internal SpritePart(SpritePlayer player, int index)
    {
        _player = player;
        _part = player.Skin!.Rig.Parts[index];
        Index = index;
    }

    public string Name => _part.Name;

    /// <summary>The part's index in the rig.</summary>
    public int Index { get; }

    /// <summary>Hides the part and its children regardless of the motion.</summary>
    public bool IsHidden { get; set; }

    /// <summary>Mirrors the part again, which keeps lettering readable on a mirrored character.</summary>
    public bool IsMirrored { get; set; }

    /// <summary>Index of the skin's cell to show in place of the part's default picture, or -1 for the default.</summary>
    public int Cell { get; set; } = -1;

    /// <summary>
    /// Replaces the part's default picture and takes its bounds. If the skin has no picture for the part, the sprite is drawn at
    /// its own size, centred on the pivot.
    /// </summary>
    public Sprite? Sprite { get; set; }

    /// <summary>Draws the part with its own object instead of with the character, so that it can have a different depth.</summary>
    public bool IsDrawnSeparately
    {
        get => _object.IsAlive() && _object.Get<SeparatePart>() is not null;
        set
        {
            if (value)
                Object.GetOrAdd<SeparatePart>().Part = this;
            else
                _object?.Get<SeparatePart>()?.Destroy();
        }
    }

    /// <summary>
    /// An object at the part's pivot that copies its position, rotation, scale and visibility every frame. Attach children to it.
    /// </summary>
    public GameObject Object
    {
        get
        {
            if (_object.IsAlive())
                return _object;
            _object = new GameObject(Name, _player.Object) { Layer = _player.Object.Layer };
            _player.FollowPart(this);
            return _object;
        }
    }

    internal SKRect SpriteBounds =>
        SKRect.Create(_part.X - Sprite!.Width / 2, _part.Y - Sprite.Height / 2, Sprite.Width, Sprite.Height);

    internal void Follow(in Matrix3x2 matrix, bool isShown)
    {
        if (!_object.IsAlive())
            return;
        var point = Vector2.Transform(new Vector2(_part.X, _part.Y), matrix);
        var width = MathF.Sqrt(matrix.M11 * matrix.M11 + matrix.M12 * matrix.M12);
        _object.LocalPosition = new Vector3(point.X, -point.Y, _object.LocalPosition.Z);
        _object.LocalAngle = -float.RadiansToDegrees(MathF.Atan2(matrix.M12, matrix.M11));
        _object.LocalScale = new Vector3(width, width == 0 ? 0 : matrix.GetDeterminant() / width, 1);
        _object.ActiveSelf = isShown;
    }

    internal void DestroyObject()
    {
        if (_object.IsAlive())
            _object.Destroy();
    }

    private sealed class SeparatePart : Graphic
    {
        public SpritePart? Part { get; set; }

        internal override Box? Bounds => Part?._player.BoundsAroundPivot(Part.Index);

        internal override int? Appearance => Part?._player.AppearanceOf(Part.Index);

        internal override void Draw(SKCanvas canvas)
        {
            if (Part is not { } part)
                return;
            // The object is at the pivot, while the picture's bounds are in rest-pose coordinates.
            canvas.Translate(-part._part.X, -part._part.Y);
            var place = canvas.TotalMatrix.ToGame();
            part._player.ChooseSheet(place);
            part._player.DrawPart(canvas, part.Index, place, part._player.Opacity);
        }
    }
}
