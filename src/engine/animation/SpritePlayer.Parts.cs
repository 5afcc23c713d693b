/*
 * Poses a character's parts and draws them. UpdatePose samples the body and face motions, blends
 * from the stored pose and fills _states, one entry per rig part, with matrices and opacities that
 * include the parents'. Bounds, Appearance and Draw read those entries and call UpdatePose first
 * if _isPosed is false. Drawing goes from Draw through DrawPose and DrawParts to DrawPart, once
 * ChooseSheet has set the sheet size in _halvings. PrepareParts must run whenever the skin
 * changes, since the arrays are sized by its rig.
 */
using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

public sealed partial class SpritePlayer
{
    /// <summary>
    /// Length of a blend between motions, in the same unit as _blended; a _blended of this value or
    /// more means no blend is running.
    /// </summary>
    private const float BlendFrames = 4;

    private static readonly SKSamplingOptions Sampling = new(SKFilterMode.Linear);

    private readonly SpritePaint _cellPaint = new(isAntialiased: false);
    private readonly SpritePaint _spritePaint = new();
    private readonly SKPaint _layerPaint = new();
    private readonly List<SpritePart> _createdParts = [];
    /// <summary>
    /// Indexed like the rig's Parts. The entries are structs, so code that changes one must take it
    /// by ref.
    /// </summary>
    private State[] _states = [];
    private Pose[] _blendSource = [];
    private float _blended = BlendFrames;
    /// <summary>
    /// Whether _states matches the current motion and frame. Setting it to false makes the next
    /// reader compute the pose again.
    /// </summary>
    private bool _isPosed;
    private bool _hasFront;
    private int _halvings;

    /// <summary>Finds a part by name or by the end of its path ("arm/hand"). Returns null if there is no such part.</summary>
    public SpritePart? Part(string path)
    {
        if (_skin is null)
            return null;
        // Parts are tried in drawing order and the first match wins; a longer path tells apart
        // parts that share a name.
        for (var i = 0; i < _skin.Rig.Parts.Count; i++)
        {
            if (Matches(i, path))
                return Part(i);
        }
        return null;
    }

    /// <summary>The part with this index in the rig.</summary>
    public SpritePart Part(int index)
    {
        // Created on first request and kept in the state, so later calls return the same object
        // with its overrides.
        var part = _states[index].Part;
        if (part is null)
        {
            _states[index].Part = part = new SpritePart(this, index);
            _createdParts.Add(part);
        }
        return part;
    }

    /// <summary>Bounds of all parts in the current pose.</summary>
    internal override Box? Bounds
    {
        get
        {
            if (!_skin.IsAlive())
                return null;
            if (!_isPosed)
                UpdatePose();
            var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
            for (var i = 0; i < _states.Length; i++)
            {
                ref var state = ref _states[i];
                // Faded-out parts and parts without a picture do not widen the box.
                if (state.Opacity <= 0 || BoundsOf(i, CellOf(i)) is not { } place)
                    continue;
                var box = new Box(new Vector2(place.Left, place.Top), new Vector2(place.Right, place.Bottom)).Transform(state.Matrix);
                (min, max) = (Vector2.Min(min, box.Min), Vector2.Max(max, box.Max));
            }
            // The parts were measured with y down. Negating y swaps the ends, so the new minimum
            // comes from the old maximum.
            return new Box(min with { Y = -max.Y }, max with { Y = -min.Y });
        }
    }

    internal override int? Appearance
    {
        get
        {
            if (!_skin.IsAlive())
                return 0;
            if (!_isPosed)
                UpdatePose();
            // Hashes every part, so a change in any one of them changes the character's value.
            var hash = new HashCode();
            hash.Add(IsDimmed);
            for (var i = 0; i < _states.Length; i++)
                hash.Add(AppearanceOf(i));
            return hash.ToHashCode();
        }
    }

