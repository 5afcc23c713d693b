namespace Orvane;

public static partial class UIHelper
{
    /// <summary>Shows a number with digit sprites. Leading zeros are hidden and excess high digits are dropped.</summary>
    /// <param name="images">One picture per digit, least significant first.</param>
    /// <param name="sprites">The digits from 0 to 9.</param>
    public static void CreateBmpFont(int number, IReadOnlyList<Picture> images, IReadOnlyList<Sprite> sprites)
    {
        number = (int)(number % Math.Pow(10, images.Count));
        for (var i = 0; i < images.Count; i++)
        {
            images[i].Object.ActiveSelf = i == 0 || number > 0;
            images[i].Sprite = sprites[number % 10];
            number /= 10;
        }
    }
}
