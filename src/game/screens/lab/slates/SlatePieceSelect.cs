/*
 * Creates a bare page for each slate, then fills just those around the shown one. WillAppear fills
 * the starting pages directly, because SlatePieceSelectController has already requested them.
 * Later page changes start LoadNearbyPages, which requests what is missing, waits, and then fills
 * it. Both classes take the range from Around, so the pages requested and the pages filled match.
 */
using Orvane.Assets;

namespace Orvane.SlatePieceSelects;

/// <summary>A carousel of slates. A page is loaded and filled only when it comes next to the one that is shown.</summary>
public sealed class SlatePieceSelect : RootObject
{
    private readonly ScrollPage _scrollPage = null!;
    private readonly GameObject _slatePiecePageRoot = null!;
    private readonly Template _slatePiecePage = null!;

    private List<SlatePiecePage> _slatePiecePages = [];
    private Routine? _loading;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var given = (SlatePieceSelectParameter)parameter!;
        _slatePiecePages = ListHelper.Fill(
            _slatePiecePageRoot, _slatePiecePage, given.slateList!, (SlatePiecePage page, Slate slate) => page.Slate = slate,
            name: slate => $"Slate{slate.Id}");
        // Start page 0 fills pages 0 and 1; start page 3 fills 2, 3 and 4. SetActive needs their
        // records loaded, so this range must not grow beyond the one that the controller requests.
        foreach (var page in SlatePieceSelectController.Around(_slatePiecePages, given.StartPage))
            page.SetActive();
        _scrollPage.Resize();
        _scrollPage.MovePage(given.StartPage, immediately: true);
        base.WillAppear(parameter, completion);
    }

    /// <summary>
    /// Paired with Disappear, so the handler is registered only while the popup is shown.
    /// </summary>
    public override void Appear() => Game.PauseChanged.Add(OnApplicationPause);

    public override void Disappear() => Game.PauseChanged.Remove(OnApplicationPause);

    private void OnApplicationPause(bool isPaused)
    {
        if (isPaused)
            _scrollPage.MovePage(_scrollPage.Page, immediately: false);
    }

    private void OnWillChangePage()
    {
        // Page changes before the popup has appeared need no load, since WillAppear fills the
        // starting pages itself.
        if (!IsAppeared)
            return;
        // Stopping the routine does not cancel assets that it has already requested, which is why
        // the next one begins by waiting for Asset.IsLoading to clear.
        _loading?.Stop();
        _loading = Start(LoadNearbyPages());
    }

    /// <summary>Waits for a running load first, so that quick paging never ends on an empty page.</summary>
    private IEnumerator<Wait> LoadNearbyPages()
    {
        yield return Wait.While(() => Asset.IsLoading);
        // Read after the wait, so the range belongs to the page shown by then. Filled pages are
        // left out, and if none remain there is nothing to request.
        var pages = SlatePieceSelectController.Around(_slatePiecePages, _scrollPage.Page).Where(page => !page.IsActive).ToList();
        if (pages.Count == 0)
            yield break;
        var isLoaded = false;
        Form.AddToRequest<SlateForm>(pages.Select(page => page.Slate.Id), Asset.DependencyMode.All);
        Asset.Request(() => isLoaded = true, dontShowLoading: true, Controller.PrefabAssetName);
        yield return Wait.While(() => !isLoaded);
        pages.ForEach(page => page.SetActive());
    }
}
