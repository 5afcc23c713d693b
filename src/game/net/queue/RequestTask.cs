namespace Orvane.Nets;

/// <summary>A request in the queue, and who wants to know how it went.</summary>
public sealed class RequestTask(Request request, Action<Response?>? onCompleted, Action? onCancel)
{
    public Request Request { get; } = request;

    /// <summary>Gets the request's answer; none when it has no answer, or one that could not be read.</summary>
    public Action<Response?>? OnCompleted { get; } = onCompleted;

    public Action? OnCancel { get; } = onCancel;

    /// <summary>What the request says, packed when its batch leaves.</summary>
    internal byte[] Parameters { get; set; } = [];
}
