using Orvane.Rooms;

namespace Orvane.Netplays;

/// <summary>
/// Makes an object one that all players of a room see. It stands on the top of a template, which
/// <see cref="NetplayObjects.Instantiate"/> makes in every player's game.
/// </summary>
public class NetplayView : Component
{
    /// <summary>The same for all players; 0 outside a room. No id comes twice in a room.</summary>
    public int ViewId { get; private set; }

    /// <summary>What the maker gave along, there before "created".</summary>
    public IReadOnlyList<object?> InstantiationData => Data;

    public int OwnerId { get; private set; }

    /// <summary>Whether the player who made the object is still in the room.</summary>
    public bool IsOwnerActive => Netplay.Client.FindPlayer(OwnerId) is not null;

    /// <summary>Whether this player decides for the object. The objects of a player who left are the master's.</summary>
    public bool IsMine => OwnerId == Netplay.Client.Me.Id || Netplay.Client.IsMaster && !IsOwnerActive;

    internal string Template { get; private set; } = "";
    internal object?[] Data { get; private set; } = [];
    internal List<INetplayStream> Observed { get; } = [];

    /// <summary>
    /// Calls a method with <see cref="RemoteCallAttribute"/> of the object's components in the games of these players. Calls of one player
    /// arrive in their order; a call to all runs here before this returns.
    /// </summary>
    public void Call(string method, Audience audience, params object?[] arguments) =>
        Netplay.Client.Send(MakeCall(method, arguments), audience);

    public void Call(string method, RoomPlayer player, params object?[] arguments) =>
        Netplay.Client.Send(MakeCall(method, arguments), player);

    public void Observe(INetplayStream stream) => Observed.Add(stream);

    protected override void OnDestroyed() => Netplay.Objects.Forget(this);

    /// <summary>A value that can't travel shows in a battle that is fought alone, too.</summary>
    private ObjectCalled MakeCall(string method, object?[] arguments) => Netplay.Client.Wire.Knows(arguments)
        ? new ObjectCalled(ViewId, method, arguments)
        : throw new ArgumentException($"The arguments of {method} can't travel.", nameof(arguments));

    internal void Join(ObjectMade made)
    {
        ViewId = made.View;
        OwnerId = made.Owner;
        Template = made.Template;
        Data = made.Data;
    }
}

/// <summary>A component of a shared object.</summary>
public abstract class NetplayBehaviour : Component
{
    private NetplayView? _view;

    public NetplayView NetplayView => _view ??= Object.Get<NetplayView>()
        ?? throw new InvalidOperationException($"{this} stands on an object that players don't share.");
}
