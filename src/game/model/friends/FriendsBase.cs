using Orvane.Assets;

namespace Orvane;

/// <summary>A list of other players, in insertion order.</summary>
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

    /// <summary>Replaces the contents with the list from the server, without duplicates.</summary>
    public void Set(IEnumerable<Friend> friends)
    {
        Clear();
        foreach (var friend in friends.DistinctBy(friend => friend.id))
            Add(friend);
    }

    /// <summary>Sorts followed players first.</summary>
    public static Friend[] FollowingFirstSort(IEnumerable<Friend> friends) => [.. friends.OrderBy(friend => friend.followable)];

    /// <summary>The players who have never been used as a helper.</summary>
    public Friend[] GetFriendsWithoutHelped() => [.. _values.Where(friend => UnixTime.IsDefault(friend.helpedAt))];

    /// <summary>Requests the assets needed to show these players' units.</summary>
    public void AddAssetToRequest(Asset.DependencyMode dependencyMode)
    {
        foreach (var party in _values.Select(friend => friend.Party).OfType<Party>().Where(party => Asset.Contains<PartyForm>(party.Id)))
        {
            if (dependencyMode != Asset.DependencyMode.None)
                Form.AddToRequest<PartyForm>(party.Id, dependencyMode, [typeof(PartySpecForm)]);
            if (Form.IsValidId(party.SpecForm.LevelBonusId))
                Form.AddToRequest<PartyLevelBonusForm>(party.SpecForm.LevelBonusId, dependencyMode);
        }
    }

    public void Initialize() => _array = null;
}

/// <summary>The players that the local player follows.</summary>
public sealed class Followings : FriendsBase
{
    /// <summary>How many of the places for followed players are taken.</summary>
    public int PlaceCount => GetFriends.Count(friend => !friend.invited);
}

/// <summary>The players that follow the local player.</summary>
public sealed class Followers : FriendsBase;

/// <summary>The players whose units are offered as helpers.</summary>
public sealed class HelperFriends : FriendsBase;
