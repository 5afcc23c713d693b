using System.Numerics;
using Orvane.Rooms;

namespace Orvane.Netplays;

/// <summary>Creates, finds and destroys the objects shared by all players in a room, and routes their calls and streams.</summary>
public sealed class NetplayObjects
{
    private const int ViewIdsPerPlayer = 1_000_000;

    /// <summary>The most living objects that a peer may control here. In an honest battle a player has fewer than 50.</summary>
    private const int MaxObjectsPerPeer = 200;

    /// <summary>Peers may only instantiate templates from this folder.</summary>
    private const string Folder = "NetplayViews/";

    private readonly Game _game;
    private readonly RoomClient _client;
    private readonly Dictionary<int, NetplayView> _views = [];
    private double _nextStream;
    private int _createdCount;

    internal NetplayObjects(Game game, RoomClient client)
    {
        _game = game;
        _client = client;
        client.Received += OnReceived;
        // Not on leaving: a battle that loses its connection still shows its units behind the error dialog.
        client.RoomJoined += () => DestroyAll(_ => true);
        client.PlayerEntered += SendObjectsTo;
        client.PlayerLeft += leaver => DestroyAll(view => client.Room!.RemovesObjectsOfLeavers && view.OwnerId == leaver.Id);
        game.During(Phase.Late, SendStreams);
    }

    /// <summary>
    /// Decides whether a peer may create an object from a template. Set by the screen that shows such objects; until then, only
    /// messengers are accepted.
    /// </summary>
    public Func<string, RoomPlayer, bool>? AcceptsFromPeer { get; set; }

    public NetplayView? Find(int viewId) => _views.GetValueOrDefault(viewId);

    /// <summary>
    /// Instantiates a template on every client and returns the local copy, or null outside a room or for an unknown template.
    /// </summary>
    /// <param name="data">Initial data for the object, of types that <see cref="Wire"/> supports.</param>
    public GameObject? Instantiate(string template, Vector3 position, Quaternion rotation, params object?[] data)
    {
        if (!_client.IsInRoom)
            return null;
        if (!_client.Wire.Supports(data))
            throw new ArgumentException($"The data for {template} cannot be serialized.", nameof(data));
        var created =
            new ObjectCreated(_client.Me.Id * ViewIdsPerPlayer + ++_createdCount, _client.Me.Id, template, position, rotation, data);
        _client.Send(created, Audience.Others);
        return Create(created)?.Object;
    }

    /// <summary>Destroys a shared object on every client.</summary>
    public void Destroy(NetplayView view) => _client.Send(new ObjectDestroyed(view.ViewId), Audience.All);

    internal void Unregister(NetplayView view)
    {
        if (Find(view.ViewId) == view)
            _views.Remove(view.ViewId);
    }

    private NetplayView? Create(ObjectCreated created)
    {
        if (_game.Library.Find<Template>(created.Template) is not { } template)
        {
            _game.Log.Error($"There is no template \"{created.Template}\" for a shared object.");
            return null;
        }
        NetplayView? view = null;
        template.Instantiate(before: copy =>
        {
            copy.LocalPosition = created.Position;
            copy.LocalRotation = created.Rotation;
            view = copy.Get<NetplayView>();
            view?.Initialize(created);
            if (view is not null)
                _views[created.View] = view;
        });
        if (view is null)
            _game.Log.Error($"The template \"{created.Template}\" has no NetplayView on its root.");
        return view;
    }

    private void OnReceived(ObjectMessage message, RoomPlayer sender)
    {
        // Other messages are dropped silently: it is normal for a call to arrive after its object was destroyed.
        switch (message)
        {
            case ObjectCreated created when IsAllowed(created, sender):
                Create(created);
                break;
            case ObjectDestroyed destroyed when Find(destroyed.View) is { } view
                && (sender == _client.Me || view.IsControlledBy(sender) && !view.IsPermanent):
                view.Object.Destroy();
                break;
            case ObjectCalled called when Find(called.View) is { } view:
                Call(view, called, sender);
                break;
            case ObjectStreamed streamed when Find(streamed.View) is { } view && view.IsControlledBy(sender):
                if (streamed.Observed >= 0 && streamed.Observed < view.Observed.Count)
                    view.Observed[streamed.Observed].Read(streamed.Values, streamed.Time);
                break;
        }
    }

    /// <summary>
    /// A player may create only its own objects, and not too many. The master may also send newcomers the objects of players who have left.
    /// </summary>
    private bool IsAllowed(ObjectCreated created, RoomPlayer sender) =>
        (created.Owner == sender.Id || sender == _client.Room!.Master && _client.FindPlayer(created.Owner) is null)
        && created.View / ViewIdsPerPlayer == created.Owner && !_views.ContainsKey(created.View)
        && (created.Template == nameof(NetplayRPCMessanger)
            || created.Template.StartsWith(Folder, StringComparison.Ordinal) && _game.Library.Has(typeof(Template), created.Template)
            && AcceptsFromPeer?.Invoke(created.Template, sender) == true)
        && _views.Values.Count(view => view.IsControlledBy(sender)) < MaxObjectsPerPeer;

    private void Call(NetplayView view, ObjectCalled called, RoomPlayer caller)
    {
        foreach (var component in view.Object.Components)
        {
            if (RemoteMethod.Find(component.GetType(), called.Method) is not { } method)
                continue;
            if (!method.IsOpen && !view.IsCommandedBy(caller))
                return;
            if (!method.Accepts(called.Arguments))
                break;
            try
            {
                method.Call(component, called.Arguments, caller);
            }
            catch (Exception error)
            {
                _game.Log.Error($"{component} failed in the remote call {called.Method}.", error);
            }
            return;
        }
        // Never log a method name sent by a peer.
        if (caller == _client.Me)
            _game.Log.Error($"{view} has no remote method {called.Method} for these arguments.");
        else
            _game.Log.Warning($"{view} received an unknown remote call.");
    }

    /// <summary>
    /// Sends a newcomer the objects this client controls. On the master these include the objects of players who have left.
    /// </summary>
    private void SendObjectsTo(RoomPlayer newcomer)
    {
        foreach (var view in _views.Values)
        {
            if (view.IsMine)
            {
                var place = view.Object;
                _client.Send(
                    new ObjectCreated(view.ViewId, view.OwnerId, view.Template, place.Position, place.Rotation, view.Data), newcomer);
            }
        }
    }

    private void DestroyAll(Func<NetplayView, bool> predicate)
    {
        foreach (var view in _views.Values.Where(predicate).ToArray())
            view.Object.Destroy();
    }

    private void SendStreams()
    {
        if (!_client.IsConnected || !_client.IsInRoom || _game.Time.Real < _nextStream)
            return;
        _nextStream = _game.Time.Real + 1.0 / _client.SendRate;
        foreach (var view in _views.Values)
        {
            for (var i = 0; i < view.Observed.Count && view.IsMine; i++)
            {
                if (view.Observed[i].Write() is { } values)
                    _client.Send(new ObjectStreamed(view.ViewId, i, _client.Time, values), Audience.Others);
            }
        }
    }
}
