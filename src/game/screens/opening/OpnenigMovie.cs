/*
 * Starts the film and its music, and ends both the same way whether the film runs out or the
 * player skips it. WillAppear loads the player and subscribes to its end before Appear sets it
 * running. Skipping pauses the film for a question, whose answers lead to EndMovie or ResumeMovie.
 */
using Orvane.Assets;

namespace Orvane.OpeningMovies;

/// <summary>The view of the opening film, which the title and the tutorial play.</summary>
public sealed class OpnenigMovie : RootObject
{
    private const float MusicFadeTime = 0.6f;

    private readonly FilmPlayer _player = null!;

    private OpeningMovieParameter param = new() { closeType = OpeningMovieParameter.CloseType.Close };

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        param = parameter as OpeningMovieParameter ?? param;
        var film = Game.Library.Find<DataAsset>(ClientConfig.OpeningMovie) as Film;
        if (film is not null)
            MusicManager.FadeOut(MusicFadeTime, () => MusicManager.PlayOnLocal(film.music, loop: true));
        _player.Load(film);
        _player.Ended.Add(EndMovie);
        base.WillAppear(parameter, completion);
    }

    public override void Appear() => ResumeMovie();

    public void OnPressSkipBtn()
    {
        // While the question is open the film is paused, so a second press cannot open another.
        if (!_player.IsPlaying)
            return;
        _player.IsPlaying = false;
        CreateConfirmPopup();
    }

    private void CreateConfirmPopup() =>
        CommonPopupController.Ask("オープニング", "スキップしますか？", "OK", EndMovie, "キャンセル", ResumeMovie);

    private void ResumeMovie() => _player.IsPlaying = true;

    private void EndMovie()
    {
        ScenarioActions.Mp4Movie.isFinished = true;
        if (param.closeType == OpeningMovieParameter.CloseType.CameraOff)
        {
            Object.InChildren<Camera>()!.IsEnabled = false;
            // Leaves the popup open and the film's music playing; only the other close type
            // switches to the title music.
            return;
        }
        MusicManager.PlayOnLocal("title", loop: true);
        GetController<OpeningMovieController>().OnClose();
    }
}
