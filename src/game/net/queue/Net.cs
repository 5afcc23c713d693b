using MsgPack;
using Orvane.Nets;

namespace Orvane;

/// <summary>
/// The one way to the game's server. Features queue what they have to say, each with what is to happen when it was heard, and ask for
/// a sending; everything that waits leaves in one <see cref="Batch"/>. Nothing here throws: what goes wrong is raised as an
/// <see cref="ErrorType"/>. This file is the queue and its sendings; how a
/// batch is written stands in Net.Wire.cs, what becomes of its reply in Net.Reply.cs.
/// </summary>
public abstract partial class Net : Component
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

    public const int MaxRequestTaskPoolingCount = 10;
    public const int RetryLimit = 3;

    /// <summary>A server that took longer says nothing about the time.</summary>
    public const double MaxValidDurationForServerTime = 3.0;

    /// <summary>Seconds of real time that the first, second and third attempt of one sending wait.</summary>
    public static readonly IReadOnlyList<double> ConnectionTimeouts = [10, 15, 30];

    private static readonly LiveInstance<Net> Live = new();

    private readonly List<RequestTask> _requestTasks = [];
    private readonly List<Action> _nextActions = [];

    /// <summary>What was sent and is not answered yet.</summary>
    private Batch? _batch;

    private RequestingLevel _requestingLevel;
    private RequestingLevel _currentRequetingLevel;

    /// <summary>How often the overlay was opened for requests that have not left yet.</summary>
    private int _loadings;

    private Routine? _sending;
    private int _sendings;
    private bool _isRequesting;

    /// <summary>Nobody answers. Nothing more is sent until the player has decided.</summary>
    private bool _isGivenUp;

    private bool _isRetryLimited;
    private int _retryCount;

    /// <summary>The queue that the scene holds. It goes with the scene, and what waits in it too.</summary>
    public static Net Instance => Live.Value ?? new GameObject(nameof(AppNet)).Add<AppNet>();

    public static string Host => Config.Load().Url;
    public static bool Enabled => Config.Load().enabled;

    public Error Error { get; } = new();
    public LoadingType LoadingType { get; private set; }
    public bool IsWaitingTap { get; private set; }

    private bool IsEmpty => _batch is null && _requestTasks.Count == 0;

    /// <summary>Whether the player waits for what is under way, or for what comes after it.</summary>
    private bool IsAwaited => Larger(_currentRequetingLevel, _requestingLevel) >= RequestingLevel.Must;

    /// <summary>Queues a request; nothing is sent yet.</summary>
    public Net AddRequest(Request request, Action<Response?>? onCompleted = null, Action? onCancel = null)
    {
        _requestTasks.Add(new RequestTask(request, onCompleted, onCancel));
        return this;
    }

    /// <summary>Queues a request whose answer holds something. Without an answer that can be read nothing is called.</summary>
    public Net AddRequest<T>(Request<T> request, Action<T> onCompleted, Action? onCancel = null)
        where T : Response, new() =>
        AddRequest((Request)request, response =>
        {
            if (response is T answer)
                onCompleted(answer);
        }, onCancel);

    /// <summary>Runs the action when all requests that leave with the next batch have been answered.</summary>
    public Net Next(Action action)
    {
        _nextActions.Add(action);
        return this;
    }

    /// <summary>Asks for a sending. What comes while one runs leaves right after it.</summary>
    public void Request(
        RequestingLevel level, LoadingType loadingType = LoadingType.Loading, bool isWaitingTap = false, bool isRetryLimited = false)
    {
        if (IsEmpty)
        {
            if (!_isRequesting)
                RunNextActions();
            return;
        }
        if (level == RequestingLevel.May)
        {
            if (_requestTasks.Count + (_batch?.Tasks.Length ?? 0) <= MaxRequestTaskPoolingCount)
                return;
            level = RequestingLevel.Should;
        }

        _requestingLevel = Larger(_requestingLevel, level);
        if (_isGivenUp)
            return;
        _retryCount = 0;
        (_isRetryLimited, LoadingType, IsWaitingTap) = (isRetryLimited, loadingType, isWaitingTap);
        if (level == RequestingLevel.Must && loadingType != LoadingType.None)
        {
            _loadings++;
            OnShowLoadingDialog();
        }
        if (!_isRequesting)
            StartToRequest();
    }

    public void Request(RequestParameter parameter) =>
        Request(parameter.level, parameter.loadingType, parameter.isWaitingTap, parameter.isRetryLimited);

    /// <summary>Sends again what failed, after the player was shown the error.</summary>
    public void Retry(ErrorType errorType)
    {
        if (errorType != ErrorType.Maintenance)
            _retryCount++;
        if (_isRetryLimited && _retryCount >= RetryLimit)
        {
            Raise(ErrorType.RetryLimitError);
            return;
        }
        if (Larger(_currentRequetingLevel, _requestingLevel) == RequestingLevel.Must && !IsEmpty)
        {
            if (_batch is null)
                _loadings++;
            else
                _batch.Loadings++;
            OnShowLoadingDialog();
        }
        _sending?.Stop();
        StartToRequest();
    }

    /// <summary>Gives up everything that waits for an answer.</summary>
    public void Cancel()
    {
        RequestTask[] tasks = [.. _batch is null ? [] : _batch.Tasks.Where(_batch.IsWanted), .. _requestTasks];
        StopRequestCoroutine();
        _batch = null;
        _requestTasks.Clear();
        _nextActions.Clear();
        foreach (var task in tasks)
            Guard(task.OnCancel);
    }

    /// <summary>Lets go of the sending that runs. What it carries goes again with the next one.</summary>
    public void StopRequestCoroutine()
    {
        _sending?.Stop();
        _isRequesting = false;
        _isGivenUp = false;
        if (_loadings + (_batch?.Loadings ?? 0) > 0)
            CloseAllLoadings();
    }

    protected abstract void OnShowLoadingDialog();
    protected abstract void OnCloseLoadingDialog();
    protected abstract void OnRaiseError(ErrorType errorType);

    /// <summary>The server says that the game's picture of the player is out of date.</summary>
    protected abstract void OnSynchronize();

    /// <summary>The server has answered a batch.</summary>
    protected abstract void OnCompleted();

    protected override void OnCreated() => Live.Value = this;

    private static RequestingLevel Larger(RequestingLevel one, RequestingLevel other) => one > other ? one : other;

    private void StartToRequest()
    {
        _isRequesting = true;
        _isGivenUp = false;
        _sending = Start(Send(++_sendings));
    }

    private IEnumerator<Wait> Send(int number)
    {
        Performance.Instance?.WasteEnergy(this);
        try
        {
            while (Enabled && TakeBatch())
            {
                WaitConnection? wait = null;
                for (var attempt = 0; attempt < ConnectionTimeouts.Count && wait is null or { IsRetried: true }; attempt++)
                {
                    if (TryPost(_batch!) is not { } exchange)
                        yield break;
                    using (exchange)
                        yield return wait = new WaitConnection(exchange, ConnectionTimeouts[attempt]);
                }
                if (wait!.Reply is not { } reply)
                {
                    _isGivenUp = true;
                    Raise(ErrorType.ConnectionError);
                    yield break;
                }
                if (!Finish(_batch!, reply))
                    yield break;
            }
            if (!Enabled || _loadings > 0)
                CloseAllLoadings();
            RunNextActions();
        }
        finally
        {
            // Whoever was told of an error may have started the next sending already.
            if (number == _sendings)
            {
                _isRequesting = false;
                Performance.Instance?.RestituteEnergy(this);
            }
        }
    }

    /// <summary>Makes sure that there is something to send: what is still to be answered, else everything that waits.</summary>
    private bool TakeBatch()
    {
        if (_batch is not null)
            return true;

        var waiting = _requestTasks.ToArray();
        _requestTasks.Clear();
        var tasks = Array.FindAll(waiting, TryPack);
        if (tasks.Length == 0)
            return false;

        _batch = new Batch(tasks, [.. _nextActions]) { Loadings = _loadings };
        _nextActions.Clear();
        _loadings = 0;
        _currentRequetingLevel = _requestingLevel;
        _requestingLevel = RequestingLevel.May;
        return true;
    }

    /// <summary>A request that can't say what it has to say is taken out, so that the others get through.</summary>
    private bool TryPack(RequestTask task)
    {
        try
        {
            task.Parameters = Serializer.Pack(BuildParameters(task.Request));
            return true;
        }
        catch (Exception error)
        {
            Game.Log.Error($"{task.Request.Path} can't be sent.", error);
            Guard(task.OnCancel);
            return false;
        }
    }

    private Exchange? TryPost(Batch batch)
    {
        try
        {
            return Post(batch);
        }
        catch (Exception error)
        {
            Game.Log.Error("The game can't talk to its server: a setting is missing or wrong.", error);
            Error.SetMessage(null);
            Raise(ErrorType.FatalError);
            return null;
        }
    }

    private void RunNextActions()
    {
        var actions = _nextActions.ToArray();
        _nextActions.Clear();
        foreach (var action in actions)
            Guard(action);
    }

    /// <summary>What a feature does in its callback is no reason for the others not to hear.</summary>
    private void Guard(Action? callback)
    {
        try
        {
            callback?.Invoke();
        }
        catch (Exception error)
        {
            Game.Log.Error("A callback of the queue failed.", error);
        }
    }
}