    internal override Sprite? SpriteToDraw(in Matrix3x2 toPixels)
    {
        if (!_skin.IsAlive() || Opacity * Color.A <= 0)
            return null;
        // The sheet is chosen here too, so that the sprite returned is the one drawing at this
        // scale will use.
        ChooseSheet(toPixels);
        return _skin.SourceOf(_halvings);
    }

    internal override void Draw(SKCanvas canvas)
    {
        var opacity = Opacity * (IsDimmed ? Color.A / 2 : Color.A);
        if (!_skin.IsAlive() || opacity <= 0)
            return;
        if (!_isPosed)
            UpdatePose();

        // Parts overlap, so they must be faded together in a layer.
        if (opacity < 1)
        {
            var reach = Bounds!.Value;
            _layerPaint.Color = SKColors.White.WithAlpha((byte)(opacity * 255));
            canvas.SaveLayer(new SKRect(reach.Min.X, -reach.Max.Y, reach.Max.X, -reach.Min.Y), _layerPaint);
        }
        // DrawPart sets the canvas matrix outright, so the matrix in force here is passed down and
        // multiplied in for each part.
        var place = canvas.TotalMatrix.ToGame();
        DrawPose(canvas, place);
        if (opacity < 1)
            canvas.Restore();
    }

    /// <summary>Draws the character as it stands, fully opaque.</summary>
    /// <param name="place">From the player's local units, y down, to pixels.</param>
    /// <param name="growth">Units by which each part is enlarged to every side.</param>
    internal void DrawPose(SKCanvas canvas, in Matrix3x2 place, float growth = 0)
    {
        ChooseSheet(place);
        // Parts brought to the front by their motion are left out of this pass and drawn over all
        // others in a second one.
        DrawParts(canvas, place, inFront: false, growth);
        if (_hasFront)
            DrawParts(canvas, place, inFront: true, growth);
    }

    /// <summary>
    /// Tests the rest-pose box, not the current pose, so the area does not move with the motion.
    /// Dividing by the scale brings the point into rig units.
    /// </summary>
    internal override bool Covers(Vector2 point) => _skin is not null && _skin.Rig.Box.Contains(point / _skin.Scale);

    protected override void OnDestroyed()
    {
        _cellPaint.Dispose();
        _spritePaint.Dispose();
        _layerPaint.Dispose();
    }

    internal void FollowPart(SpritePart part)
    {
        // Places a newly created object correctly at once. UpdatePose sets _isPosed before it
        // calls this method, which prevents endless recursion.
        if (!_isPosed)
            UpdatePose();
        ref var state = ref _states[part.Index];
        part.Follow(state.Matrix, state.Opacity > 0 && state.Cell != Rig.EmptyCell);
    }

    /// <summary>Picks the smallest sheet that has at least the displayed resolution.</summary>
    internal void ChooseSheet(in Matrix3x2 place)
    {
        // Screen pixels per sheet pixel. The root of the determinant averages both axes, and Abs
        // allows for mirroring.
        var pixels = MathF.Sqrt(MathF.Abs(place.GetDeterminant())) * _skin!.Scale / _skin.Density;
        // At 0.4 screen pixels per sheet pixel, -log2 is 1.32, rounded up to 2, less 1 gives one
        // halving: the half sheet still has more than 0.4. The clamp stops at a sixteenth.
        _halvings = Math.Clamp((int)MathF.Ceiling(-MathF.Log2(pixels)) - 1, 0, 4);
    }

    /// <summary>A hash of everything that decides how a part looks.</summary>
    internal int AppearanceOf(int index)
    {
        // A destroyed sprite counts as none, so its destruction changes the hash as well.
        ref var state = ref _states[index];
        var part = state.Part;
        return HashCode.Combine(
            HashCode.Combine(_skin, Color, Opacity), state.Matrix, state.Opacity, state.Cell, state.IsInFront,
            part is null ? 0 : HashCode.Combine(part.Cell, part.Sprite.IsAlive() ? part.Sprite : null, part.IsDrawnSeparately));
    }

