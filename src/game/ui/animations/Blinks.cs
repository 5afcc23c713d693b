using System.Numerics;

namespace Orvane;

/// <summary>Lets a picture fade in and out.</summary>
public sealed class BlinkImage : FrameTimed
{
    public float fromAlpha;
    public float toAlpha = 1;
    public Picture? sprite;

    protected override float From => fromAlpha;
    protected override float To => toAlpha;

    protected override bool Prepare() => (sprite ??= Object.Get<Picture>()).IsAlive();

    protected override void Apply(float value) => sprite!.Color = sprite.Color.WithAlpha(value);
}

/// <summary>Lets a text fade in and out.</summary>
public sealed class BlinkText : FrameTimed
{
    public float fromAlpha;
    public float toAlpha = 1;
    public Text? text;

    protected override float From => fromAlpha;
    protected override float To => toAlpha;

    protected override bool Prepare() => (text ??= Object.Get<Text>()).IsAlive();

    protected override void Apply(float value) => text!.Color = text.Color.WithAlpha(value);
}

/// <summary>Lets a picture grow and shrink.</summary>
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
