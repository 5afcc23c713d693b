using System.Globalization;
using Orvane.Nets;

namespace Orvane;

/// <summary>Handles the server's reply to a batch.</summary>
public abstract partial class Net
{
    /// <summary>Processes a reply. Returns false on failure, in which case the queue pauses until the next send or retry.</summary>
    private bool HandleReply(Batch batch, WebReply reply)
    {
        var status = Error.HttpStatus = new HttpStatus(reply);
        if (status.HasError)
            Game.Log.Warning($"{batch.PrimaryRequest.Path} failed: {status}");

        // The game server's own 401 has no body. Others come from machines on the way, such as a proxy or a hotel's login page.
        if (status.HasSignatureError && status.IsFromGameServer && reply.Body.Length == 0)
            return Fail(ErrorType.SignatureError);
        if (!status.HasResponse)
        {
            batch.IsOutcomeUnknown = true;
            return Fail(IsAwaited ? ErrorType.ConnectionError : null);
        }

        Envelope envelope;
        try
        {
            envelope = Envelope.Read(reply.Body);
            _hasReadReply = true;
            if (envelope.Responses.Count == 0 && !status.HasError)
                throw new FormatException("The reply contains no responses.");
        }
        catch (Exception error)
        {
            Game.Log.Warning($"The reply to {batch.PrimaryRequest.Path} can't be read: {error.Message}");
            batch.IsOutcomeUnknown = true;
            // The game server has answered, but not one of its replies could be decrypted.
            Raise(status.IsFromGameServer && !_hasReadReply ? ErrorType.WrongKeys : ErrorType.ConnectionError);
            return false;
        }

        ApplyMetadata(envelope, status);
        return status.StatusCode switch
        {
            200 => Notify(batch, envelope),
            400 => Fail(ErrorType.Banned),
            403 => Fail(ErrorType.ForceUpdate),
            503 => Fail(ErrorType.Maintenance),
            _ when Error.Option == ErrorOption.Fatal => Fail(ErrorType.FatalError),
            _ => Fail(IsAwaited ? ErrorType.ServerError : null),
        };
    }

    /// <summary>Applies the reply's message, time, asset version and synchronisation flag. Error replies carry them too.</summary>
    private void ApplyMetadata(Envelope envelope, HttpStatus status)
    {
        Error.SetMessage(envelope.Message);
        _isSynchronizeDue |= envelope.MustSynchronize;
        var runtime = status.ResponseHeaders.GetValueOrDefault(HttpStatus.RuntimeHeader);
        var duration = double.TryParse(runtime, CultureInfo.InvariantCulture, out var seconds) ? seconds : 0;
        // A reply that was under way while the computer slept carries an old time.
        if (envelope.ServerTime is { } time && duration < MaxValidDurationForServerTime && Time.Skipped == _skippedBeforeSend)
            ServerTime.Instance.Set(time, duration);
        if (envelope.AssetVersion is { } version && version != AssetData.Instance.AssetVersion)
        {
            AssetData.Instance.AssetVersion = version;
            AssetData.Instance.Save();
        }
    }

    /// <summary>
    /// Call after the callbacks of the reply that asked for it. They may change the player's state and queue a request that reports the
    /// change, which the server must receive before it reads the state.
    /// </summary>
    private void QueueSynchronizeIfDue()
    {
        // If a callback has stopped this send, the next one synchronises.
        if (!_isSynchronizeDue || !_isRequesting)
            return;
        _isSynchronizeDue = false;
        Guard(OnSynchronize);
    }

    /// <summary>
    /// Parses the responses, then invokes the callbacks in queue order. Requests that the server left unanswered go into the next
    /// batch, and the loading overlay stays until then, so that the player sees and changes nothing half updated. If the player is
    /// waiting, an unreadable response fails the batch from there on, and a retry resumes at that request.
    /// </summary>
    private bool Notify(Batch batch, Envelope envelope)
    {
        UnansweredError = null;
        var unanswered = batch.Tasks.Skip(envelope.Responses.Count).Where(batch.IsActive).ToArray();
        if (unanswered.Length > 0)
            _overlayHolds.MoveToQueue();
        else
            _overlayHolds.ReleaseBatch();
        var completions = new List<(RequestTask Task, Response? Response)>();
        foreach (var (index, task) in batch.Tasks.Take(envelope.Responses.Count).Index().Where(entry => batch.IsActive(entry.Item)))
        {
            if (envelope.TryParseResponse(index, task.Request.Response, out var problem))
            {
                completions.Add((task, task.Request.Response));
                continue;
            }
            Game.Log.Warning($"The response to {task.Request.Path} can't be read: {problem!.Message}");
            if (IsAwaited)
            {
                Complete(completions);
                return Fail(ErrorType.ConnectionError);
            }
            completions.Add((task, null));
        }

        _batch = null;
        if (unanswered.Length > 0)
        {
            _requestTasks.InsertRange(0, unanswered);
            _nextActions.InsertRange(0, batch.NextActions);
            _requestingLevel = Max(_requestingLevel, _currentRequetingLevel);
        }
        Complete(completions);
        if (unanswered.Length == 0)
        {
            foreach (var action in batch.NextActions)
                Guard(action);
        }
        Guard(OnCompleted);
        DropCancelled();
        return true;
    }

    private void Complete(List<(RequestTask Task, Response? Response)> completions)
    {
        foreach (var (task, response) in completions)
        {
            task.IsCompleted = true;
            Guard(() => task.OnCompleted?.Invoke(response));
        }
    }

    /// <summary>Raises the error, or fails silently if it is null. The batch is kept for a retry.</summary>
    private bool Fail(ErrorType? errorType)
    {
        DropCancelled();
        if (errorType is { } type)
            Raise(type);
        else
            _overlayHolds.ReleaseAll();
        return false;
    }

    /// <summary>Drops requests marked <see cref="Nets.Request.IsCancelIfError"/>. Runs after every exchange, successful or not.</summary>
    private void DropCancelled()
    {
        _requestTasks.RemoveAll(task => task.Request.IsCancelIfError);
        _batch?.DropCancelled();
        if (_batch is null || _batch.Tasks.Any(_batch.IsActive))
            return;
        _nextActions.InsertRange(0, _batch.NextActions);
        _overlayHolds.MoveToQueue();
        _batch = null;
    }

    /// <summary>Closes the loading overlay first, so that it does not cover the error popup.</summary>
    private void Raise(ErrorType errorType)
    {
        _overlayHolds.ReleaseAll();
        // A banned player is told by the screens instead.
        UnansweredError = errorType == ErrorType.Banned ? null : errorType;
        Guard(() => OnRaiseError(errorType));
    }
}
