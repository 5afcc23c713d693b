/*
 * Requests the story list's music, flipbook and banner before the screen opens, and sends the back
 * key to the view's OnClose.
 */
using Orvane.Assets;

namespace Orvane;

/// <summary>The list of a quest's stories.</summary>
public sealed class StorySelectController : AppController
{
    public static string PrefabName => "StorySelect";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        MusicHelper.AddMainToRequest();
        FlipbookReference.Rozi.AddAssetToRequest();
        // With a null parameter or an empty list the pattern fails, and no banner is requested.
        if (parameter is StorySelectParameter { stories: [var first, ..] })
            Form.AddToRequest<BannerForm>(first.banner.Id, Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnBackKey() => GetRootObject<StorySelects.StorySelect>()?.OnClose();
}
