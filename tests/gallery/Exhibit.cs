namespace Orvane.Gallery;

/// <summary>
/// One page of the gallery. Subclasses are discovered by reflection, shown in the gallery window and captured as pictures.
/// </summary>
public abstract class Exhibit
{
    public string Name => GetType().Name;

    /// <summary>Whether the exhibit becomes idle after its script. An idle exhibit must not allocate.</summary>
    public virtual bool BecomesIdle => true;

    /// <summary>Builds the exhibit on a canvas of 640 x 1136 units.</summary>
    public abstract void Build(GameObject sheet);

    /// <summary>
    /// The exhibit's script, as a sequence of actions. Each element of an action is one frame; a non-null element names a picture
    /// to take. By default, takes one picture after half a second.
    /// </summary>
    public virtual IEnumerable<IEnumerable<string?>> Script(InputDriver hand) => [WaitAndCapture(0.5, "")];

    /// <summary>Waits, then takes a picture if a name is given. An empty name uses the exhibit's name.</summary>
    protected static IEnumerable<string?> WaitAndCapture(double seconds, string? picture = null)
    {
        for (var left = (int)(seconds * 60); left > 0; left--)
            yield return null;
        if (picture is not null)
            yield return picture;
    }

    /// <summary>Wraps an input action as a script action.</summary>
    protected static IEnumerable<string?> Act(IEnumerable<int> act) => act.Select(_ => (string?)null);

    protected static GameObject Instantiate(string template, GameObject parent) =>
        Game.Current.Library.Load<Template>(template).Instantiate(parent);
}
