namespace Orvane.Engine;

/// <summary>Carries a game's HTTP requests, over the network or directly to an in-process server.</summary>
public interface IHttpTransport
{
    /// <summary>False if the network is known to be unavailable.</summary>
    bool IsConnected { get; }

    /// <summary>
    /// Sends the request and blocks until the response arrives. May be called on a background thread. Transport failures are
    /// returned as status 0.
    /// </summary>
    WebReply Send(WebRequest request, CancellationToken aborted);
}
