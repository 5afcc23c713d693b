namespace Orvane.Engine;

/// <summary>A question on its way. Ask it once a frame whether the reply is there.</summary>
public sealed class Exchange : IDisposable
{
    private readonly CancellationTokenSource _abort = new();

    internal Exchange(WebRequest request) => Request = request;

    public WebRequest Request { get; }
    public WebReply? Reply { get; private set; }
    public bool IsDone => Reply is not null;
    public bool IsAborted { get; private set; }

    internal CancellationToken Aborted => _abort.Token;

    /// <summary>From now on nothing arrives here. The server may still have understood the question.</summary>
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
