/*
 * Runs a film as a list of timed shots on two pictures, the back one holding the shot before. Load
 * works out the timings, and once IsPlaying is set, OnFrame advances the clock, draws the current
 * shot and raises Ended after the last. Clearing IsPlaying pauses, as the shot and its elapsed
 * time are kept.
 */
using System.Numerics;

namespace Orvane.OpeningMovies;

/// <summary>Plays a <see cref="Film"/>: each picture zooms in slowly and fades in over the one before.</summary>
public sealed class FilmPlayer : Component
{
    private const float ShortestShot = 5;

    /// <summary>Characters a second that a child reads.</summary>
    private const float ReadingSpeed = 4;

    private const float FadeTime = 0.8f;
    private const float ZoomPerSecond = 0.014f;

    private readonly Picture _back = null!;
    private readonly Picture _front = null!;
    private readonly Text _caption = null!;

    private (Sprite? Picture, string Caption, float Seconds)[] _shots = [];
    private int _shot;
    private float _elapsed;

    public Signal Ended { get; } = new();

    public bool IsPlaying { get; set; }

    /// <summary>A film that is missing, or lacks a picture, ends as soon as it is played.</summary>
    public void Load(Film? film)
    {
        // The time covers the fade and the reading, but is at least 5 seconds. A caption of 10
        // characters needs 0.8 + 2.5 = 3.3 and so gets 5; one of 24 gets 0.8 + 6 = 6.8.
        var shots = Array.ConvertAll(film?.shots ?? [], shot =>
            (Picture: PictureOf(shot), shot.caption, Math.Max(ShortestShot, FadeTime + shot.caption.Length / ReadingSpeed)));
        _shots = shots.All(shot => shot.Picture is not null) ? shots : [];
    }

    protected override void OnFrame()
    {
        if (!IsPlaying)
            return;
        _elapsed += (float)Time.RealDelta;
        if (_shot < _shots.Length && _elapsed >= _shots[_shot].Seconds)
            (_shot, _elapsed) = (_shot + 1, 0);
        // Also true on the first frame of an empty list, so a film that could not be loaded still
        // raises Ended.
        if (_shot >= _shots.Length)
        {
            IsPlaying = false;
            Ended.Invoke();
            return;
        }
        var (picture, caption, _) = _shots[_shot];
        var previous = _shot > 0 ? _shots[_shot - 1] : default;
        // Adding the earlier shot's full time continues its zoom without a jump: after 5 seconds
        // it stands at 1.07 and grows on from there. The first shot has an empty picture behind
        // it.
        Show(_back, previous.Picture, previous.Seconds + _elapsed);
        Show(_front, picture, _elapsed);
        _front.Color = Color.White.WithAlpha(Math.Min(1, _elapsed / FadeTime));
        _caption.Content = _elapsed < FadeTime ? "" : caption;
    }

    private static Sprite? PictureOf(Film.Shot shot) => Asset.LoadBuiltIn<Sprite>(Path.ChangeExtension(shot.picture.GetAssetName(), null));

    private static void Show(Picture picture, Sprite? sprite, float elapsed)
    {
        picture.Sprite = sprite;
        picture.Object.LocalScale = new Vector3(1 + elapsed * ZoomPerSecond);
    }
}
