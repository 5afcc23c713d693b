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

    private Film.Shot[] _shots = [];
    private float _time;

    public Signal Ended { get; } = new();

    public bool IsPlaying { get; set; }

    /// <summary>A film that is missing, or lacks a picture, ends as soon as it is played.</summary>
    public void Load(Film? film) => _shots = film is not null && film.shots.All(shot => PictureOf(shot) is not null) ? film.shots : [];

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
        Show(_back, _shots.ElementAtOrDefault(index - 1), elapsed + ShotTime);
        Show(_front, _shots[index], elapsed);
        _front.Color = Color.White.WithAlpha(Math.Min(1, elapsed / FadeTime));
        _caption.Content = elapsed < FadeTime ? "" : _shots[index].caption;
    }

    private static Sprite? PictureOf(Film.Shot shot) => Asset.LoadBuiltIn<Sprite>(Path.ChangeExtension(shot.picture.GetAssetName(), null));

    private static void Show(Picture picture, Film.Shot? shot, float elapsed)
    {
        picture.Sprite = shot is null ? null : PictureOf(shot);
        picture.Object.LocalScale = new Vector3(1 + elapsed * ZoomPerSecond);
    }
}
