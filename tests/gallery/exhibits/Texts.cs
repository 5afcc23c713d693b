namespace Orvane.Gallery;

/// <summary>Japanese text in all styles, with marks and breaks.</summary>
public sealed class Texts : Exhibit
{
    public override void Build(GameObject sheet) => Make("gallery/texts", sheet);
}
