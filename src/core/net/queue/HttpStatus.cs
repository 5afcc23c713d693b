namespace Orvane.Nets;

/// <summary>How one exchange with the server ended.</summary>
public sealed class HttpStatus(WebReply reply)
{
    /// <summary>0 when there was no connection.</summary>
    public int StatusCode { get; } = reply.Status;
    public string RawErrorMessage { get; } = reply.Error;
    public IReadOnlyDictionary<string, string> ResponseHeaders { get; } = reply.Headers;

    public bool HasResponse => StatusCode != 0;
    public bool HasError => StatusCode != 200;
    public bool HasSignatureError => StatusCode == 401;

    public override string ToString() => $"{StatusCode} {RawErrorMessage}";
}
