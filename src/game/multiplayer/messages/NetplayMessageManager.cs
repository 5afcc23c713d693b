using System.Numerics;
using Orvane.Rooms;

namespace Orvane;

/// <summary>
/// Keyed messages between the players of a room, with one handler per key. The last values of a property message are stored; a
/// queue message without a handler is queued until popped. Offline, a message to all reaches only the local player.
/// </summary>
public sealed class NetplayMessageManager
{
    private static readonly Local<NetplayMessageManager> Current = new(() => new NetplayMessageManager());

    private readonly Dictionary<MessageKey, object?[]> _receivedProperties = [];
    private readonly Dictionary<MessageKey, Queue<object?[]>> _receivedQueues = [];
    private readonly Dictionary<MessageKey, ReceivedEvent> _receivedEvents = [];

    /// <summary>When a player's next message with a limited rate is due.</summary>
    private readonly Dictionary<(MessageKey Key, int Sender), double> _dueTimes = [];
    private NetplayRPCMessanger? _controller;

    public static NetplayMessageManager Instance => Current.Value;

    public void ServeQueue(MessageKey key, params object?[] values) => ServeQueueTo(Audience.Others, key, values);

    public void ServeQueueTo(Audience audience, MessageKey key, params object?[] values) =>
        Messenger?.Call(nameof(NetplayRPCMessanger.SendQueue), audience, (int)key, values);

    public void ServeQueueTo(RoomPlayer player, MessageKey key, params object?[] values) =>
        Messenger?.Call(nameof(NetplayRPCMessanger.SendQueue), player, (int)key, values);

    public void ServeProperty(MessageKey key, params object?[] values) => ServePropertyTo(Audience.Others, key, values);

    public void ServePropertyTo(Audience audience, MessageKey key, params object?[] values) =>
        Messenger?.Call(nameof(NetplayRPCMessanger.SendProperty), audience, (int)key, values);

    public void ServePropertyTo(RoomPlayer player, MessageKey key, params object?[] values) =>
        Messenger?.Call(nameof(NetplayRPCMessanger.SendProperty), player, (int)key, values);

    /// <summary>
    /// Sets the key's only handler. It stops being called once the attached object is destroyed; with null it stays for good.
    /// </summary>
    public void SetReceivedEvent(MessageKey key, GameObject? attachedObject, Action<object?[]> handler) =>
        SetReceivedEvent(key, attachedObject, (values, _) => handler(values));

    /// <summary>Sets a handler that also receives the sender.</summary>
    public void SetReceivedEvent(MessageKey key, GameObject? attachedObject, Action<object?[], RoomPlayer> handler) =>
        _receivedEvents[key] = new ReceivedEvent(attachedObject, handler);

    /// <summary>Stops the handlers attached to the object and its descendants, as if these were already destroyed.</summary>
    public void StopReceivedEvents(GameObject root)
    {
        foreach (var received in _receivedEvents.Values)
            received.IsStopped |= received.AttachedObject.IsAlive() && received.AttachedObject.IsWithin(root);
    }

    /// <summary>The oldest waiting queue message of the key.</summary>
    public object?[]? PopQueue(MessageKey key) =>
        _receivedQueues.TryGetValue(key, out var queue) && queue.TryDequeue(out var values) ? values : null;

    public object?[]? GetProperty(MessageKey key) => _receivedProperties.GetValueOrDefault(key);

    public object?[]? PopProperty(MessageKey key) => _receivedProperties.Remove(key, out var values) ? values : null;

    /// <summary>Creates the local player's messenger if it is missing and the player is in a room.</summary>
    public void TryCreateController()
    {
        if (!_controller.IsAlive())
        {
            _controller = Netplay.Objects.Instantiate(nameof(NetplayRPCMessanger), Vector3.Zero, Quaternion.Identity)
                ?.Get<NetplayRPCMessanger>();
        }
    }

    public void DestroyController()
    {
        if (_controller.IsAlive())
            Netplay.Objects.Destroy(_controller);
        _controller = null;
    }

    internal void OnReceivedProperty(MessageKey key, object?[] values, RoomPlayer sender)
    {
        if (IsRefused(key, values, sender))
            return;
        _receivedProperties[key] = values;
        if (_receivedEvents.TryGetValue(key, out var received))
            received.Run(values, sender);
    }

    internal void OnReceivedQueue(MessageKey key, object?[] values, RoomPlayer sender)
    {
        if (IsRefused(key, values, sender))
            return;
        if (_receivedEvents.TryGetValue(key, out var received))
            received.Run(values, sender);
        else if (_receivedQueues.TryGetValue(key, out var queue))
            queue.Enqueue(values);
        else
            _receivedQueues[key] = new Queue<object?[]>([values]);
    }

    private bool IsRefused(MessageKey key, object?[] values, RoomPlayer sender)
    {
        if (MessageRule.Allows(key, values, sender))
            return IsTooSoon(key, sender);
        var message = $"A message with the key {key} has the wrong values or the wrong sender.";
        if (sender == Netplay.Client.Me)
            Game.Current.Log.Error(message);
        else
            Game.Current.Log.Warning(message);
        return true;
    }

    private bool IsTooSoon(MessageKey key, RoomPlayer sender)
    {
        var interval = MessageRule.GetInterval(key);
        if (interval == 0 || sender == Netplay.Client.Me)
            return false;
        // One message may come early, as when a player launches two skills in a row. Refused ones count too, so a flood stays refused.
        var now = Game.Current.Time.Real;
        var due = Math.Max(now, _dueTimes.GetValueOrDefault((key, sender.Id)));
        _dueTimes[(key, sender.Id)] = Math.Min(due, now + interval) + interval;
        return due - now >= interval;
    }

    private NetplayRPCMessanger? Messenger
    {
        get
        {
            TryCreateController();
            return _controller;
        }
    }

    private sealed record ReceivedEvent(GameObject? AttachedObject, Action<object?[], RoomPlayer> Event)
    {
        public bool IsStopped { get; set; }

        public void Run(object?[] values, RoomPlayer sender)
        {
            if (!IsStopped && (AttachedObject is null || AttachedObject.IsAlive()))
                Event(values, sender);
        }
    }
}
