namespace Orvane;

/// <summary>The currently valid banners in display order. Their dates are checked only when the next banner starts or ends.</summary>
public static class HomeBanner
{
    private static readonly Local<Cache> Cached = new(() => new Cache([], DateTime.MinValue));

    public static IReadOnlyList<BannerForm> Current
    {
        get
        {
            var now = ServerTime.Now;
            var (banners, willClearTime) = Cached.Value;
            if (banners.Count == 0 || now > willClearTime || !banners.All(banner => banner.InDuration(now)))
                Cached.Value = Find(now);
            // A gacha's banner also needs the offer, which can come later and ends with the player's last draw.
            return [.. Cached.Value.Banners.Where(banner => banner.IsEnabled)];
        }
    }

    public static void Clear() => Cached.Clear();

    private static Cache Find(DateTime now)
    {
        var forms = Asset.LoadAll<BannerForm>()
            .Where(form => form.deviceType == DeviceType.ALL || form.deviceType == Device.GetDeviceType())
            .ToArray();
        var willClearTime = forms.Aggregate(DateTime.MaxValue, (nearest, form) => form.GetNearInDuration(nearest));
        var banners = forms.Where(form => form.InDuration(now)).OrderBy(form => form.orderNum).ThenByDescending(form => form.StartDate);
        return new Cache([.. banners], willClearTime);
    }

    private sealed record Cache(IReadOnlyList<BannerForm> Banners, DateTime WillClearTime);
}
