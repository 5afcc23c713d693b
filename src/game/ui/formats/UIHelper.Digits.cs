namespace Orvane;

public static partial class UIHelper
{
    /// <summary>Writes a number with pictures of digits. Zeros in front are hidden; what has no place is cut off.</summary>
    /// <param name="images">The places, ones first.</param>
    /// <param name="sprites">The digits from 0 to 9.</param>
    public static void CreateBmpFont(int number, IReadOnlyList<Picture> images, IReadOnlyList<Sprite> sprites)
    {
        for (var i = 0; i < images.Count; i++)
        {
            images[i].Object.ActiveSelf = i == 0 || number > 0;
            images[i].Sprite = sprites[number % 10];
            number /= 10;
        }
    }
}
