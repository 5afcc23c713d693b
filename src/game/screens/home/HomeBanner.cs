namespace Orvane;

/// <summary>The banners that are valid now, in their order. They are looked for anew when the next one begins or ends.</summary>
public static class HomeBanner
{
    private static readonly Local<Cache> Found = new(() => new Cache([], DateTime.MinValue));

    public static IReadOnlyList<BannerForm> Current
    {
        get
        {
            if (Found.Value.Banners.Count == 0 || ServerTime.Now > Found.Value.End)
                Found.Value = Find(ServerTime.Now);
            return Found.Value.Banners;
        }
    }

    /// <summary>Forgets them, so that the next look finds those of the day.</summary>
    public static void Clear() => Found.Clear();

    private static Cache Find(DateTime now)
    {
        var forms = Asset.LoadAll<BannerForm>().Where(form => form.deviceType == DeviceType.ALL || form.deviceType == Device.GetDeviceType()).ToArray();
        var end = forms.Aggregate(DateTime.MaxValue, (nearest, form) => form.GetNearInDuration(nearest));
        return new Cache([.. forms.Where(form => form.IsEnabled).OrderBy(form => form.orderNum).ThenByDescending(form => form.StartDate)], end);
    }

    private sealed record Cache(IReadOnlyList<BannerForm> Banners, DateTime End);
}
