namespace Orvane;

/// <summary>Vibrates the device, if supported.</summary>
public static class HandheldUtil
{
    private static readonly Local<LastVibration> Last = new(() => new LastVibration());

    /// <summary>Only the first call in a frame has an effect.</summary>
    public static void vibrate(long milliseconds)
    {
        var game = Game.Current;
        if (Last.Value.Frame == game.Time.Frame)
            return;
        Last.Value.Frame = game.Time.Frame;
        game.Device.Vibrate(milliseconds);
    }

    private sealed class LastVibration
    {
        public int Frame { get; set; } = -1;
    }
}
