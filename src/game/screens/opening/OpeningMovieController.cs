/*
 * Turns the back key into a press of the film's skip button, so both ask first.
 */
namespace Orvane;

public sealed class OpeningMovieController : PopupController
{
    public static string PrefabName => "OpeningMovie";

    public override bool IsLocalPrefab => true;

    public override bool IsVisibleBanned() => true;

    public override void OnBackKey() => GetRootObject<OpeningMovies.OpnenigMovie>()?.OnPressSkipBtn();
}
