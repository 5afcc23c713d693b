/*
 * Builds a labelled still from the story screen's "StoryPicture" template, setting its sprite,
 * size and local point before returning the component.
 */
using System.Numerics;

namespace Orvane.Stories;

/// <summary>A still picture over the stage, at its sprite's own size.</summary>
public sealed class StoryPicture : AlphaTweenEffect
{
    public string Label { get; private set; } = "";

    public static StoryPicture Create(GameObject parent, string label, Sprite sprite, Vector3 point)
    {
        var made = Story.Instantiate("StoryPicture", label, parent);
        made.Get<Picture>()!.Sprite = sprite;
        // Overrides the template's rectangle: a 200 by 100 sprite gets a 200 by 100 rectangle.
        made.Rectangle!.Size = new Vector2(sprite.Width, sprite.Height);
        made.LocalPosition = point;
        var picture = made.Get<StoryPicture>()!;
        picture.Label = label;
        return picture;
    }
}
