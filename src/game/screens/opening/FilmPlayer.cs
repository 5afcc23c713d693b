using System.Numerics;

namespace Orvane.OpeningMovies;

/// <summary>Plays a <see cref="Film"/>: each picture zooms in slowly and fades in over the one before.</summary>
public sealed class FilmPlayer : Component
{
    private const float ShotTime = 5;
    private const float FadeTime = 0.8f;
    private const float ZoomPerSecond = 0.014f;

    private readonly Picture _back = null!;
    private readonly Picture _front = null!;
    private readonly Text _caption = null!;

    private (Sprite? Picture, string Caption)[] _shots = [];
    private float _time;

    public Signal Ended { get; } = new();

    public bool IsPlaying { get; set; }

    /// <summary>A film that is missing, or lacks a picture, ends as soon as it is played.</summary>
    public void Load(Film? film)
    {
        var shots = Array.ConvertAll(film?.shots ?? [], shot => (Picture: PictureOf(shot), shot.caption));
        _shots = shots.All(shot => shot.Picture is not null) ? shots : [];
    }

    protected override void OnFrame()
    {
        if (!IsPlaying)
            return;
        _time += (float)Time.RealDelta;
        var (index, elapsed) = ((int)(_time / ShotTime), _time % ShotTime);
        if (index >= _shots.Length)
        {
            IsPlaying = false;
            Ended.Invoke();
            return;
        }
        Show(_back, index > 0 ? _shots[index - 1].Picture : null, elapsed + ShotTime);
        Show(_front, _shots[index].Picture, elapsed);
        _front.Color = Color.White.WithAlpha(Math.Min(1, elapsed / FadeTime));
        _caption.Content = elapsed < FadeTime ? "" : _shots[index].Caption;
    }

    private static Sprite? PictureOf(Film.Shot shot) => Asset.LoadBuiltIn<Sprite>(Path.ChangeExtension(shot.picture.GetAssetName(), null));

    private static void Show(Picture picture, Sprite? sprite, float elapsed)
    {
        picture.Sprite = sprite;
        picture.Object.LocalScale = new Vector3(1 + elapsed * ZoomPerSecond);
    }
}
