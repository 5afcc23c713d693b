/*
 * Creates the story's props and tracks them in one list, which lookups by label and removals rely
 * on. Initialize has to run before Instance is read, because Instance throws while no helper is
 * registered. Props should be removed through Destroy, which keeps the list and the stage in step.
 */
using System.Numerics;

namespace Orvane.Stories;

/// <summary>Keeps the props of the stage.</summary>
public sealed class StoryObjectHelper : Component
{
    private static readonly LiveInstance<StoryObjectHelper> Live = new();

    private readonly GameObject _storyObjectRoot = null!;
    private readonly List<StoryObject> _storyObjects = [];

    public static StoryObjectHelper Instance => Live.Value ?? throw new InvalidOperationException("No story is open.");

    public void Initialize() => Live.Value = this;

    public StoryObject Create(string label, Vector3 point, StoryObjectForm form)
    {
        var prop = StoryObject.Create(_storyObjectRoot, label, point, form);
        _storyObjects.Add(prop);
        return prop;
    }

    /// <summary>The oldest prop with this label, or null.</summary>
    public StoryObject? Find(string label) => _storyObjects.Find(prop => prop.Label == label);

    /// <summary>
    /// An unknown label is ignored; if two props share a label, only the older one moves.
    /// </summary>
    public void SetPosition(string label, Vector3 point) => Find(label)?.SetLocalPosition(point);

    public void Destroy(StoryObject? prop)
    {
        // Remove returns false for a prop no longer listed, so destroying the same one twice has
        // no further effect.
        if (prop is not null && _storyObjects.Remove(prop))
            prop.Object.Destroy();
    }

    /// <summary>
    /// Loops over a copy, because Destroy removes entries from the list during the loop.
    /// </summary>
    public void DestroyAllObjects() => Array.ForEach([.. _storyObjects], Destroy);
}
