namespace Orvane.Nets;

/// <summary>The server's response to one request.</summary>
public abstract class Response
{
    /// <summary>Whether the server may send something other than an object to say that it has no data.</summary>
    public virtual bool IsOptional => false;

    /// <summary>If the server sends a list instead of an object, the key under which <see cref="Parse"/> gets it.</summary>
    public virtual string? ListKey => null;

    /// <summary>
    /// Reads the fields from the decoded response with <see cref="ReplyMap"/>. Throws on malformed data, so it must not modify
    /// the player's state.
    /// </summary>
    public abstract void Parse(Dictionary<string, object?> reply);
}
