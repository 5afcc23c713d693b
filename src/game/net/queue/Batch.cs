using MsgPack;

namespace Orvane.Nets;

/// <summary>
/// What leaves together. It keeps its id and what it says until the server has answered: however often it has to be sent, the server,
/// which remembers the id, does it once.
/// </summary>
internal sealed class Batch(RequestTask[] tasks, Action[] nextActions)
{
    private bool _isDroppingCancelled;

    public string TransactionId { get; } = Guid.NewGuid().ToString();
    public RequestTask[] Tasks => tasks;

    /// <summary>They run when all tasks have been answered.</summary>
    public Action[] NextActions => nextActions;

    /// <summary>The packed list of what each request says.</summary>
    public byte[] Parameters { get; } = Serializer.PackArray([.. tasks.Select(task => task.Parameters)]);

    /// <summary>The request whose path and method the batch travels under.</summary>
    public Request Leading { get; } = (Array.Find(tasks, task => task.Request.Method == Method.Post) ?? tasks[0]).Request;

    /// <summary>How often the loading overlay was opened for these tasks.</summary>
    public int Loadings { get; set; }

    /// <summary>
    /// After a failure nobody waits for the requests that weren't worth a second try. They keep their places, so that the answers find
    /// the others.
    /// </summary>
    public void DropCancelled() => _isDroppingCancelled = true;

    public bool IsWanted(RequestTask task) => !_isDroppingCancelled || !task.Request.IsCancelIfError;
}
