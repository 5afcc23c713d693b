using System.Numerics;

namespace Orvane.Stories;

/// <summary>An animated prop. It returns to its idle motion when nothing else plays, or holds its last frame if it has none.</summary>
public sealed class StoryObject : StorySS
{
    public string Label { get; private set; } = "";
    public StoryObjectForm Form { get; private set; } = null!;

    public static StoryObject Create(GameObject parent, string label, Vector3 point, StoryObjectForm form)
    {
        var prop = Story.Instantiate("StoryObject", label, parent).Get<StoryObject>()!;
        (prop.Label, prop.Form) = (label, form);
        prop.Controller.Initialize(form.FlipbookRef, form.noFlippers);
        prop.Object.Get<CircleCollider>()!.Radius = form.radius;
        prop.SetLocalPosition(point);
        return prop;
    }

    protected override void OnStep() => Controller.PlayIdleMotion();
}
