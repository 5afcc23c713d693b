namespace Orvane.Server;

/// <summary>Everything that the server keeps of one player. Changes go through here, so that nothing falls below zero or grows too large.</summary>
public sealed class Player
{
    private const int MostItems = 999;

    public Profile User { get; set; } = new();
    public List<Unit> Parties { get; set; } = [];
    public List<Deck> Decks { get; set; } = [];
    public List<Ship> Ships { get; set; } = [];
    public List<Item> Items { get; set; } = [];
    public List<Material> EvolutiveItems { get; set; } = [];
    public List<Material> CustomizeItems { get; set; } = [];
    public List<Chapter> Chapters { get; set; } = [];
    public List<Slate> Slates { get; set; } = [];
    public List<TreasurePower> TreasurePowers { get; set; } = [];

    /// <summary>The client's picture of the player is out of date; it is told so until it has asked for everything again.</summary>
    public bool IsOutOfStep { get; set; }

    public long LastLoginAt { get; set; }

    /// <summary>When which player last helped in a battle.</summary>
    public Dictionary<string, long> HelpedAt { get; set; } = [];

    public Unit OwnedUnit(int id) =>
        Parties.Find(unit => unit.PartyId == id && unit.HasParty) ?? throw new Refusal(Refusal.NotOwned);

    public Ship OwnedShip(int id) => Ships.Find(ship => ship.ShipId == id) ?? throw new Refusal(Refusal.NotOwned);

    /// <summary>The player gets the cat; one that is there already is marked anew.</summary>
    public Unit AddUnit(int id, DateTimeOffset now)
    {
        var unit = Parties.Find(unit => unit.PartyId == id);
        if (unit is { HasParty: true })
        {
            unit.PartyLog++;
        }
        else
        {
            // A cat that comes back after it was sold starts over, but the catalogue remembers it.
            var before = unit?.PartyLog ?? 0;
            Parties.RemoveAll(unit => unit.PartyId == id);
            Parties.Add(unit = new Unit { PartyId = id, PartyLog = before + 1 });
        }
        unit.Gottime = now.UtcDateTime.ToString("yyyy-MM-ddTHH:mm:ssZ", null);
        return unit;
    }

    public void AddShip(int id)
    {
        if (!Ships.Exists(ship => ship.ShipId == id))
            Ships.Add(new Ship { ShipId = id });
    }

    public void AddSlate(int id)
    {
        if (!Slates.Exists(slate => slate.SlateId == id))
            Slates.Add(new Slate { SlateId = id });
    }

    public void AddChapter(int id)
    {
        if (!Chapters.Exists(chapter => chapter.ChapterId == id))
            Chapters.Add(new Chapter { ChapterId = id });
    }

    public void AddItem(ItemType type, int id, int count)
    {
        var item = Items.Find(item => item.ItemType == type && item.ItemId == id);
        if (item is null)
            Items.Add(item = new Item { ItemType = type, ItemId = id });
        item.Cnt = Raised(item.Cnt, count, MostItems);
    }

    public void TakeItem(ItemType type, int id, int count)
    {
        var item = Items.Find(item => item.ItemType == type && item.ItemId == id);
        var left = Lowered(item?.Cnt ?? 0, count);
        if (item is not null)
            item.Cnt = left;
        Items.RemoveAll(item => item.Cnt == 0);
    }

    public static void Add(List<Material> materials, int id, int count)
    {
        var material = materials.Find(material => material.ItemId == id);
        if (material is null)
            materials.Add(material = new Material { ItemId = id });
        material.Cnt = Raised(material.Cnt, count, MostItems);
    }

    public static void Take(List<Material> materials, int id, int count)
    {
        var material = materials.Find(material => material.ItemId == id);
        var left = Lowered(material?.Cnt ?? 0, count);
        if (material is not null)
            material.Cnt = left;
        materials.RemoveAll(material => material.Cnt == 0);
    }

    public void AddNormalCoin(int count) => User.NormalCoin = Raised(User.NormalCoin, count, Profile.MostCoins);
    public void AddDuvereCoin(int count) => User.DuvereCoin = Raised(User.DuvereCoin, count, Profile.MostCoins);
    public void AddPricedCoin(int count) => User.PricedCoin = Raised(User.PricedCoin, count, Profile.MostCoins);
    public void AddMedal(int count) => User.Medal = Raised(User.Medal, count, Profile.MostCoins);

    public void PayNormalCoin(int count) => User.NormalCoin = Lowered(User.NormalCoin, count);
    public void PayDuvereCoin(int count) => User.DuvereCoin = Lowered(User.DuvereCoin, count);
    public void PayPricedCoin(int count) => User.PricedCoin = Lowered(User.PricedCoin, count);
    public void PayMedal(int count) => User.Medal = Lowered(User.Medal, count);

    private static int Raised(int held, int by, int most) =>
        by < 0 ? throw new Refusal(Refusal.NotAllowed) : (int)Math.Min((long)held + by, Math.Max(most, held));

    private static int Lowered(int held, int by) =>
        by < 0 ? throw new Refusal(Refusal.NotAllowed) : by > held ? throw new Refusal(Refusal.TooFew) : held - by;
}
