using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// Emits sprites that move, spin, shrink and fade. It restarts whenever its object is activated. A range is a pair of numbers
/// between which each particle picks a random value.
/// </summary>
[Element("ParticleSystem")]
public sealed class ParticleSystem : Graphic
{
    private readonly SpritePaint _paint = new();
    private readonly List<Particle> _particles = [];
    private Random _random = new(0);
    private double _time;
    private double _due;

    /// <summary>How often the particles have changed.</summary>
    private int _changes;
    private bool _isPlaying;
    private bool _isAdvancedManually;

    /// <summary>Each particle picks one of these at random.</summary>
    public Sprite[] Sprites { get; set; } = [];

    /// <inheritdoc cref="WorldPicture.Density"/>
    public float Density { get; set; } = 71;

    /// <summary>How long it emits, in seconds.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>Whether it restarts after its duration.</summary>
    public bool Loops { get; set; }

    /// <summary>Particles emitted at the start of each cycle.</summary>
    public int Burst { get; set; }

    /// <summary>Particles emitted per second.</summary>
    public float Rate { get; set; }

    /// <summary>Seconds that a particle lives.</summary>
    public Vector2 Life { get; set; } = Vector2.One;

    /// <summary>In local units per second.</summary>
    public Vector2 Speed { get; set; }

    /// <summary>Degrees, counter-clockwise from the right.</summary>
    public Vector2 Direction { get; set; } = new(0, 360);

    /// <summary>Starting distance from the object's position, along the particle's direction.</summary>
    public Vector2 Distance { get; set; }

    /// <summary>The fraction of its speed that a particle loses per second.</summary>
    public float Drag { get; set; }
    public Vector2 Pull { get; set; }

    /// <summary>A particle's scale at the start and at the end of its life.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>Initial rotation in degrees.</summary>
    public Vector2 Angle { get; set; }

    /// <summary>Degrees per second.</summary>
    public Vector2 Spin { get; set; }

    /// <summary>The final fraction of its life during which a particle fades out, 0 to 1.</summary>
    public float Fade { get; set; } = 0.5f;

    /// <summary>Real time keeps the particles moving while the game is paused.</summary>
    public Clock Clock { get; set; }

    public int Count => _particles.Count;

    /// <summary>Starts emitting, unless it is already doing so.</summary>
    public void Play()
    {
        if (_isPlaying)
            return;
        _isPlaying = true;
        _time = _due = 0;
        Emit(Burst);
    }

    /// <summary>Stops emitting. Existing particles live on.</summary>
    public void Stop() => _isPlaying = false;

    /// <summary>Advances this system and those on its descendants manually. From then on they ignore their clock.</summary>
    public void Advance(double seconds)
    {
        foreach (var system in Object.AllInChildren<ParticleSystem>())
        {
            system._isAdvancedManually = true;
            system.Move((float)seconds);
        }
    }

    protected override void OnEnabled()
    {
        // A separate generator, so that visual effects cannot change the outcome of a battle.
        _random = new Random(Object.Id);
        _particles.Clear();
        _changes++;
        _isPlaying = _isAdvancedManually = false;
        Play();
    }

    protected override void OnAnimate()
    {
        if (!_isAdvancedManually)
            Move((float)Time.Delta(Clock));
    }

    protected override void OnDestroyed() => _paint.Dispose();

    internal override Box? Bounds
    {
        get
        {
            if (_particles.Count == 0)
                return default(Box);
            var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
            foreach (ref readonly var particle in CollectionsMarshal.AsSpan(_particles))
            {
                // It may be turned by any angle.
                var diagonal = new Vector2(particle.Sprite.Width, particle.Sprite.Height).Length();
                var reach = new Vector2(diagonal / 2 * Math.Max(Size.X, Size.Y) / Density);
                (min, max) = (Vector2.Min(min, particle.Position - reach), Vector2.Max(max, particle.Position + reach));
            }
            return new Box(min, max);
        }
    }

    internal override int? Appearance => HashCode.Combine(Object.Id, _changes, Color, Density, Size, Fade);

    internal override void Draw(SKCanvas canvas)
    {
        if (Color.A <= 0)
            return;
        foreach (ref readonly var particle in CollectionsMarshal.AsSpan(_particles))
        {
            if (!particle.Sprite.IsAlive())
                continue;
            var age = particle.Age / particle.Life;
            var size = float.Lerp(Size.X, Size.Y, age) / Density;
            var (width, height) = (particle.Sprite.Width * size / 2, particle.Sprite.Height * size / 2);
            var fade = age <= 1 - Fade ? 1 : (1 - age) / Fade;

            canvas.Save();
            canvas.Translate(particle.Position.X, -particle.Position.Y);
            canvas.RotateDegrees(-particle.Angle);
            canvas.DrawImage(
                particle.Sprite.Image, new SKRect(-width, -height, width, height),
                Sprite.Sampling, _paint.With(Color.WithAlpha(Color.A * fade)));
            canvas.Restore();
        }
    }

    internal override bool Covers(Vector2 point) => false;

    private void Move(float seconds)
    {
        if (seconds > 0)
            _changes++;
        for (var i = _particles.Count - 1; i >= 0; i--)
        {
            ref var particle = ref CollectionsMarshal.AsSpan(_particles)[i];
            particle.Age += seconds;
            particle.Velocity = particle.Velocity / (1 + Drag * seconds) + Pull * seconds;
            particle.Position += particle.Velocity * seconds;
            particle.Angle += particle.Spin * seconds;
            if (particle.Age >= particle.Life)
                _particles.RemoveAt(i);
        }
        if (!_isPlaying)
            return;

        _time += seconds;
        _due += Rate * seconds;
        Emit((int)_due);
        _due -= (int)_due;
        if (_time < Duration)
            return;
        _isPlaying = false;
        if (Loops)
            Play();
    }

    private void Emit(int count)
    {
        for (; count > 0 && Sprites.Length > 0; count--)
        {
            _changes++;
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Between(Direction)));
            var way = new Vector2(cos, sin);
            _particles.Add(new Particle
            {
                Sprite = Sprites[_random.Next(Sprites.Length)],
                Position = way * Between(Distance),
                Velocity = way * Between(Speed),
                Angle = Between(Angle),
                Spin = Between(Spin),
                Life = Between(Life),
            });
        }
    }

    private float Between(Vector2 range) => float.Lerp(range.X, range.Y, _random.NextSingle());

    private struct Particle
    {
        public Sprite Sprite;
        public Vector2 Position;
        public Vector2 Velocity;
        public float Angle;
        public float Spin;
        public float Age;
        public float Life;
    }
}
