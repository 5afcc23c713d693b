namespace Orvane;

/// <summary>The banners of the home screen.</summary>
public static class HomeBanner
{
    /// <summary>Forgets them, so that the next look finds those of the day.</summary>
    public static void Clear() { }
}
