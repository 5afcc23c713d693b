using Orvane.Nets;

namespace Orvane;

/// <summary>
/// The one way to the game's server. Features queue what they have to say, each with what is to happen when it was heard, and ask for
/// a sending; everything that waits leaves in one batch.
/// </summary>
public class Net : Component
{
    public enum RequestingLevel
    {
        /// <summary>Goes along with the next sending, or when many requests wait.</summary>
        May = 0,
        /// <summary>Goes now; a failure stays silent.</summary>
        Should = 1,
        /// <summary>Goes now, under the loading overlay; a failure is shown to the player.</summary>
        Must = 2,
        MustWithoutLoading = 3,
    }

    public enum ErrorType
    {
        ConnectionError = 0,
        SignatureError = 1,
        FatalError = 2,
        ServerError = 3,
        ForceUpdate = 4,
        Maintenance = 5,
        Banned = 6,
        RetryLimitError = 7,
    }

    private static readonly Local<Net> Current = new(() => new GameObject(nameof(AppNet)).Add<AppNet>());

    private readonly Queue<RequestTask> _requestTasks = [];
    private readonly Queue<Action> _nextActions = [];

    /// <summary>The queue of this game. It goes with the scene, and what waited in it too.</summary>
    public static Net Instance
    {
        get
        {
            if (!Current.Value.IsAlive())
                Current.Clear();
            return Current.Value;
        }
    }

    public Error Error { get; } = new();

    /// <summary>Queues a request; nothing is sent yet.</summary>
    public Net AddRequest(Request request, Action<Response?>? onCompleted = null, Action? onCancel = null)
    {
        _requestTasks.Enqueue(new RequestTask(request, onCompleted, onCancel));
        return this;
    }

    /// <summary>Queues a request whose answer holds something. Without an answer that can be read nothing is called.</summary>
    public Net AddRequest<T>(Request<T> request, Action<T> onCompleted, Action? onCancel = null)
        where T : Response, new() =>
        AddRequest(request, response =>
        {
            if (response is T answer)
                onCompleted(answer);
        }, onCancel);

    /// <summary>Runs the action when everything that was queued before the next sending has been answered.</summary>
    public Net Next(Action action)
    {
        _nextActions.Enqueue(action);
        return this;
    }

    /// <summary>Asks for a sending.</summary>
    public void Request(RequestingLevel level, LoadingType loadingType = LoadingType.Loading, bool isWaitingTap = false, bool isRetryLimited = false)
    {
    }

    /// <summary>Sends again what failed, after the player was shown the error.</summary>
    public void Retry(ErrorType errorType)
    {
    }

    /// <summary>Gives up everything that waits.</summary>
    public void Cancel()
    {
        _nextActions.Clear();
        while (_requestTasks.TryDequeue(out var task))
            task.OnCancel?.Invoke();
    }

    protected override void OnCreated() => Current.Value = this;
}
