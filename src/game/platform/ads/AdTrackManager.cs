namespace Orvane;

/// <summary>Tells an advertising service what its advertisements have brought. Here there is none to tell.</summary>
public static class AdTrackManager
{
    /// <summary>Sent at every start.</summary>
    public static void TrackInstall() { }
}
