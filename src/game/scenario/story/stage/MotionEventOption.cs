using System.Numerics;

namespace Orvane.Stories;

/// <summary>The parameters of a stage instruction. Each instruction reads only some of them.</summary>
public sealed class MotionEventOption
{
    private readonly string _animationName = "";
    private readonly bool _loop;
    private readonly string _flip = "";
    private readonly float _delay;
    private readonly string _label = "";
    private readonly Vector3 _position;
    private readonly float _speed = 1;
    private readonly bool _immediately;
    private readonly float _scale = 1;
    private readonly string _nextIdle = "";

    /// <summary>The motion to play, or to walk with. Empty means the usual walk.</summary>
    public string AnimationName => _animationName;
    public bool Loop => _loop;

    /// <summary>"left" or "right" turns the actor before an animation.</summary>
    public string Flip => _flip;
    public float Delay => _delay;

    /// <summary>The prop to walk to.</summary>
    public string Label => _label;
    public Vector3 Position => _position;

    /// <summary>A factor on the actor's walking speed.</summary>
    public float Speed => _speed;

    /// <summary>A move jumps to its end; an animation completes without waiting for its end.</summary>
    public bool Immediately => _immediately;
    public float Scale => _scale;

    /// <summary>The motion to rest in afterwards. Empty keeps the current one.</summary>
    public string NextIdle => _nextIdle;
}