    /// <summary>The bounds of a part's picture around its pivot, y up, in rig units.</summary>
    internal Box BoundsAroundPivot(int index)
    {
        if (_skin is null || BoundsOf(index, CellOf(index)) is not { } area)
            return default;
        var pivot = _skin.Rig.Parts[index];
        // With the pivot at y 10 and a picture from 4 to 20, y down, the result runs from -10 to
        // 6, y up.
        return new Box(new(area.Left - pivot.X, pivot.Y - area.Bottom), new(area.Right - pivot.X, pivot.Y - area.Top));
    }

    internal void DrawPart(SKCanvas canvas, int index, in Matrix3x2 place, float opacity = 1, float growth = 0)
    {
        ref var state = ref _states[index];
        if (_skin is null || state.Opacity <= 0 || state.Cell == Rig.EmptyCell)
            return;
        var cell = CellOf(index);
        if (BoundsOf(index, cell) is not { } area)
            return;
        // The rectangle is a struct copy, so growing it leaves the skin's own cell unchanged.
        area.Inflate(growth, growth);
        canvas.SetMatrix(place.ToSkia());
        var color = Color.WithAlpha(state.Opacity * opacity);
        // A live override sprite is drawn in place of the cell's picture, but within the cell's
        // bounds if there is a cell.
        if (state.Part is { } part && part.Sprite.IsAlive())
        {
            canvas.DrawImage(part.Sprite.Image, area, Sprite.Sampling, _spritePaint.With(color));
        }
        else if (cell is not null)
        {
            // Cell rectangles are in full-size pixels. After two halvings the factor is 1/4, so a
            // left edge of 100 is read at 25.
            var size = 1f / (1 << _halvings);
            var source = new SKRect(cell.Source.Left * size, cell.Source.Top * size, cell.Source.Right * size, cell.Source.Bottom * size);
            canvas.DrawImage(_skin.Sheet(_halvings), source, area, Sampling, _cellPaint.With(color));
        }
    }

    private void DrawParts(SKCanvas canvas, in Matrix3x2 place, bool inFront, float growth)
    {
        for (var i = 0; i < _states.Length; i++)
        {
            ref var state = ref _states[i];
            // Parts with their own object are skipped because that object draws them; otherwise
            // they would appear twice.
            if (state.IsInFront == inFront && state.Part is not { IsDrawnSeparately: true })
                DrawPart(canvas, i, state.Matrix * place, growth: growth);
        }
    }

    /// <summary>The cell that a part shows, or null.</summary>
    private SkinCell? CellOf(int index)
    {
        ref var state = ref _states[index];
        // The game's override applies only while the motion shows cell 0. Any other cell chosen by
        // the motion wins over it.
        return state is { Cell: 0, Part: { Cell: >= 0 and var cell } } ? _skin!.CellsOf(index)[cell] : _skin!.CellOf(index, state.Cell);
    }

    /// <summary>The bounds of a part's picture in the rest pose, y down.</summary>
    private SKRect? BoundsOf(int index, SkinCell? cell) =>
        cell?.Place ?? (_states[index] is { Cell: not Rig.EmptyCell, Part: { Sprite.IsDestroyed: false } part } ? part.SpriteBounds : null);

    private bool Matches(int part, ReadOnlySpan<char> path)
    {
        // Compares the last name with this part and the rest with its parent, so "arm/hand" needs
        // a hand directly under an arm. A path longer than the chain of parents fails at index -1.
        var slash = path.LastIndexOf('/');
        return part >= 0 && path[(slash + 1)..].SequenceEqual(_skin!.Rig.Parts[part].Name)
            && (slash < 0 || Matches(_skin.Rig.Parts[part].Parent, path[..slash]));
    }

