namespace Orvane.Server;

/// <summary>The cause of a <see cref="StartupException"/>.</summary>
public enum StartupProblem
{
    Other,
    DiskFull,
    NoAccess,
    InUse,
    InvalidKeys,
    PortInUse,
    ForeignAddress,
}
