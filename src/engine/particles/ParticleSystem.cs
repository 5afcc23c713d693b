using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// Throws out small pictures that fly, turn, shrink and fade. It starts anew whenever its object is switched on. Ranges are two numbers;
/// each particle draws its own between them.
/// </summary>
[Element("ParticleSystem")]
public sealed class ParticleSystem : Graphic
{
    private readonly SpritePaint _paint = new();
    private readonly List<Particle> _particles = [];
    private Random _random = new(0);
    private double _time;
    private double _due;
    private bool _isPlaying;
    private bool _isAdvancedByHand;

    /// <summary>Each particle shows one of them.</summary>
    public Sprite[] Sprites { get; set; } = [];

    /// <inheritdoc cref="WorldPicture.Density"/>
    public float Density { get; set; } = 71;

    /// <summary>Seconds in which particles come.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>Whether it starts again after its duration.</summary>
    public bool Loops { get; set; }

    /// <summary>How many come at once at the start of each round.</summary>
    public int Burst { get; set; }

    /// <summary>How many come in a second.</summary>
    public float Rate { get; set; }

    /// <summary>Seconds that a particle lives.</summary>
    public Vector2 Life { get; set; } = Vector2.One;

    /// <summary>In the units of the object, each second.</summary>
    public Vector2 Speed { get; set; }

    /// <summary>Degrees, counter-clockwise from the right.</summary>
    public Vector2 Direction { get; set; } = new(0, 360);

    /// <summary>How far from the object's position they begin, along their way.</summary>
    public Vector2 Distance { get; set; }

    /// <summary>The part of its speed that a particle loses in a second, at the beginning.</summary>
    public float Drag { get; set; }
    public Vector2 Pull { get; set; }

    /// <summary>How large a particle is at the beginning and at the end of its life.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>Degrees at the beginning.</summary>
    public Vector2 Angle { get; set; }

    /// <summary>Degrees a second.</summary>
    public Vector2 Spin { get; set; }

    /// <summary>The last part of its life in which a particle fades, 0 to 1.</summary>
    public float Fade { get; set; } = 0.5f;

    public int Count => _particles.Count;

    /// <summary>Goes on throwing out particles, or starts anew after its end.</summary>
    public void Play()
    {
        if (_isPlaying)
            return;
        _isPlaying = true;
        _time = _due = 0;
        Emit(Burst);
    }

    /// <summary>Throws out no more; what flies lives to its end.</summary>
    public void Stop() => _isPlaying = false;

    /// <summary>
    /// Moves it and the systems below it on by so many seconds. From then on the game's time no longer does, so that particles can fly
    /// while the game stands still.
    /// </summary>
    public void Advance(double seconds)
    {
        foreach (var system in Object.AllInChildren<ParticleSystem>())
        {
            system._isAdvancedByHand = true;
            system.Move((float)seconds);
        }
    }

    protected override void OnEnabled()
    {
        // Its own chance: how a spark flies must not change how a battle goes.
        _random = new Random(Object.Id);
        _particles.Clear();
        _isPlaying = _isAdvancedByHand = false;
        Play();
    }

    protected override void OnAnimate()
    {
        if (!_isAdvancedByHand)
            Move((float)Time.GameDelta);
    }

    protected override void OnDestroyed() => _paint.Dispose();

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
                particle.Sprite.Image, new SKRect(-width, -height, width, height), Sprite.Sampling, _paint.With(Color.WithAlpha(Color.A * fade)));
            canvas.Restore();
        }
    }

    internal override bool Covers(Vector2 point) => false;

    private void Move(float seconds)
    {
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
