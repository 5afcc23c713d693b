using Orvane.Nets;

namespace Orvane;

/// <summary>
/// The request queue, through which all calls to the game server go. Callers queue requests with callbacks and then ask for a
/// send; everything queued goes out in one <see cref="Batch"/>. Failures are raised as an <see cref="ErrorType"/>, never thrown.
/// Reply handling is in Net.Reply.cs.
/// </summary>
public abstract partial class Net : Component
{
    public enum RequestingLevel
    {
        /// <summary>Sent with the next batch, or once many requests are queued.</summary>
        May = 0,
        /// <summary>Sent now. Connection and server errors are not shown.</summary>
        Should = 1,
        /// <summary>Sent now, behind the loading overlay. Failures are shown to the player.</summary>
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
        /// <summary>The server's replies are encrypted with other keys than this game's.</summary>
        WrongKeys = 8,
    }

    public const int MaxRequestTaskPoolingCount = 10;
    public const int RetryLimit = 3;

    /// <summary>The server's timestamp is ignored if it took at least this many seconds to respond.</summary>
    public const double MaxValidDurationForServerTime = 3.0;

    /// <summary>Time-outs, in real seconds, for the first, second and third attempt to send a batch.</summary>
    public static readonly IReadOnlyList<double> ConnectionTimeouts = [10, 15, 30];

    private static readonly LiveInstance<Net> Live = new();

    private readonly List<RequestTask> _requestTasks = [];
    private readonly List<Action> _nextActions = [];
    private readonly OverlayHolds _overlayHolds;

    /// <summary>Screens that queued a request or an action while they were opening. They cannot finish if it is dropped.</summary>
    private readonly HashSet<IController> _waitingOpenings = [];

    /// <summary>The batch that was sent and has no successful reply yet.</summary>
    private Batch? _batch;

    private RequestingLevel _requestingLevel;
    private RequestingLevel _currentRequetingLevel;

    private Routine? _sendCoroutine;
    private int _sendCount;
    private double _skippedBeforeSend;
    private bool _isRequesting;

    /// <summary>Set when all attempts timed out. Nothing more is sent until the player retries or cancels.</summary>
    private bool _isTimedOut;

    /// <summary>Set when a reply or a cancellation calls for a full synchronisation that is not queued yet.</summary>
    private bool _isSynchronizeDue;

    /// <summary>Whether a reply could be decrypted, so that the keys are the server's.</summary>
    private bool _hasReadReply;

    private bool _isRetryLimited;
    private int _retryCount;

    protected Net() => _overlayHolds = new OverlayHolds(OnShowLoadingDialog, OnCloseLoadingDialog);

    /// <summary>The scene's queue. Reloading the scene destroys it, along with any queued requests.</summary>
    public static Net Instance => Live.Value ?? GameHooks.Current.CreateNet();

    public static string Host => Config.Load().Url;
    public static bool Enabled => Config.Load().enabled;

    public Error Error { get; } = new();
    public LoadingType LoadingType { get; private set; }
    public bool IsWaitingTap { get; private set; }

    /// <summary>Whether a batch is waiting for its response.</summary>
    public bool IsRequesting => _isRequesting;

    /// <summary>
    /// The number of requests so far that change the player's state on the server. A response knows only of those that were queued
    /// before its request.
    /// </summary>
    public int ChangeCount { get; private set; }

    /// <summary>The last error that the player was asked about, until a retry or a cancellation answers it or a batch succeeds.</summary>
    public ErrorType? UnansweredError { get; private set; }

    /// <summary>Whether an attempt to send the current batch got no readable reply, so that the server may have applied it.</summary>
    protected bool IsOutcomeUnknown => _batch is { IsOutcomeUnknown: true };

    private bool IsEmpty => _batch is null && _requestTasks.Count == 0 && !_isSynchronizeDue;

    /// <summary>Whether the player is waiting for the current batch or the next one.</summary>
    private bool IsAwaited => Max(_currentRequetingLevel, _requestingLevel) >= RequestingLevel.Must;

