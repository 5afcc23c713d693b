using MsgPack;

namespace Orvane.Nets;

/// <summary>
/// The requests sent in one HTTP call. Its transaction id and parameters stay the same across retries, so the server, which
/// remembers the id, applies it only once.
/// </summary>
internal sealed class Batch(RequestTask[] tasks, Action[] nextActions)
{
    private bool _isDroppingCancelled;

    public string TransactionId { get; } = Guid.NewGuid().ToString();
    public RequestTask[] Tasks => tasks;

    /// <summary>Actions that run after all tasks have received their responses.</summary>
    public Action[] NextActions => nextActions;

    /// <summary>The packed list of all requests' parameters.</summary>
    public byte[] Parameters { get; } = Serializer.PackArray([.. tasks.Select(task => task.Parameters)]);

    /// <summary>The request whose path and method are used for the HTTP call.</summary>
    public Request PrimaryRequest { get; } = (Array.Find(tasks, task => task.Request.Method == Method.Post) ?? tasks[0]).Request;

    /// <summary>Set once an attempt has got no readable reply.</summary>
    public bool IsOutcomeUnknown { get; set; }

    /// <summary>
    /// Suppresses the callbacks of requests marked <see cref="Request.IsCancelIfError"/>. They stay in the batch, so that the
    /// responses still line up with the other requests.
    /// </summary>
    public void DropCancelled() => _isDroppingCancelled = true;

    /// <summary>Whether the task still waits for its response.</summary>
    public bool IsActive(RequestTask task) => !task.IsCompleted && !(_isDroppingCancelled && task.Request.IsCancelIfError);
}
