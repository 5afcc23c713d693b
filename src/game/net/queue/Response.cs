namespace Orvane.Nets;

/// <summary>The server's answer to one request.</summary>
public abstract class Response
{
    /// <summary>
    /// Takes its fields out of the answer; <see cref="ReplyMap"/> reads them. Whatever can't be read is an exception: the answer then
    /// counts as missing, and nothing that the player has is touched.
    /// </summary>
    public abstract void Parse(Dictionary<string, object?> reply);
}
