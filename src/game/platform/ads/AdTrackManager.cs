namespace Orvane;

/// <summary>Reports installs to an advertising service. The desktop build has no such service, so this does nothing.</summary>
public static class AdTrackManager
{
    /// <summary>Called at every start.</summary>
    public static void TrackInstall() { }
}
