/*
 * Writes object graphs to bytes, reads them back and compares the results. Most tests go through
 * Copy and the shared Graph serializer, whose known types start from Record, while tests about
 * renamed or unknown types build serializers of their own from other root types. The nested
 * classes are the test data: Box gathers the supported kinds of member, Unsavable the rejected
 * ones, and Before and After are two versions of one saved model.
 */
namespace Orvane.Tests;

public sealed class GraphTests
{
    /// <summary>
    /// Record is the only type named here. Box derives from it, and Cat, Kind and Mark occur in
    /// Box's members, so the tests also rely on types being found from there.
    /// </summary>
    private static readonly SavedTypes Types = new(new TypeRegistry(typeof(GraphTests).Assembly), typeof(Record));
    private static readonly GraphSerializer Graph = new(Types);

    [Fact]
    public void Shared_and_cyclic_references_are_preserved()
    {
        var cat = new Cat("タマ") { Level = 7, Friend = new Cat("ミケ"), Seen = new DateTime(2026, 4, 1, 9, 0, 0, DateTimeKind.Local) };
        // Closes a cycle of two cats, so a writer that followed references without remembering the
        // objects it had met would not end.
        cat.Friend.Friend = cat;
        var copy = Copy(new Box { Cats = [cat, cat.Friend], Deck = [cat, null], ByName = { ["タマ"] = cat }, Anything = cat });

        var tama = copy.Cats[0];
        // Equality of DateTime compares only the ticks, so the kind is compared separately.
        Assert.Equal(("タマ", 7, cat.Seen, DateTimeKind.Local), (tama.Name, tama.Level, tama.Seen, tama.Seen.Kind));
        Assert.Same(tama, tama.Friend!.Friend);
        Assert.Same(tama, copy.Deck[0]);
        Assert.Same(tama, copy.ByName["タマ"]);
        Assert.Same(tama, copy.Anything);
        Assert.Null(copy.Deck[1]);
    }

    [Fact]
    public void Every_supported_value_type_round_trips()
    {
        // The values sit at edges: 300 needs more than one byte, Mark.Second is 200 and needs an
        // unsigned one, and Things mixes boxed types that its declared element type does not
        // reveal.
        var box = new Box
        {
            Numbers = [int.MinValue, -1, 0, 300, long.MaxValue],
            Reals = [0.1f, float.NaN, float.MaxValue],
            Marks = new HashSet<Mark> { Mark.Second },
            Waiting = new Queue<string>(["a", "b"]),
            Undone = new Stack<int>([1, 2, 3]),
            Place = new Place(3, "sky"),
            Perhaps = 5,
            Things = [1, 2L, 0.5, Mark.Second, "text", new Place(1, "sea"), new List<int> { 4 }, null, true],
            Kind = new Fluffy { Softness = 0.75 },
            Length = TimeSpan.FromSeconds(90),
        };
        var copy = Copy(box);
        Assert.Equal(box.Numbers, copy.Numbers);
        // Assert.Equal accepts NaN as equal to NaN, which the == operator would not.
        Assert.Equal(box.Reals, copy.Reals);
        Assert.Equal(box.Marks, copy.Marks);
        Assert.Equal(box.Waiting, copy.Waiting);
        // A stack enumerates from its top, here 3, 2, 1. A copy made by pushing the items in that
        // order would enumerate 1, 2, 3 and fail.
        Assert.Equal(box.Undone, copy.Undone);
        Assert.Equal((box.Place, box.Perhaps, box.Length), (copy.Place, copy.Perhaps, copy.Length));
        Assert.Equal(box.Things, copy.Things);
        // The property's type is abstract, so the data must carry the concrete type.
        Assert.Equal(0.75, Assert.IsType<Fluffy>(copy.Kind).Softness);
    }

