using Orvane.Rooms;

namespace Orvane.Netplays;

/// <summary>
/// Marks an object as shared by all players in a room. It belongs on the root of a template that is instantiated with <see
/// cref="NetplayObjects.Instantiate"/>.
/// </summary>
public class NetplayView : Component
{
    /// <summary>The same on every client and never reused within a room; 0 outside a room.</summary>
    public int ViewId { get; private set; }

    /// <summary>The data passed to <see cref="NetplayObjects.Instantiate"/>. Already available in <c>OnCreated</c>.</summary>
    public IReadOnlyList<object?> InstantiationData => Data;

    public int OwnerId { get; private set; }

    /// <summary>Whether the player who created the object is still in the room.</summary>
    public bool IsOwnerActive => Netplay.Client.FindPlayer(OwnerId) is not null;

    /// <summary>Whether this client controls the object. The master controls the objects of players who have left.</summary>
    public bool IsMine => IsControlledBy(Netplay.Client.Me);

    /// <summary>Whether the object stays even if a peer destroys it.</summary>
    public bool IsPermanent { get; set; }

    internal string Template { get; private set; } = "";
    internal object?[] Data { get; private set; } = [];
    internal List<INetplayStream> Observed { get; } = [];

    /// <summary>
    /// Calls a <see cref="RemoteCallAttribute"/> method of one of the object's components on the given clients. Calls from one
    /// player arrive in order. A call to all runs locally before this returns.
    /// </summary>
    public void Call(string method, Audience audience, params object?[] arguments) =>
        Netplay.Client.Send(CreateCall(method, arguments), audience);

    public void Call(string method, RoomPlayer player, params object?[] arguments) =>
        Netplay.Client.Send(CreateCall(method, arguments), player);

    public bool IsControlledBy(RoomPlayer player) => OwnerId == player.Id || player == Netplay.Client.Room?.Master && !IsOwnerActive;

    /// <summary>Whether a message from the player about this object counts: the master's does for the objects of all players.</summary>
    public bool IsCommandedBy(RoomPlayer player) =>
        player == Netplay.Client.Me || player == Netplay.Client.Room?.Master || IsControlledBy(player);

    public void Observe(INetplayStream stream) => Observed.Add(stream);

    protected override void OnDestroyed() => Netplay.Objects.Unregister(this);

    /// <summary>Checks the arguments even offline, so that an unsupported type also fails in a solo battle.</summary>
    private ObjectCalled CreateCall(string method, object?[] arguments) => Netplay.Client.Wire.Supports(arguments)
        ? new ObjectCalled(ViewId, method, arguments)
        : throw new ArgumentException($"The arguments of {method} cannot be serialized.", nameof(arguments));

    internal void Initialize(ObjectCreated created)
    {
        ViewId = created.View;
        OwnerId = created.Owner;
        Template = created.Template;
        Data = created.Data;
    }
}

/// <summary>A component of a shared object.</summary>
public abstract class NetplayBehaviour : Component
{
    private NetplayView? _view;

    public NetplayView NetplayView => _view ??= Object.Get<NetplayView>()
        ?? throw new InvalidOperationException($"{this} is on an object without a NetplayView.");
}
