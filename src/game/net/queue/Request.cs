namespace Orvane.Nets;

public enum Method
{
    Get = 1,
    Post = 2,
}

/// <summary>
/// Something the game tells or asks its server: where it goes and what goes in. <see cref="Net"/> sends it, together with all others
/// that are waiting.
/// </summary>
public abstract class Request
{
    /// <summary>"/parties/sell.mpac": the resource and what is done to it.</summary>
    public abstract string Path { get; }

    /// <summary>Post for what changes something on the server.</summary>
    public virtual Method Method => Method.Get;

    /// <summary>Takes the answer in; none when the game wants to know nothing but that it was heard.</summary>
    public virtual Response? Response => null;

    /// <summary>A request that isn't worth a second try: after a failure nobody hears of it again.</summary>
    public virtual bool IsCancelIfError => false;

    /// <summary>
    /// What goes in, by the server's names: whole numbers, texts, flags, floats, lists (<see cref="List{T}"/> of object) and maps of
    /// these. It is asked for once, when the batch leaves.
    /// </summary>
    public virtual Dictionary<string, object>? CreateParameters() => null;
}

/// <summary>A request whose answer holds something.</summary>
public abstract class Request<T> : Request
    where T : Response, new()
{
    public sealed override T Response { get; } = new();
}
