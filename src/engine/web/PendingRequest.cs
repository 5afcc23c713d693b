namespace Orvane.Engine;

/// <summary>An HTTP request in flight. Poll <see cref="IsDone"/> once per frame.</summary>
public sealed class PendingRequest : IDisposable
{
    private readonly CancellationTokenSource _abort = new();

    internal PendingRequest(WebRequest request) => Request = request;

    public WebRequest Request { get; }
    public WebReply? Reply { get; private set; }
    public bool IsDone => Reply is not null;
    public bool IsAborted { get; private set; }

    internal CancellationToken Aborted => _abort.Token;

    /// <summary>Discards the response. The server may still process the request.</summary>
    public void Abort()
    {
        if (IsAborted)
            return;
        IsAborted = true;
        _abort.Cancel();
    }

    public void Dispose()
    {
        Abort();
        _abort.Dispose();
    }

    internal void Finish(WebReply reply)
    {
        if (!IsAborted)
            Reply = reply;
    }
}
