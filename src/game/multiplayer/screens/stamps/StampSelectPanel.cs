namespace Orvane;

/// <summary>The stamps to choose from, in pages of eight. An incomplete last page is not offered.</summary>
public sealed class StampSelectPanel : Component
{
    private const int PerPage = 8;

    private readonly GameObject _page = null!;
    private readonly ScrollPage _scrollPage = null!;
    private readonly Template _pageTemplate = null!;
    private readonly Template _iconTemplate = null!;

    public void Set(Sprite[] icons, Action<int> onPress)
    {
        foreach (var stamps in icons.Select((icon, id) => (Id: id, Icon: icon)).Chunk(PerPage).Take(icons.Length / PerPage))
        {
            ListHelper.Fill(
                _pageTemplate.Instantiate(_page), _iconTemplate, stamps,
                (Picture picture, (int Id, Sprite Icon) stamp) =>
                {
                    picture.Sprite = stamp.Icon;
                    picture.Object.Get<Button>()!.Press.Add(() => onPress(stamp.Id));
                },
                name: stamp => $"Stamp{stamp.Id}");
        }
        _scrollPage.Resize();
    }
}
