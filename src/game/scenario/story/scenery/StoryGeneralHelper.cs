using System.Numerics;

namespace Orvane.Stories;

/// <summary>Keeps the background and the still pictures.</summary>
public sealed class StoryGeneralHelper : Component
{
    private const float FadeSeconds = 1;

    private static readonly LiveInstance<StoryGeneralHelper> Live = new();

    private readonly StoryBgView _storyBgView = null!;
    private readonly GameObject _storyPictureView = null!;
    private readonly List<StoryPicture> _storyPictures = [];

    public static StoryGeneralHelper Instance => Live.Value ?? throw new InvalidOperationException("No story is open.");

    public void Initialize() => Live.Value = this;

    public void SetBg(Sprite? sprite) => _storyBgView.SetBg(sprite);

    public void ShowNextBg(Sprite? sprite, Action completion) => _storyBgView.ShowNext(sprite, completion);

    public void ShowPicture(string label, Sprite sprite, Vector3 point, bool fade)
    {
        var picture = StoryPicture.Create(_storyPictureView, label, sprite, point);
        _storyPictures.Add(picture);
        if (fade)
            picture.IncreaseAlpha(FadeSeconds, completion: null);
    }

    /// <summary>Hides the oldest picture with this label, if there is one.</summary>
    public void HidePicture(string label, bool fade)
    {
        if (_storyPictures.Find(shown => shown.Label == label) is not { } picture)
            return;
        _storyPictures.Remove(picture);
        if (fade)
            picture.DecreaseAlpha(FadeSeconds, destroysOnComplete: true, completion: null);
        else
            picture.Object.Destroy();
    }
}
