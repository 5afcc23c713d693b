namespace Orvane.Netplays;

/// <summary>
/// Replicates state from a shared object's owner several times a second. Register it with <see cref="NetplayView.Observe"/>.
/// </summary>
public interface INetplayStream
{
    /// <summary>Called on the owner. Returns the changes since the last call, or null if there are none.</summary>
    object?[]? Write();

    /// <summary>Called on the other clients. The values come from a peer, so validate their number and types.</summary>
    /// <param name="time">Room time at which the values were written.</param>
    void Read(object?[] values, double time);
}
