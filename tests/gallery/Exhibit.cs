namespace Orvane.Gallery;

/// <summary>
/// Something to look at. Every class that derives from this is found by itself, shown in the gallery's window and photographed.
/// </summary>
public abstract class Exhibit
{
    public string Name => GetType().Name;

    /// <summary>Whether a frame is like the other, a while after the visit. From then on nothing may be allocated.</summary>
    public virtual bool ComesToRest => true;

    /// <summary>Puts the exhibit on a sheet of 640 x 1136 units.</summary>
    public abstract void Build(GameObject sheet);

    /// <summary>
    /// What a visitor does here, one act after the other. Every element of an act is a frame; one that names a picture has it taken.
    /// Without more to do than to look, one picture is taken when everything has settled.
    /// </summary>
    public virtual IEnumerable<IEnumerable<string?>> Visit(Hand hand) => [Look(0.5, "")];

    /// <summary>Lets some time pass, then takes a picture. An empty name stands for the exhibit's own.</summary>
    protected static IEnumerable<string?> Look(double seconds, string? picture = null)
    {
        for (var left = (int)(seconds * 60); left > 0; left--)
            yield return null;
        if (picture is not null)
            yield return picture;
    }

    /// <summary>Does something with the hand; see there.</summary>
    protected static IEnumerable<string?> Act(IEnumerable<int> act) => act.Select(_ => (string?)null);

    protected static GameObject Make(string template, GameObject parent) =>
        Game.Current.Library.Load<Template>(template).Make(parent);
}
