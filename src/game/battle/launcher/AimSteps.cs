/*
 * Draws a line of footprints from the launcher along the aim. OnCreated builds all the steps once,
 * and OnLate then shows, turns, tints and scales them from the spawner's pull and arrow. Sprite,
 * Threshold and Monochro take effect at the next OnLate. Flash lays short-lived copies over the
 * visible steps.
 */
using System.Numerics;

namespace Orvane.Battles;

/// <summary>Footprints that show the aim direction; a stronger pull shows more of them.</summary>
public sealed class AimSteps : Component
{
    private const int Count = 9;

    /// <summary>The number shown while the player is not aiming.</summary>
    private const int CountAtRest = 2;
    private const float FirstStepDistance = 2.7f;
    private const float Stride = 0.53f;
    private const float SideOffset = 0.1f;
    private const int BehindUnits = -1;

    // A pulse travels along the steps, away from the launcher.
    private const double WaveTime = 0.9;
    private const float WaveHeight = 0.3f;

    private readonly WorldPicture[] _steps = new WorldPicture[Count];
    private UnitSpawner _spawner = null!;

    public Sprite? Sprite { get; set; }

    /// <summary>The fraction of the steps that is drawn bright.</summary>
    public float Threshold { get; set; }

    /// <summary>Desaturation, from 0 to 1.</summary>
    public float Monochro { get; set; }

    public void Flash()
    {
        // OnLate keeps the active steps at the front of the array, so the first inactive one ends
        // the loop.
        for (var i = 0; IsRunning && i < Count && _steps[i].Object.IsActive; i++)
        {
            // The copy is not stored in _steps, so OnLate leaves its scale and colour to the
            // tweens, and the fade destroys it at its end.
            var flash = MakeStep(i);
            flash.Sprite = Sprite;
            Tween.Scale(flash.Object, new Vector3(1.8f), 0.35, Ease.OutQuad, from: Vector3.One);
            Tween.Value(flash, 1, 0, 0.35, Ease.InQuad, alpha => flash.Color = Color.White.WithAlpha(alpha), end: flash.Object.Destroy);
        }
    }

    protected override void OnCreated()
    {
        _spawner = Object.InParents<UnitSpawner>()!;
        for (var i = 0; i < Count; i++)
            _steps[i] = MakeStep(i);
    }

    protected override void OnLate()
    {
        var pull = _spawner.Pull.Length();
        // A pull of 0.6 gives 5.4, so 5 steps; a pull of 0.1 still shows 2.
        var shown = pull == 0 ? CountAtRest : Math.Max(CountAtRest, (int)MathF.Round(pull * Count));
        Object.Rotation = _spawner.Arrow.Rotation;
        // Runs from 0 to 12 and peaks at step i when it equals i + 1. The last step settles at 10,
        // which leaves a short pause before the next pulse.
        var wave = Time.Real % WaveTime / WaveTime * (Count + 3);
        for (var i = 0; i < Count; i++)
        {
            var step = _steps[i];
            step.Object.ActiveSelf = i < shown;
            if (i >= shown)
                continue;
            // At wave 3.5, steps 2 and 3 are both lifted by half. Any desaturation stops the
            // pulse.
            var lift = Monochro > 0 ? 0 : MathF.Max(0, 1 - MathF.Abs((float)wave - i - 1));
            (step.Sprite, step.Monochro) = (Sprite, Monochro);
            // With Threshold 0.5 and 6 steps shown, steps 0 to 2 are bright and the rest dimmed.
            step.Color = Color.White.WithAlpha((1 - i * 0.07f) * (Threshold * shown > i ? 1 : 0.35f));
            step.Object.LocalScale = new Vector3((1 - i * 0.05f) * (1 + WaveHeight * lift));
        }
    }

    private WorldPicture MakeStep(int index)
    {
        // Positions are local to this object, so turning it in OnLate swings the whole trail.
        var made = new GameObject("step", Object)
        {
            LocalPosition = new Vector3(FirstStepDistance + index * Stride, index % 2 == 0 ? SideOffset : -SideOffset, 0),
            LocalAngle = -90,
            Layer = Object.Layer,
        };
        var picture = made.Add<WorldPicture>();
        picture.SortingOrder = BehindUnits;
        return picture;
    }
}
