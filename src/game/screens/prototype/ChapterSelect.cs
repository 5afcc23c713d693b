using System.Globalization;

namespace Orvane.Prototype.ChapterSelects;

/// <summary>Developer screen that lists every chapter by id.</summary>
public sealed class ChapterSelect : RootObject
{
    private static readonly Local<Order> Sorting = new(() => new Order());

    private readonly GameObject _icons = null!;
    private readonly Template _chapterButton = null!;

    private BattleParameter? _param;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = parameter as BattleParameter ?? new BattleParameter { questParameter = new NormalQuestParameter() };
        CreateIcons();
        base.WillAppear(parameter, completion);
    }

    public void CreateIcons()
    {
        _icons.DestroyChildren();
        var chapters = Asset.LoadAll<ChapterForm>().OrderBy(chapter => Sorting.Value.IsDescending ? -chapter.id : chapter.id);
        foreach (var chapter in chapters)
        {
            var button = _chapterButton.Instantiate(_icons);
            button.Name = chapter.id.ToString("D5", CultureInfo.InvariantCulture);
            button.InChildren<Text>()!.Content = chapter.id.ToString(CultureInfo.InvariantCulture);
            button.Get<Button>()!.Press.Add(() => OnClickChapter(chapter.id));
        }
    }

    public void OnClickChapter(int chapterId)
    {
        var chapter = new Chapter(chapterId);
        if (chapter.Form?.Quest?.QuestType == QuestType.Challenge)
            chapter.SetDummyChallengeInfo();
        _param!.questParameter!.Chapter = chapter;
        _param.sharedProperty = null;
        Game.Log.Info($"chapter_id: {chapterId}, value: {chapter}");
        if (_param.battleMode == BattleMode.Single)
            PopupController.Create<DeckSelectSingleController>(_param);
        else if (_param.battleMode == BattleMode.Multi)
            PopupController.Create<MultiLobyController>(_param);
    }

    private void OnClickSort()
    {
        Sorting.Value.IsDescending = !Sorting.Value.IsDescending;
        CreateIcons();
    }

    private void OnClickBackButton() => PrefabControllerActivator.SharedInstance.Replace<ModeSelectController>(_param, null);

    /// <summary>The sort order, kept between visits.</summary>
    private sealed class Order
    {
        public bool IsDescending { get; set; } = true;
    }
}
