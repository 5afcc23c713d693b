using System.Globalization;
using Orvane.Nets;

namespace Orvane;

/// <summary>What the server's reply to a batch leads to.</summary>
public abstract partial class Net
{
    /// <summary>False when the batch still has to be answered and the queue must wait for whoever sends next.</summary>
    private bool Finish(Batch batch, WebReply reply)
    {
        var status = Error.HttpStatus = new HttpStatus(reply);
        if (status.HasError)
            Game.Log.Warning($"{batch.Leading.Path} failed: {status}");

        if (status.HasSignatureError)
            return Fail(ErrorType.SignatureError);
        if (!status.IsConnected)
            return Fail(IsAwaited ? ErrorType.ConnectionError : null);

        Envelope envelope;
        try
        {
            envelope = Envelope.Read(reply.Body);
            if (envelope.Answers.Count == 0 && !status.HasError)
                throw new FormatException("Nothing was answered.");
        }
        catch (Exception error)
        {
            Game.Log.Warning($"The reply to {batch.Leading.Path} can't be read: {error.Message}");
            Raise(ErrorType.ConnectionError);
            return false;
        }

        Learn(envelope, status);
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

    /// <summary>Takes what the server says beside its answers; it may come with an error too.</summary>
    private void Learn(Envelope envelope, HttpStatus status)
    {
        Error.SetMessage(envelope.Message);
        var runtime = status.ResponseHeaders.GetValueOrDefault("X-Runtime");
        var duration = double.TryParse(runtime, CultureInfo.InvariantCulture, out var seconds) ? seconds : 0;
        if (envelope.ServerTime is { } time && duration < MaxValidDurationForServerTime)
            ServerTime.Instance.Set(time, duration);
        if (envelope.AssetVersion is { } version && version != AssetData.Instance.AssetVersion)
        {
            AssetData.Instance.AssetVersion = version;
            AssetData.Instance.Save();
        }
    }

    /// <summary>
    /// Hands out the answers: first to all requests, then to those who wait for them, in the order of the queue. What the server left
    /// unanswered goes with the next batch.
    /// </summary>
    private bool Notify(Batch batch, Envelope envelope)
    {
        CloseLoadings(batch);
        _batch = null;
        var answered = batch.Tasks.Take(envelope.Answers.Count).ToArray();
        var unreadable = new HashSet<RequestTask>();
        for (var i = 0; i < answered.Length; i++)
        {
            if (envelope.TryAnswer(i, answered[i].Request.Response, out var problem))
                continue;
            unreadable.Add(answered[i]);
            Game.Log.Warning($"The answer to {answered[i].Request.Path} can't be read: {problem!.Message}");
        }

        var isWhole = answered.Length == batch.Tasks.Length && (unreadable.Count == 0 || !IsAwaited);
        if (!isWhole)
        {
            _requestTasks.InsertRange(0, batch.Tasks.Skip(answered.Length));
            _nextActions.InsertRange(0, batch.NextActions);
            _requestingLevel = Larger(_requestingLevel, _currentRequetingLevel);
        }
        if (envelope.MustSynchronize)
            Guard(OnSynchronize);

        foreach (var task in answered.Where(batch.IsWanted))
            Guard(() => task.OnCompleted?.Invoke(unreadable.Contains(task) ? null : task.Request.Response));
        if (unreadable.Count > 0 && !isWhole)
            return Fail(ErrorType.ConnectionError);
        if (isWhole)
        {
            foreach (var action in batch.NextActions)
                Guard(action);
        }
        Guard(OnCompleted);
        DropCancelled();
        return true;
    }

    /// <summary>Tells the player, unless there is nothing to tell. What was sent waits to be sent again.</summary>
    private bool Fail(ErrorType? errorType)
    {
        DropCancelled();
        if (errorType is { } type)
            Raise(type);
        else
            CloseAllLoadings();
        return false;
    }

    /// <summary>Requests that aren't worth a second try go after every exchange, however it ended.</summary>
    private void DropCancelled()
    {
        _requestTasks.RemoveAll(task => task.Request.IsCancelIfError);
        _batch?.DropCancelled();
        if (_batch is null || _batch.Tasks.Any(_batch.IsWanted))
            return;
        _nextActions.InsertRange(0, _batch.NextActions);
        _loadings += _batch.Loadings;
        _batch = null;
    }

    /// <summary>The player must be able to press the buttons of what comes now.</summary>
    private void Raise(ErrorType errorType)
    {
        CloseAllLoadings();
        Guard(() => OnRaiseError(errorType));
    }

    /// <summary>The overlay is closed as often as it was opened for the batch, and once in any case, unless others still wait under it.</summary>
    private void CloseLoadings(Batch batch)
    {
        var count = batch.Loadings == 0 && _loadings == 0 ? 1 : batch.Loadings;
        batch.Loadings = 0;
        for (var i = 0; i < count; i++)
            OnCloseLoadingDialog();
    }

    private void CloseAllLoadings()
    {
        var count = Math.Max(1, _loadings + (_batch?.Loadings ?? 0));
        _loadings = 0;
        if (_batch is not null)
            _batch.Loadings = 0;
        for (var i = 0; i < count; i++)
            OnCloseLoadingDialog();
    }
}
