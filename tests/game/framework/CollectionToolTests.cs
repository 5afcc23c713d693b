/*
 * Pins down how the collection helpers treat null and empty input, how many random numbers they
 * draw, and when a ListDictionary drops a key. The random test needs a running TestGame because
 * the helpers draw from the game's own generator; the others call the helpers directly.
 */
using Orvane.Collections;

namespace Orvane.Tests;

public sealed class CollectionToolTests
{
    [Fact]
    public void A_null_collection_reads_as_empty_and_is_allocated_on_first_add()
    {
        Dictionary<string, int>? map = null;
        Assert.False(DictionaryUtility.TryGetValue(map, "a", out var value));
        Assert.Equal(0, value);
        DictionaryUtility.Add(ref map, "a", 1);
        // Adding an existing key overwrites its value, where Dictionary.Add would throw.
        DictionaryUtility.Add(ref map, "a", 2);
        Assert.Equal(2, map["a"]);

        var empty = DictionaryUtility.Empty<string, int>();
        // Clear sets the caller's variable to null through the ref.
        DictionaryUtility.Clear(ref empty!);
        Assert.Null(empty);
        Assert.Equal(0, ListUtility.GetCount<int>(null));
        Assert.Equal(0, ArrayUtility.Last(Array.Empty<int>()));
    }

    [Fact]
    public void Empty_collections_are_shared_instead_of_allocated()
    {
        Assert.Same(ListUtility.Empty<int>(), ListUtility.Empty<int>());
        Assert.Same(DictionaryUtility.Empty<int, string>(), DictionaryUtility.Empty<int, string>());
        Assert.Same(ListDictionary<int, List<int>>.Empty(), ListDictionary<int, List<int>>.Empty());
    }

    [Fact]
    public void Choice_and_shuffle_consume_no_random_number_for_fewer_than_two_elements()
    {
        using var test = TestGame.Empty(seed: 3);
        var expected = new Random(3);
        Assert.Equal(5, ListUtility.Choice([5]));
        Assert.Equal(0, ListUtility.Choice(new List<int>()));
        ListUtility.Shuffle(new List<int> { 1 });
        var shuffled = new List<int> { 1, 2, 3, 4 };
        ListUtility.Shuffle(shuffled);
        // Shuffling four elements takes four draws. With the same seed, the next numbers agree
        // only if the one-element and empty calls above drew nothing.
        for (var i = 0; i < 4; i++)
            expected.Next(4);
        Assert.Equal(expected.Next(100), test.Game.Random.Next(100));
        Assert.Equal([1, 2, 3, 4], shuffled.Order());
    }

    [Fact]
    public void Removing_the_last_value_removes_the_key_from_a_ListDictionary()
    {
        var map = new ListDictionary<string, int> { { "k", 1 }, { "k", 2 }, { "k", 1 }, { "k", 3 } };
        Assert.Equal(0, map.Remove("k", 9));
        // Removing a pair removes each listed value wherever it occurs: [1, 2, 1, 3] without 1 and
        // 3 leaves [2].
        Assert.True(map.Remove(new KeyValuePair<string, List<int>>("k", [1, 3])));
        Assert.Equal([2], map["k"]);
        Assert.Equal([map.First()], map.ToArray());
        // Remove returns how many values it took out, and emptying the list removes the key too.
        Assert.Equal(1, map.Remove("k", 2));
        Assert.Empty(map);
    }
}
