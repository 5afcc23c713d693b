/*
 * Carries one BattleParameter through the choice of a chapter. A grid button calls OnClickChapter,
 * which stores the chapter and opens the deck popup or the multiplayer lobby, depending on the
 * battle mode. A typed id is checked by OnChangedChapterId, which enables the start button only if
 * FindTyped yields a chapter with a form. Starting from a typed id skips the deck popup unless the
 * mode is multiplayer.
 */
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Orvane.Prototype.ChapterSelects;

/// <summary>Developer screen that picks any chapter by its id, from a grid or typed in.</summary>
public sealed class ChapterSelect : RootObject
{
    private const string StageIdKey = "PrototypeStageId";

    /// <summary>The sort order, kept between visits.</summary>
    private static readonly Local<StrongBox<bool>> DescOrder = new(() => new(true));

    private readonly GameObject _icons = null!;
    private readonly Template _chapterButton = null!;
    private readonly TextField _inputField = null!;
    private readonly Text _label = null!;
    private readonly Button _startButton = null!;

    /// <summary>
    /// Taken over or created in WillAppear, then changed in place and passed on, so the mode chosen
    /// earlier reaches the next screen.
    /// </summary>
    private BattleParameter _param = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = parameter as BattleParameter ?? new BattleParameter { questParameter = new NormalQuestParameter() };
        CreateIcons();
        _inputField.Content = Game.Preferences.GetText(StageIdKey);
        // Checks the restored text at once, so that the label and start button match it from the
        // start.
        OnChangedChapterId(_inputField.Content);
        base.WillAppear(parameter, completion);
    }

    public void CreateIcons()
    {
        // Sorting builds the grid again, so the old buttons must go first.
        _icons.DestroyChildren();
        // Negating the id reverses the order: 3 and 12 become -3 and -12, which puts 12 first.
        var chapters = Asset.LoadAll<ChapterForm>().OrderBy(chapter => DescOrder.Value.Value ? -chapter.id : chapter.id);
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
        // A grid chapter is built from its id alone, so a challenge gets dummy information here,
        // whereas FindTyped looks in the player's record.
        if (chapter.Form?.Quest?.QuestType == QuestType.Challenge)
            chapter.SetDummyChallengeInfo();
        Choose(chapter);
        if (_param.battleMode == BattleMode.Single)
            PopupController.Create<DeckSelectSingleController>(_param);
        else if (_param.battleMode == BattleMode.Multi)
            PopupController.Create<MultiLobyController>(_param);
    }

    private void Choose(Chapter chapter)
    {
        _param.questParameter!.Chapter = chapter;
        // Drops what was shared for an earlier choice, so that it is not carried into the new
        // chapter's battle.
        _param.sharedProperty = null;
        Game.Log.Info($"chapter_id: {chapter.Id}, value: {chapter}");
    }

    /// <summary>The chapter whose id is typed in, or null. A challenge needs the player's own record, which holds its waves.</summary>
    private Chapter? FindTyped()
    {
        // Empty, non-numeric or overflowing text fails to parse, and an id without a form is
        // rejected as well.
        if (!int.TryParse(_inputField.Content, CultureInfo.InvariantCulture, out var id) || Asset.Load<ChapterForm>(id) is not { } form)
            return null;
        return form.Quest?.QuestType == QuestType.Challenge ? GameData.Instance.Chapters.Find(id) : new Chapter(id);
    }

    private void OnChangedChapterId(string text)
    {
        var form = FindTyped()?.Form;
        _startButton.IsInteractable = form is not null;
        // Empty text is tested before the general null case, which would otherwise report a
        // missing chapter. The difficulty is named only up to Advanced.
        _label.Content = form switch
        {
            null when text.Length == 0 => "ステージのIDを入力してください。",
            null => "ステージが存在しません。",
            { Difficulty: <= Difficulty.Advanced } => $"{form.DisplayName}({DifficultyNames.Of(form.Difficulty)})",
            _ => form.DisplayName,
        };
    }

    private void OnPressStartButton()
    {
        Game.Preferences.Set(StageIdKey, _inputField.Content);
        // Relies on the start button being enabled only while FindTyped finds a chapter.
        var chapter = FindTyped()!;
        if (_param.battleMode == BattleMode.Multi)
        {
            OnClickChapter(chapter.Id);
            return;
        }
        Choose(chapter);
        DeckSelectSingles.DeckSelectSingle.QuickStart(_param);
    }

    private void OnClickSort()
    {
        DescOrder.Value.Value = !DescOrder.Value.Value;
        CreateIcons();
    }

    private void OnClickBackButton() => PrefabControllerActivator.SharedInstance.Replace<ModeSelectController>(_param, null);
}
