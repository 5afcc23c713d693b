namespace Orvane;

public sealed class SpriteImagePopupParameter : ControllerParameter
{
    public string title = "";

    /// <summary>One picture per page.</summary>
    public Sprite?[] sprites = [];

    /// <summary>Called after the popup has closed.</summary>
    public Action? onCompleted;
}
