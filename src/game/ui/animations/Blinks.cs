using System.Numerics;

namespace Orvane;

/// <summary>Base class of components that animate a graphic's alpha.</summary>
public abstract class Blink : FrameTimed
{
    public float fromAlpha;
    public float toAlpha = 1;

    protected override float From => fromAlpha;

    protected override float To => toAlpha;

    protected abstract Graphic? Target { get; }

    protected override bool Prepare() => Target.IsAlive();

    protected override void Apply(float value) => Target!.Color = Target.Color.WithAlpha(value);
}

/// <summary>Fades a picture in and out.</summary>
public sealed class BlinkImage : Blink
{
    public Picture? sprite;

    protected override Graphic? Target => sprite ??= Object.Get<Picture>();
}

/// <summary>Fades a text in and out.</summary>
public sealed class BlinkText : Blink
{
    public Text? text;

    protected override Graphic? Target => text ??= Object.Get<Text>();
}

/// <summary>Animates a picture's scale.</summary>
public sealed class ScalingImage : FrameTimed
{
    public float fromScale;
    public float toScale = 1;
    public Picture? sprite;

    protected override float From => fromScale;
    protected override float To => toScale;

    protected override bool Prepare() => (sprite ??= Object.Get<Picture>()).IsAlive();

    protected override void Apply(float value) => sprite!.Object.LocalScale = new Vector3(value);
}
