namespace Orvane;

/// <summary>Posts through the device's share service, or in the browser if the device has none.</summary>
public static class TwitterShare
{
    public static void Tweet(string text, string url = "", string imagePath = "") =>
        ShareHelper.Share(new SharedPost(text, url, imagePath), status =>
        {
            if (status == ShareStatus.NotImplemented)
                AddressOpener.Open(UrlFactory.TwitterTweet(text, url));
        });
}
