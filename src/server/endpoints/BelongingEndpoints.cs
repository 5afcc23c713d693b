/*
 * Returns the player's stored collections, each wrapped in an object with one named property, and
 * adds slates and chapters that the client asks for. The find methods only read. AddSlates and
 * AddChapters check the ids before they change the player, and chapters must also be unlocked
 * according to QuestTree. The debug_add paths are available only in developer mode.
 */
namespace Orvane.Server;

/// <summary>The collections that a client fetches when it starts.</summary>
internal sealed class BelongingEndpoints : Endpoints
{
    [Path("/evolutive_items/find")]
    public object FindEvolutiveItems() => new { items = Player.EvolutiveItems };

    [Path("/customize_items/find")]
    public object FindCustomizeItems() => new { items = Player.CustomizeItems };

    [Path("/items/find")]
    public object FindItems() => new { items = Player.Items };

    [Path("/slates/find")]
    public object FindSlates() => new { slates = Player.Slates };

    [Path("/slates/add")]
    public void AddSlates(int[] slates)
    {
        foreach (var id in slates)
        {
            Records.Require("SlateForm", id);
            Player.AddSlate(id);
        }
    }

    [Path("/treasure_powers/find")]
    public object FindTreasurePowers() => new { treasurePowers = Player.TreasurePowers };

    [Path("/chapters/find")]
    public object FindChapters() => new { chapters = Player.Chapters };

    [Path("/chapters/add")]
    public void AddChapters(int[] chapters)
    {
        // One chapter that is neither a starting chapter nor unlocked by the player's clears
        // refuses the whole list, before any is added. An empty list passes and adds nothing.
        Refusal.Unless(!chapters.Except(Quests.UnlockedChapters()).Any());
        // Calls the debug endpoint's method directly, so a change to AddChapter also affects
        // ordinary players.
        Array.ForEach(chapters, AddChapter);
    }

    [Path("/items/debug_add", IsForDevelopers = true)]
    public void AddItem(ItemType itemType, int itemId, int cnt) => Player.AddItem(itemType, itemId, cnt);

    [Path("/evolutive_items/debug_add", IsForDevelopers = true)]
    public void AddEvolutiveItem(int itemId, int cnt) => Player.Add(Player.EvolutiveItems, itemId, cnt);

    [Path("/customize_items/debug_add", IsForDevelopers = true)]
    public void AddCustomizeItem(int itemId, int cnt) => Player.Add(Player.CustomizeItems, itemId, cnt);

    [Path("/chapters/debug_add", IsForDevelopers = true)]
    public void AddChapter(int chapterId)
    {
        Records.Require(nameof(ChapterForm), chapterId);
        Player.AddChapter(chapterId);
    }
}