    /// <summary>
    /// Discards everything tied to the previous skin, including overrides and follower objects.
    /// Without a skin the arrays are empty.
    /// </summary>
    private void PrepareParts()
    {
        foreach (var part in _createdParts)
            part.DestroyObject();
        _createdParts.Clear();
        var count = _skin?.Rig.Parts.Count ?? 0;
        _states = new State[count];
        _blendSource = new Pose[count];
        // The new blend source is all zeros, scale included, so blending from it would make the
        // parts grow out of nothing.
        SkipBlend();
        _isPosed = false;
    }

    /// <summary>Stores the current pose for the next motion to blend from.</summary>
    private void BeginBlend()
    {
        if (!_isPosed)
            return;
        // The stored pose is the blended one, so a motion that interrupts a blend continues from
        // what was shown.
        for (var i = 0; i < _states.Length; i++)
            _blendSource[i] = _states[i].Pose;
        _blended = 0;
    }

    private void SkipBlend() => _blended = BlendFrames;

    private void UpdatePose()
    {
        var rig = _skin!.Rig;
        var frame = (float)_frame;
        var face = FaceMotion();
        // Share of the new pose: 1 of 4 blend frames gives 0.25.
        var blend = _blended < BlendFrames ? _blended / BlendFrames : 1;
        // Must come before the FollowPart calls at the end, which would otherwise call back into
        // this method.
        _isPosed = true;
        _hasFront = false;
        // Parents come first because each child multiplies in the matrix and opacity its parent
        // received in this same pass.
        for (var i = 0; i < rig.ParentsFirst.Count; i++)
        {
            var index = rig.ParentsFirst[i];
            ref var state = ref _states[index];
            var isFace = face is not null && rig.FaceParts[index];
            // A face motion is held at its frame 0. A face part that this motion has no track for
            // goes to the rest pose, not to the body's pose.
            var pose = (isFace ? face : _body)?.Tracks[index]?.At(isFace ? 0 : frame) ?? Pose.AtRest;
            state.Cell = pose.Cell;
            state.IsInFront = pose.IsInFront;
            _hasFront |= pose.IsInFront;
            state.Pose = blend < 1 ? Pose.Blend(_blendSource[index], pose, blend) : pose;

            var part = rig.Parts[index];
            state.Matrix = state.Pose.Matrix(part.X, part.Y, state.Part is { IsMirrored: true });
            state.Opacity = state.Part is { IsHidden: true } ? 0 : state.Pose.Fade;
            if (part.Parent < 0)
            {
                // Only roots are scaled; children get the scale through their parent's matrix, so
                // it is applied once.
                state.Matrix *= Matrix3x2.CreateScale(_skin.Scale);
            }
            else
            {
                state.Matrix *= _states[part.Parent].Matrix;
                // Opacity multiplies down the tree: a half-faded child of a half-faded parent gets
                // 0.25, and a hidden parent hides its children.
                state.Opacity *= _states[part.Parent].Opacity;
            }
        }
        foreach (var part in _createdParts)
            FollowPart(part);
    }

    private Motion? FaceMotion()
    {
        // A face motion played on its own takes precedence over the one named by Face. The latter
        // needs an existing face motion and a body motion that is not a cut.
        if (_motion is { IsFace: true })
            return _motion;
        return Face.Length > 0 && IndexOf(Face) is >= 0 and var face && Motions[face].IsFace && _body is not { IsCut: true }
            ? Motions[face]
            : null;
    }

    private struct State
    {
        /// <summary>
        /// The local pose after blending, without parents or scale; BeginBlend copies it.
        /// </summary>
        public Pose Pose;

        /// <summary>From rest-pose coordinates to the player's local units, y down.</summary>
        public Matrix3x2 Matrix;
        public float Opacity;
        /// <summary>
        /// Index into the rig's Cells, taken from the new motion without blending.
        /// </summary>
        public int Cell;
        public bool IsInFront;
        /// <summary>
        /// Null until the game asks for the part, which means it has no overrides.
        /// </summary>
        public SpritePart? Part;
    }
}
