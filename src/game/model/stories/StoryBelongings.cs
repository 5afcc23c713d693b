namespace Orvane.Belongings;

/// <summary>Every story that there is, with what the player knows of it.</summary>
public sealed class StoryBelongings : FormBelongings<StoryForm, Story>
{
    /// <summary>Takes over the states that the server knows; all other stories are unread.</summary>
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
