namespace Orvane.Belongings;

/// <summary>All stories with their read states.</summary>
public sealed class StoryBelongings : FormBelongings<StoryForm, Story>
{
    /// <summary>Applies the states from the server; all other stories are unread.</summary>
    public void Set(IReadOnlyDictionary<int, int> states)
    {
        Clear();
        foreach (var (id, state) in states)
            Add(new Story(id, (StoryStateType)state));
        foreach (var form in Asset.LoadAll<StoryForm>())
        {
            if (!Contains(form))
                Add(form);
        }
    }
}
