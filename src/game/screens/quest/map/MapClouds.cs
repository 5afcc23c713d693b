using System.Numerics;

namespace Orvane.AreaSelects;

/// <summary>The clouds that drop over the top of the map while the next area is locked.</summary>
public sealed class MapClouds : Component
{
    private const float Drop = 190;
    private const double FloatSeconds = 5;

    private readonly Rectangle[] _clouds = null!;

    private Vector2[] _cloudBasePos = [];
    private float _drop;
    private bool _cloudAppear;
    private Tween? _dropping;

    public void SetCloud(bool appear)
    {
        if (appear == _cloudAppear)
            return;
        _cloudAppear = appear;
        _dropping?.Stop();
        _dropping = Tween.Value(this, _drop, appear ? Drop : 0, appear ? 1 : 0.05, Ease.Linear, OnUpdateCloudRootPosition);
    }

    protected override void OnFirstFrame() => _cloudBasePos = Array.ConvertAll(_clouds, cloud => cloud.Offset);

    protected override void OnFrame() => MoveCloud(2 * (float)(Time.Real / FloatSeconds % 1));

    private void OnUpdateCloudRootPosition(float drop) => _drop = drop;

    /// <summary>Places each cloud on its ellipse, a quarter turn ahead of the previous one.</summary>
    private void MoveCloud(float halfTurns)
    {
        for (var i = 0; i < _cloudBasePos.Length; i++)
        {
            var (sin, cos) = float.SinCosPi(0.5f * i + halfTurns);
            _clouds[i].Offset = _cloudBasePos[i] + new Vector2(10 * sin, 5 * cos - _drop);
        }
    }
}
