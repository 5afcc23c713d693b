namespace Orvane.Nets;

/// <summary>How one exchange with the server ended.</summary>
public sealed class HttpStatus(WebReply reply)
{
    /// <summary>The header in which the game server tells how long a request took. Each of its replies has it.</summary>
    public const string RuntimeHeader = "X-Runtime";

    /// <summary>0 when there was no connection.</summary>
    public int StatusCode { get; } = reply.Status;
    public string RawErrorMessage { get; } = reply.Error;
    public IReadOnlyDictionary<string, string> ResponseHeaders { get; } = reply.Headers;

    public bool HasResponse => StatusCode != 0;
    public bool HasError => StatusCode != 200;
    public bool HasSignatureError => StatusCode == 401;

    /// <summary>False for what a proxy or a login page has answered instead.</summary>
    public bool IsFromGameServer => ResponseHeaders.ContainsKey(RuntimeHeader);

    public override string ToString() => $"{StatusCode} {RawErrorMessage}";
}