    [Fact]
    public void Private_and_inherited_fields_are_saved_and_NotSaved_fields_are_reinitialised()
    {
        var box = new Box();
        // Puts 3 in both _count fields, adds an entry to Cache and leaves a delegate in Changed,
        // which must not prevent the box from being written.
        box.Count(3);
        var copy = Copy(box);
        Assert.Equal((3, 3), (copy.Counted, copy.InheritedCount));
        // Assert.Empty also fails on null, so the copy needs a new dictionary and not just a
        // missing one.
        Assert.Empty(copy.Cache);
    }

    [Fact]
    public void A_long_reference_chain_does_not_overflow_the_stack()
    {
        var first = new Cat("0");
        // On the right, cat.Friend still means the old cat; only then does cat move on to the new
        // one. The chain ends up with 100,000 cats, and one nested call for each would exhaust the
        // stack.
        for (var (cat, i) = (first, 1); i < 100_000; i++)
            cat = cat.Friend = new Cat("x");
        Assert.Equal("x", Copy(first).Friend!.Name);
    }

    [Fact]
    public void Old_data_loads_after_fields_are_added_or_removed_and_classes_and_fields_are_renamed()
    {
        var before = new GraphSerializer(new SavedTypes(new TypeRegistry(typeof(GraphTests).Assembly), typeof(Before.Player)));
        var after = new GraphSerializer(new SavedTypes(new TypeRegistry(typeof(GraphTests).Assembly), typeof(After.Hero)));
        // Stored twice, so the data refers to the same object from two places, and Hero has a
        // field for neither. The reader must get past both and still find the purse after them.
        var lost = new Before.Lost();
        var hero = (After.Hero)after.Read(before.Write(new Before.Player
        {
            Name = "ねこ",
            Gone = lost,
            GoneMap = { [1] = lost },
            Purse = new Before.Purse { Coins = 5 },
        }))!;
        // Nickname is found under its saved name "Name", the int 5 in Coins widens to a long, and
        // Title, absent from the data, keeps its initial value.
        Assert.Equal(("ねこ", 5L, "new"), (hero.Nickname, hero.Purse!.Balance, hero.Title));
    }

    [Fact]
    public void An_unregistered_type_is_neither_read_nor_written()
    {
        var others = new GraphSerializer(new SavedTypes(new TypeRegistry(typeof(GraphTests).Assembly), typeof(Before.Player)));
        Assert.Null(Graph.Read(others.Write(new Before.Player())));
        // Anything is declared as object, so the compiler accepts the player and only the writer
        // can refuse it.
        Assert.Throws<InvalidOperationException>(() => Graph.Write(new Box { Anything = new Before.Player() }));
    }

    [Fact]
    public void Reading_damaged_data_never_throws()
    {
        var good = Graph.Write(new Box { Cats = [new Cat("タマ")], Things = ["text", 2.5], Marks = [Mark.First] });
        // Each proper prefix, the empty one included, must give null and not a partly filled box.
        for (var length = 0; length < good.Length; length++)
            Assert.Null(Graph.Read(good.AsSpan(0, length)));

        // The fixed seed repeats the same damage in each run, so a failure can be reproduced.
        var random = new Random(7);
        for (var round = 0; round < 5000; round++)
        {
            var bad = (byte[])good.Clone();
            for (var i = 0; i < 3; i++)
                bad[random.Next(bad.Length)] = (byte)random.Next(256);
            // The result is ignored because altered bytes may still form a valid graph; only an
            // exception fails the test.
            Graph.Read(bad);
        }
        // Extra bytes after a complete graph are tolerated, unlike missing ones.
        Assert.IsType<Box>(Graph.Read([.. good, 0, 0, 0, 0, 0]));
    }

    [Fact]
    public void Fields_that_cannot_be_saved_are_reported()
    {
        Assert.Empty(Types.Faults);
        var faults = new SavedTypes(new TypeRegistry(typeof(GraphTests).Assembly), typeof(Unsavable)).Faults;
        // A fault's text begins with the class and member, followed by a space. The order of the
        // faults must match the order of declaration.
        Assert.Equal(["Unsavable.Owner", "Unsavable.Source", "Unsavable.Names"], faults.Select(fault => fault.Split(' ')[0]));
    }

