namespace Orvane.Commons;

/// <summary>Captures the screen and shares the picture with a text and a link.</summary>
public sealed class CaptureTweetHelper : Component
{
    private bool _isCapturing;

    /// <summary>
    /// Posts when the picture has been written to <paramref name="filename"/> in the data folder, or without the picture if that
    /// fails. A call during a capture is ignored.
    /// </summary>
    public void Tweet(string text, string filename, string url)
    {
        if (_isCapturing)
            return;
        _isCapturing = true;
        Game.Device.ScreenCapture.Capture(Game, filename, path =>
        {
            _isCapturing = false;
            if (!IsDestroyed)
                TwitterShare.Tweet(text, url, path ?? "");
        });
    }
}
