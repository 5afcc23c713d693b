namespace Orvane.Belongings;

/// <summary>The quests whose starting chapters the player has unlocked.</summary>
public sealed class QuestBelongings : FormBelongings<QuestForm, Quest>
{
    /// <summary>
    /// Unlocks the starting chapters of new quests and the slates of their first world. A quest is recorded only after the server
    /// has confirmed, so an interrupted attempt is repeated.
    /// </summary>
    public void AddStartingChaptersInNewQuest(Action callback)
    {
        var quests = Array.FindAll(QuestForm.FindAll(), quest => IsNew(quest) && quest.IsValid());
        if (quests.Length == 0)
        {
            callback();
            return;
        }

        var (chapters, slates) = (new Chapters.AddRequest(), new Slates.AddRequest());
        foreach (var quest in quests)
        {
            foreach (var chapter in quest.StartingChapters)
            {
                chapters.AddChapter(chapter);
                GameData.Instance.Chapters.Add(chapter);
            }
            foreach (var slate in quest.StartingChapters.FirstOrDefault()?.World?.Slates ?? [])
            {
                slates.AddSlate(slate);
                GameData.Instance.Slates.Add(slate);
            }
        }
        Net.Instance.AddRequest(chapters).AddRequest(slates).Next(() =>
        {
            foreach (var quest in quests)
                Add(quest);
            GameData.Instance.Save();
            callback();
        });
        Net.Instance.Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    /// <summary>A known quest counts as new again when a content update has given it more starting chapters.</summary>
    private bool IsNew(QuestForm quest) => !Contains(quest) || !GameData.Instance.Chapters.ContainsAll(quest.StartingChapters);
}
