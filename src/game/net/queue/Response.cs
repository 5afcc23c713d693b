namespace Orvane.Nets;

/// <summary>The server's response to one request.</summary>
public abstract class Response
{
    /// <summary>Whether the server may send something other than an object to say that it has no data.</summary>
    public virtual bool IsOptional => false;

    /// <summary>
    /// Reads the fields from the decoded response with <see cref="ReplyMap"/>. Throws on malformed data, so it must not modify
    /// the player's state.
    /// </summary>
    public abstract void Parse(Dictionary<string, object?> reply);
}
