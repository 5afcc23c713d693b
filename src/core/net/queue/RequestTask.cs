namespace Orvane.Nets;

/// <summary>A queued request and its callbacks.</summary>
public sealed class RequestTask(Request request, Action<Response?>? onCompleted, Action? onCancel)
{
    public Request Request { get; } = request;

    /// <summary>Receives the response, or null if the request has no response type or the response could not be parsed.</summary>
    public Action<Response?>? OnCompleted { get; } = onCompleted;

    public Action? OnCancel { get; } = onCancel;

    /// <summary>Set once <see cref="OnCompleted"/> has run, so that a resent batch does not run it again.</summary>
    internal bool IsCompleted { get; set; }

    /// <summary>The request's parameters, packed when its batch is built.</summary>
    internal byte[] Parameters { get; set; } = [];
}
