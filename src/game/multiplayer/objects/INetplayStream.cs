namespace Orvane.Netplays;

/// <summary>Keeps a shared object where its owner has it, several times a second. Add it with <see cref="NetplayView.Observe"/>.</summary>
public interface INetplayStream
{
    /// <summary>The owner tells what has changed since the last time; none when nothing has.</summary>
    object?[]? Write();

    /// <summary>The others hear it. The values are those of another player: trust neither their number nor their types.</summary>
    /// <param name="time">The moment at which they held, on the room's clock.</param>
    void Read(object?[] values, double time);
}
