using Orvane.Assets;

namespace Orvane;

/// <summary>Other players by their ids, in the order in which they came.</summary>
public abstract class FriendsBase
{
    private readonly List<Friend> _values = [];

    [NotSaved]
    private Friend[]? _array;

    public int Count => _values.Count;

    public Friend this[int index] => _values[index];

    /// <summary>The same array until the next change.</summary>
    public Friend[] GetFriends => _array ??= [.. _values];

    public Friend? Find(string id) => _values.Find(friend => friend.id == id);

    public bool Contains(string id) => Find(id) is not null;

    public void Add(Friend friend)
    {
        _values.Add(friend);
        Initialize();
    }

    public void Remove(Friend friend) => Remove(friend.id);

    public void Remove(string id)
    {
        if (_values.RemoveAll(friend => friend.id == id) > 0)
            Initialize();
    }

    public void Clear()
    {
        _values.Clear();
        Initialize();
    }

    /// <summary>Takes over the server's list. Who stands there twice counts once.</summary>
    public void Set(IEnumerable<Friend> friends)
    {
        Clear();
        foreach (var friend in friends.DistinctBy(friend => friend.id))
            Add(friend);
    }

    /// <summary>Those whom the player follows come first.</summary>
    public static Friend[] FollowingFirstSort(IEnumerable<Friend> friends) => [.. friends.OrderBy(friend => friend.followable)];

    /// <summary>Those who never helped.</summary>
    public Friend[] GetFriendsWithoutHelped() => [.. _values.Where(friend => UnixTime.IsDefault(friend.helpedAt))];

    /// <summary>Asks for what it takes to show their units.</summary>
    public void AddAssetToRequest(Asset.DependencyMode dependencyMode)
    {
        foreach (var party in _values.Select(friend => friend.Party).OfType<Party>())
        {
            if (dependencyMode != Asset.DependencyMode.None)
                Form.AddToRequest<PartyForm>(party.Id, dependencyMode, [typeof(PartySpecForm)]);
            Form.AddToRequest<PartyLevelBonusForm>(party.SpecForm.id, dependencyMode);
        }
    }

    public void Initialize() => _array = null;
}

/// <summary>Whom the player follows.</summary>
public sealed class Followings : FriendsBase;

/// <summary>Who follows the player.</summary>
public sealed class Followers : FriendsBase;

/// <summary>Whose units may help.</summary>
public sealed class HelperFriends : FriendsBase;
