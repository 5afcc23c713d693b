using System.Numerics;

namespace Orvane.AreaSelects;

/// <summary>The clouds that drop over the top of the map while the next area is locked.</summary>
public sealed class MapClouds : Component
{
    private const float Drop = 190;
    private const double FloatSeconds = 5;

    private readonly Rectangle[] _clouds = null!;

    private Vector2[] _restPositions = [];
    private float _drop;
    private bool _isShown;
    private Tween? _dropping;

    public void SetCloud(bool isShown)
    {
        if (isShown == _isShown)
            return;
        _isShown = isShown;
        _dropping?.Stop();
        _dropping = Tween.Value(this, _drop, isShown ? Drop : 0, isShown ? 1 : 0.05, Ease.Linear, drop => _drop = drop);
    }

    protected override void OnFirstFrame() => _restPositions = Array.ConvertAll(_clouds, cloud => cloud.Offset);

    protected override void OnFrame()
    {
        for (var i = 0; i < _restPositions.Length; i++)
        {
            var (sin, cos) = MathF.SinCos((float)(0.5 * i + 2 * (Time.Real / FloatSeconds % 1)) * MathF.PI);
            _clouds[i].Offset = _restPositions[i] + new Vector2(10 * sin, 5 * cos - _drop);
        }
    }
}