    /// <summary>Queues a request; nothing is sent yet.</summary>
    public Net AddRequest(Request request, Action<Response?>? onCompleted = null, Action? onCancel = null)
    {
        _requestTasks.Add(new RequestTask(request, onCompleted, onCancel));
        if (request.Method == Method.Post || request.Response is null)
            ChangeCount++;
        TrackOpening();
        return this;
    }

    /// <summary>Queues a request with a typed response. The callback runs only if the response could be parsed.</summary>
    public Net AddRequest<T>(Request<T> request, Action<T> onCompleted, Action? onCancel = null)
        where T : Response, new() =>
        AddRequest((Request)request, response =>
        {
            if (response is T answer)
                onCompleted(answer);
        }, onCancel);

    /// <summary>
    /// Queues a request for what a screen shows. If the player cancels it, it is sent once more, with the synchronisation that
    /// follows, so that the screen does not stay empty.
    /// </summary>
    public Net AddQuery<T>(Request<T> request, Action<T> onCompleted)
        where T : Response, new() =>
        AddRequest(request, onCompleted, onCancel: () => AddRequest(request, onCompleted));

    /// <summary>Runs the action after all requests of the next batch have completed.</summary>
    public Net Next(Action action)
    {
        _nextActions.Add(action);
        TrackOpening();
        return this;
    }

    /// <summary>Sends the queued requests. If a batch is in flight, they are sent right after it.</summary>
    public void Request(
        RequestingLevel level, LoadingType loadingType = LoadingType.Loading, bool isWaitingTap = false, bool isRetryLimited = false)
    {
        if (IsEmpty)
        {
            if (!_isRequesting)
                CallNextAction();
            return;
        }
        if (level == RequestingLevel.May)
        {
            if (_requestTasks.Count + (_batch?.Tasks.Length ?? 0) <= MaxRequestTaskPoolingCount)
                return;
            level = RequestingLevel.Should;
        }
        else
        {
            PrefabControllerActivator.SharedInstance.PressGate.NoteRequest();
        }

        _requestingLevel = Max(_requestingLevel, level);
        if (_isTimedOut)
            return;
        _retryCount = 0;
        (_isRetryLimited, LoadingType, IsWaitingTap) = (isRetryLimited, loadingType, isWaitingTap);
        if (level == RequestingLevel.Must && loadingType != LoadingType.None)
            _overlayHolds.Add();
        if (!_isRequesting)
            StartToRequest();
    }

    public void Request(RequestParameter parameter) =>
        Request(parameter.level, parameter.loadingType, parameter.isWaitingTap, parameter.isRetryLimited);

    /// <summary>Resends the failed batch after the player has seen the error.</summary>
    public void Retry(ErrorType errorType)
    {
        UnansweredError = null;
        if (errorType != ErrorType.Maintenance)
            _retryCount++;
        if (_isRetryLimited && _retryCount >= RetryLimit)
        {
            Raise(ErrorType.RetryLimitError);
            return;
        }
        if (Max(_currentRequetingLevel, _requestingLevel) == RequestingLevel.Must && !IsEmpty)
            _overlayHolds.Add(forBatch: _batch is not null);
        _sendCoroutine?.Stop();
        StartToRequest();
    }

    /// <summary>
    /// Drops all pending requests and follow-up actions, and invokes the requests' cancel callbacks. A screen that was waiting for
    /// them in order to open is cancelled, unless such a callback has ended its opening. Many changes are applied on the client before
    /// they are sent, so the next send synchronises.
    /// </summary>
    public void Cancel()
    {
        RequestTask[] tasks = [.. _batch is null ? [] : _batch.Tasks.Where(_batch.IsActive), .. _requestTasks];
        IController[] openings = [.. _waitingOpenings];
        UnansweredError = null;
        StopRequestCoroutine();
        _batch = null;
        _requestTasks.Clear();
        _nextActions.Clear();
        _waitingOpenings.Clear();
        _isSynchronizeDue |= tasks.Length > 0;
        foreach (var task in tasks)
            Guard(task.OnCancel);
        foreach (var controller in openings)
            PrefabControllerActivator.SharedInstance.Cancel(controller);
    }

