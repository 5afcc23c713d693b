using System.Numerics;

namespace Orvane.Battles;

/// <summary>
/// A gauge that empties as battle time passes. It has a star per grade, which turns grey when that grade's time limit is exceeded.
/// </summary>
public abstract class StarGauge : Component
{
    private readonly Picture _gauge = null!;
    private readonly Sprite _inactiveStar = null!;

    private float[] _starPositions = [];
    private Picture[] _stars = [];
    private Sprite?[] _activeStars = [];

    /// <summary>Seconds from full to empty; 0 disables the gauge.</summary>
    public float Duration { get; set; }

    public abstract float RemainingTime { get; }

    /// <summary>The remaining fraction.</summary>
    protected float Rate => Math.Clamp(RemainingTime / Duration, 0, 1);

    /// <param name="gradeClearTimes">The whole duration, then the seconds within which each grade is earned.</param>
    public void SetGradeClearTimes(int[] gradeClearTimes)
    {
        Duration = gradeClearTimes is [var whole, ..] ? whole : 0;
        SetStarPositions([.. gradeClearTimes.Skip(1).Select(time => (Duration - time) / Duration)]);
    }

    /// <param name="positions">Fractions of the gauge, measured from its empty end.</param>
    public void SetStarPositions(float[] positions)
    {
        foreach (var star in _stars)
            star.Object.Destroy();
        _starPositions = positions;
        _stars = [.. positions.Select((_, i) => GetStar(i))];
        _activeStars = [.. _stars.Select(star => star.Sprite)];
        var box = _gauge.Object.Rectangle!.Box;
        for (var i = 0; i < _stars.Length; i++)
            _stars[i].Object.LocalPosition = new Vector3(float.Lerp(box.Min.X, box.Max.X, positions[i]), box.Center.Y, 0);
    }

    /// <summary>Whether a grade can still be earned.</summary>
    public bool IsAchievable(int star) => star < _starPositions.Length && Rate > _starPositions[star];

    /// <summary>Updates the fill and the stars.</summary>
    protected void Show()
    {
        if (Duration <= 0)
            return;
        _gauge.Fill = Rate;
        for (var i = 0; i < _stars.Length; i++)
            _stars[i].Sprite = IsAchievable(i) ? _activeStars[i] : _inactiveStar;
    }

    /// <summary>Creates a star as a child of the gauge.</summary>
    protected abstract Picture GetStar(int index);

    protected Picture MakeStar(Template template) => template.Instantiate(_gauge.Object).Get<Picture>()!;
}
