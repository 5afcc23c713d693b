namespace Orvane.Nets;

public enum Method
{
    Get = 1,
    Post = 2,
}

/// <summary>
/// A call to the game server: its path and parameters. <see cref="Net"/> sends it in a batch with the other queued requests.
/// </summary>
public abstract class Request
{
    /// <summary>The resource and action, such as "/parties/sell.mpac".</summary>
    public abstract string Path { get; }

    /// <summary>Post for requests that change state on the server.</summary>
    public virtual Method Method => Method.Get;

    /// <summary>The object that the response is parsed into, or null if only success matters.</summary>
    public virtual Response? Response => null;

    /// <summary>If true, the request is dropped after a failure and none of its callbacks run.</summary>
    public virtual bool IsCancelIfError => false;

    /// <summary>
    /// Returns the parameters by their wire names: integers, strings, booleans, floats, and lists and maps of these. Called once,
    /// when the batch is built.
    /// </summary>
    public virtual Dictionary<string, object>? CreateParameters() => null;
}

/// <summary>A request with a typed response.</summary>
public abstract class Request<T> : Request
    where T : Response, new()
{
    public sealed override T Response { get; } = new();
}
