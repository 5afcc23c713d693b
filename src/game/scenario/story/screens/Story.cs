namespace Orvane.Stories;

/// <summary>The view of the story screen: connects stage, log, scenery and effects, and starts the player.</summary>
public sealed class Story : RootObject
{
    private const string ShareText = "vozuが眠っちゃった！今日ログインするとホーム画面からvozuの夢のストーリーが見れるかも！？今すぐチェック！ #ミルフィ";

    private readonly StoryPlayer _storyPlayer = null!;
    private readonly StoryLogHelper _storyLogHelper = null!;
    private readonly StorySSHelper _storySSHelper = null!;
    private readonly StoryObjectHelper _storyObjectHelper = null!;
    private readonly StoryGeneralHelper _storyGeneralHelper = null!;
    private readonly StoryEffectHelper _storyEffectHelper = null!;
    private readonly CaptureTweetHelper _captureTweetHelper = null!;
    private readonly Text _sceneTitle = null!;
    private readonly GameObject _tweetBtn = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var given = (StoryParameter)parameter!;
        var story = Asset.Load<StoryForm>(given.storyId)!;
        _storyPlayer.Initialize(story, given.onComplete);
        _sceneTitle.Content = story.Title;
        _tweetBtn.ActiveSelf = story.TweetBtnVisible;
        // The player reaches the first action some frames after the screen appears, and the stage is still bare until then.
        if (story.actions.ToArray() is [StoryActionContainer { Form: StoryActions.FadeOut opening }, ..])
            _storyEffectHelper.Cover(opening.Color);
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        _storyLogHelper.Initialize();
        _storySSHelper.Initialize();
        _storyObjectHelper.Initialize();
        _storyGeneralHelper.Initialize();
        _storyEffectHelper.Initialize();
        _storyPlayer.Play();
        base.Appear();
    }

    public void OnPressSkip()
    {
        if (IsAppeared)
            _storyPlayer.Finish();
    }

    /// <summary>Instantiates one of the screen's templates and names the object after it: "StoryUnit.2".</summary>
    internal static GameObject Instantiate(string template, object label, GameObject parent)
    {
        var made = GetAsset<Story, Template>(template)!.Instantiate(parent);
        made.Name = $"{template}.{label}";
        return made;
    }

    private void OnPressTouchLayer() => _storyLogHelper.TryReadCurrentLog();

    private void OnPressTweet() => _captureTweetHelper.Tweet(ShareText, "milfio_april.png", ClientConfig.SiteUrl);
}
