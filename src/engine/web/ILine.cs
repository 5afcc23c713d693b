namespace Orvane.Engine;

/// <summary>How a running game reaches servers: over the network, or straight into a function of the same process.</summary>
public interface ILine
{
    /// <summary>False when it is known beforehand that nobody can be reached.</summary>
    bool IsConnected { get; }

    /// <summary>
    /// Brings the question there and the answer back. It may run beside the game. Whatever fails on the way is a reply of status 0.
    /// </summary>
    WebReply Send(WebRequest request, CancellationToken aborted);
}