    /// <summary>Aborts the current send. Its batch is kept and goes out again with the next send.</summary>
    public void StopRequestCoroutine()
    {
        _sendCoroutine?.Stop();
        _isRequesting = false;
        _isTimedOut = false;
        if (_overlayHolds.Any)
            _overlayHolds.ReleaseAll();
    }

    protected abstract void OnShowLoadingDialog();
    protected abstract void OnCloseLoadingDialog();
    protected abstract void OnRaiseError(ErrorType errorType);

    /// <summary>Called when the server reports that the client's player state is out of date.</summary>
    protected abstract void OnSynchronize();

    /// <summary>Called after a batch has succeeded.</summary>
    protected abstract void OnCompleted();

    protected override void OnCreated() => Live.Value = this;

    private static RequestingLevel Max(RequestingLevel one, RequestingLevel other) => one > other ? one : other;

    private void TrackOpening()
    {
        if (PrefabControllerActivator.SharedInstance.OpeningController is { } controller)
            _waitingOpenings.Add(controller);
    }

    private void StartToRequest()
    {
        _isRequesting = true;
        _isTimedOut = false;
        _sendCoroutine = Start(Send(++_sendCount));
    }

    private IEnumerator<Wait> Send(int number)
    {
        Performance.Instance?.WasteEnergy(this);
        try
        {
            while (Enabled && EnsureBatch())
            {
                WaitConnection? wait = null;
                for (var attempt = 0; attempt < ConnectionTimeouts.Count && wait is null or { IsRetried: true }; attempt++)
                {
                    _skippedBeforeSend = Time.Skipped;
                    if (TryPost(_batch!) is not { } exchange)
                        yield break;
                    using (exchange)
                        yield return wait = new WaitConnection(exchange, ConnectionTimeouts[attempt]);
                    _batch!.IsOutcomeUnknown |= wait.Reply is null;
                }
                if (wait!.Reply is not { } reply)
                {
                    _isTimedOut = true;
                    Raise(ErrorType.ConnectionError);
                    yield break;
                }
                if (!HandleReply(_batch!, reply))
                    yield break;
            }
            if (!Enabled || _overlayHolds.Any)
                _overlayHolds.ReleaseAll();
            _waitingOpenings.Clear();
            CallNextAction();
        }
        finally
        {
            // An error handler may already have started another send.
            if (number == _sendCount)
            {
                _isRequesting = false;
                Performance.Instance?.RestituteEnergy(this);
            }
        }
    }

    /// <summary>Keeps the pending batch, or builds one from the queue. Returns false if there is nothing to send.</summary>
    private bool EnsureBatch()
    {
        if (_batch is not null)
            return true;

        QueueSynchronizeIfDue();
        var waiting = _requestTasks.ToArray();
        _requestTasks.Clear();
        var tasks = Array.FindAll(waiting, TryPack);
        if (tasks.Length == 0)
            return false;

        _batch = new Batch(tasks, [.. _nextActions]);
        _overlayHolds.MoveToBatch();
        _nextActions.Clear();
        _currentRequetingLevel = _requestingLevel;
        _requestingLevel = RequestingLevel.May;
        return true;
    }

    /// <summary>Packs a request's parameters. If that throws, the request is cancelled so that the others can still be sent.</summary>
    private bool TryPack(RequestTask task)
    {
        try
        {
            task.Parameters = BatchEncoder.Pack(task.Request);
            return true;
        }
        catch (Exception error)
        {
            Game.Log.Error($"{task.Request.Path} can't be sent.", error);
            Guard(task.OnCancel);
            return false;
        }
    }

    private PendingRequest? TryPost(Batch batch)
    {
        try
        {
            return BatchEncoder.Post(batch);
        }
        catch (Exception error)
        {
            Game.Log.Error("The request could not be encoded: a server setting is missing or invalid.", error);
            Error.SetMessage(null);
            Raise(ErrorType.FatalError);
            return null;
        }
    }

    private void CallNextAction()
    {
        var actions = _nextActions.ToArray();
        _nextActions.Clear();
        foreach (var action in actions)
            Guard(action);
    }

    /// <summary>Logs an exception from a callback, so that the remaining callbacks still run.</summary>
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
