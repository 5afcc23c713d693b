/*
 * Checks the random drops that a client reports against the chapter's reward tables and grants
 * them to the batch's player. Grant handles the kinds in turn: items through Receive, treasures
 * and slate pieces into the player's progress, cats as presents. A mismatch raises a Refusal,
 * which rolls back the whole batch, so drops granted before the bad one are undone too.
 * BattleEndpoints.Finish calls Grant last, after ClearRewards has booked a host's clear.
 */
namespace Orvane.Server;

/// <summary>Grants the drops of a won battle. Each must come from a row of the chapter's tables, and a row drops at most once.</summary>
internal sealed class DropRewards(Batch batch, ChapterForm form)
{
    private const int Gold = 3;
    private const string SlateReason = "子守歌を聞きつけて、来てくれました";

    private readonly Player _player = batch.Player;
    private readonly Records _records = batch.Options.Records;
    private readonly QuestTree _tree = new(batch.Options.Records, batch.Player);

    /// <summary>Call after the clear has been booked: treasures and slate pieces need one, which a guest may lack.</summary>
    public void Grant(Drops drops)
    {
        GrantItems(ResourceType.EvolutiveItem, drops.EvolutiveItems, Rows(table => table.EvolutiveItems), (row, id) => row.Id == id);
        // These rows name a grade, not an item, so an item of the right grade uses up one row.
        GrantItems(
            ResourceType.CustomizeItem, drops.CustomizeItems, Rows(table => table.CustomizeItems),
            (row, id) => row.Grade == _records.Get<CustomizeItemForm>(id).Grade);
        GrantItems(
            ResourceType.SpecialQuestItem, drops.SpecialQuestItems, Rows(table => table.SpecialQuestItems),
            (row, id) => row.Type == _records.Get<SpecialQuestItem>(id).Type);

        if (AtMostOne(drops.Treasures) is { } treasure)
            GrantTreasure(treasure);
        if (AtMostOne(drops.SlatePieces) is { } piece)
            GrantSlatePiece(piece.PieceId);
        GrantAdventCats(drops.AdventCats ?? []);
    }

    private void GrantItems(ResourceType type, Material[]? items, List<ChapterReward.Row> rows, Func<ChapterReward.Row, int, bool> yields)
    {
        foreach (var item in items ?? [])
        {
            // Removing the used row from the copied list enforces the limit: with two rows for
            // item 7, a third reported 7 finds none and is refused. Several of one item must come
            // as separate entries, since Cnt has to be 1.
            var row = rows.Find(row => yields(row, item.ItemId));
            Refusal.Unless(item.Cnt == 1 && row is not null && rows.Remove(row));
            _player.Receive(type, item.ItemId, 1, batch.Now);
        }
    }

    private void GrantTreasure(Drops.Treasure found)
    {
        Refusal.Unless(_player.HasCleared(form.Id) && Rows(table => table.Treasures).Contains(found.TreasureId));
        Refusal.Unless(found.Rarity is >= 1 and <= Gold);
        var treasures = _player.AddTreasurePower(_records.Get<TreasureForm>(found.TreasureId).Power).Treasures;
        // Keeps the best rarity: a stored 2 stays 2 after a find of 1 and becomes 3 after a find
        // of 3. A missing entry counts as 0.
        treasures[found.TreasureId] = Math.Max(found.Rarity, treasures.GetValueOrDefault(found.TreasureId));
    }

    /// <summary>The piece that completes a slate also brings the slate's cat.</summary>
    private void GrantSlatePiece(int id)
    {
        Refusal.Unless(_player.HasCleared(form.Id) && Rows(table => table.SlatePieces).Contains(id));
        var slate = _player.AddSlate(_records.Get<SlatePieceForm>(id).Slate);
        // A repeated piece is accepted but stops here, so it can't send the completed slate's cat
        // again.
        if (slate.PieceIds.Contains(id))
            return;
        slate.PieceIds.Add(id);
        var whole = _records.Get<SlateForm>(slate.SlateId);
        if (whole.Pieces.All(slate.PieceIds.Contains))
            _player.AddPresent(ResourceType.Party, whole.PartyId, 1, SlateReason, batch.Now);
    }

    private void GrantAdventCats(Drops.Cat[] cats)
    {
        // Taken from the chapter's direct parent stage, not from the nearest reward table.
        var offered = (_tree.StagesAbove(form).First().AdventCats ?? []).Select(cat => cat.PartyId).ToList();
        foreach (var cat in cats)
        {
            Refusal.Unless(offered.Remove(cat.PartyId));
            _player.AddPresent(ResourceType.Party, cat.PartyId, 1, _tree.QuestOf(form).RewardReason, batch.Now);
        }
        // A guest may lack the chapter, and then nothing is counted.
        _player.FindChapter(form.Id)?.AdventGainCount += cats.Length;
    }

    /// <summary>A copy of the rows in the nearest table that has any of this kind.</summary>
    private List<T> Rows<T>(Func<ChapterReward, T[]?> kind) =>
        [.. _tree.TablesOf(form).Select(kind).FirstOrDefault(rows => rows is [_, ..]) ?? []];

    private static T? AtMostOne<T>(T[]? drops)
        where T : class
    {
        Refusal.Unless(drops is null or { Length: <= 1 });
        return drops?.FirstOrDefault();
    }
}
