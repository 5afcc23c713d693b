namespace Orvane;

/// <summary>The currently valid banners in display order, cached until the next banner starts or ends.</summary>
public static class HomeBanner
{
    private static readonly Local<Cache> Cached = new(() => new Cache([], DateTime.MinValue));

    public static IReadOnlyList<BannerForm> Current
    {
        get
        {
            // A gacha's banner also ends with the player's last draw.
            var (banners, willClearTime) = Cached.Value;
            if (banners.Count == 0 || ServerTime.Now > willClearTime || !banners.All(banner => banner.IsEnabled))
                Cached.Value = Find();
            return Cached.Value.Banners;
        }
    }

    public static void Clear() => Cached.Clear();

    private static Cache Find()
    {
        var forms = Asset.LoadAll<BannerForm>()
            .Where(form => form.deviceType == DeviceType.ALL || form.deviceType == Device.GetDeviceType())
            .ToArray();
        var willClearTime = forms.Aggregate(DateTime.MaxValue, (nearest, form) => form.GetNearInDuration(nearest));
        var banners = forms.Where(form => form.IsEnabled).OrderBy(form => form.orderNum).ThenByDescending(form => form.StartDate);
        return new Cache([.. banners], willClearTime);
    }

    private sealed record Cache(IReadOnlyList<BannerForm> Banners, DateTime WillClearTime);
}