    /// <summary>
    /// Assert.IsType demands exactly T and rejects null, so T must be the object's own class and
    /// not a base class.
    /// </summary>
    private static T Copy<T>(T thing)
        where T : class => Assert.IsType<T>(Graph.Read(Graph.Write(thing)));

    public abstract class Record
    {
        private int _count;

        public int InheritedCount => _count;

        public virtual void Count(int count) => _count = count;
    }

    public sealed class Box : Record
    {
        /// <summary>
        /// Has the same name as the private field in Record, so the two can be told apart only by
        /// their declaring class.
        /// </summary>
        private int _count;

        public List<Cat> Cats { get; set; } = [];
        public Cat?[] Deck { get; set; } = [];
        public Dictionary<string, Cat> ByName { get; } = [];
        public object? Anything { get; set; }
        public long[] Numbers { get; set; } = [];
        public IReadOnlyList<float> Reals { get; set; } = [];
        public HashSet<Mark>? Marks { get; set; }
        public Queue<string>? Waiting { get; set; }
        public Stack<int>? Undone { get; set; }
        public Place Place { get; set; }
        public int? Perhaps { get; set; }
        public List<object?> Things { get; set; } = [];
        public Kind? Kind { get; set; }
        public TimeSpan Length { get; set; }

        [field: NotSaved]
        public Dictionary<int, int> Cache { get; } = [];

        public event Action? Changed;

        public int Counted => _count;

        public override void Count(int count)
        {
            base.Count(count);
            _count = count;
            Cache[count] = count;
            Changed += () => { };
            Changed();
        }
    }

    /// <summary>
    /// Has no parameterless constructor and no setter for Name, so a reader cannot rebuild a cat
    /// through ordinary property assignments.
    /// </summary>
    public sealed class Cat(string name)
    {
        public string Name { get; } = name;
        public int Level { get; set; }
        public Cat? Friend { get; set; }
        public DateTime Seen { get; set; }
    }

    public abstract class Kind;

    public sealed class Fluffy : Kind
    {
        public double Softness { get; set; }
    }

    public readonly record struct Place(int Number, string Name);

    public enum Mark : byte
    {
        First = 1,
        Second = 200,
    }

    public sealed class Unsavable
    {
        public GameObject? Owner { get; set; }
        public Stream? Source { get; set; }
        public NameList? Names { get; set; }
    }

    /// <summary>
    /// Derives from a list that could be saved by itself; the subclass is what gets it reported.
    /// </summary>
    public sealed class NameList : List<string>;

    /// <summary>
    /// The older model. Its classes are matched with those in After by their SavedAs names,
    /// "player" and "purse", so the names must stay the same in both.
    /// </summary>
    private static class Before
    {
        [SavedAs("player")]
        public sealed class Player
        {
            public string Name { get; set; } = "";
            public Lost? Gone { get; set; }
            public Dictionary<int, Lost> GoneMap { get; } = [];
            public Purse? Purse { get; set; }
        }

        public sealed class Lost;

        [SavedAs("purse")]
        public sealed class Purse
        {
            public int Coins { get; set; }
        }
    }

    private static class After
    {
        [SavedAs("player")]
        public sealed class Hero
        {
            public string Title { get; set; } = "new";

            /// <summary>
            /// The attribute targets the backing field, as fields are what is saved.
            /// </summary>
            [field: SavedAs("Name")]
            public string Nickname { get; set; } = "";

            public Wallet? Purse { get; set; }
        }

        [SavedAs("purse")]
        public sealed class Wallet
        {
            [SavedAs("Coins")]
            private long _coins;

            public long Balance
            {
                get => _coins;
                set => _coins = value;
            }
        }
    }
}
