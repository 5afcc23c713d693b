/*
 * Rolls a won chapter's reward tables for BattleReward, which creates an instance per win and
 * decides which rolls the master or a guest gets. Most methods look up their table by reward type,
 * roll, then update the player's data and the shared reward. Advent units differ: their rates come
 * from the area, and they reach the player as presents. On the master's side, progress must be
 * added first, because it can open the slate that AddSlatePiece needs.
 */
using Orvane.Assets;
using Orvane.Stages;

namespace Orvane;

/// <summary>Rolls the random rewards of a chapter. Each hit is added to the player's data and to the reward.</summary>
internal sealed class BattleDrops(Reward reward, ChapterForm form, DefenseLineStatus status)
{
    private static GameData Data => GameData.Instance;
    private static Random Random => Game.Current.Random;

    public void AddEvolutiveItems()
    {
        // Shuffling keeps the cap below from favouring rows early in the table. The query is lazy,
        // so rolling stops once the cap is filled.
        var hits = Shuffled(Table(RewardType.EvolutiveItem).EvolutiveItems).Where(row => Hits(row.Rate));
        // Rows without a form are dropped before Take, so they use up no slot.
        foreach (var item in hits.Select(row => row.Form).OfType<EvolutiveItemForm>().Take(Consts.MaxEvolutionItemPerReward))
        {
            Data.EvolutiveItems.AddCount(item, 1);
            reward.Add(RewardType.EvolutiveItem, new EvolutiveItem { Form = item, Count = 1 });
        }
    }

    public void AddCustomizeItems()
    {
        var hits = Shuffled(Table(RewardType.CustomizeItem).CustomizeItems).Where(row => Hits(row.Rate));
        var items = hits.Select(row => CustomizeItemForm.Choice(row.Grade)).OfType<CustomizeItemForm>();
        foreach (var item in items.Take(Consts.MaxCustomizeItemPerReward))
        {
            Data.CustomizeItems.AddCount(item, 1);
            reward.Add(RewardType.CustomizeItem, new CustomizeItem { Form = item, Count = 1 });
        }
    }

    public void AddSpecialQuestItem()
    {
        // There is no cap here, so every row gets its own roll and needs no shuffle.
        foreach (var row in Table(RewardType.SpecialQuestItem).SpecialQuestItemRewards.Where(row => Hits(row.Rate)))
        {
            Data.AddSpecialQuestItem(row.Type, 1);
            reward.Add(RewardType.SpecialQuestItem, new UserItem(ItemType.SpecialQuestItem, Extend.Load(row.Type)!));
        }
    }

    /// <summary>A treasure counts as a reward only if its rarity rises.</summary>
    public void AddTreasures()
    {
        if (Pick(Table(RewardType.Treasure).Treasures) is not { } found)
            return;
        var treasure = Data.TreasurePowers.FindTreasure(found) ?? new Treasure(found.id);
        if (treasure.Choice(status) != 0)
            reward.Add(RewardType.Treasure, treasure);
        // Runs even when Choice returned 0, so the treasure is stored although the reward does not
        // list it.
        Data.TreasurePowers.AddTreasure(treasure);
    }

    /// <summary>The piece that completes a slate also sends the slate's unit to the present box.</summary>
    public void AddSlatePiece()
    {
        // One piece is picked before the checks, and a failed check does not lead to another pick.
        // If three of four pieces are owned, three picks in four give nothing, and the fourth must
        // still pass CanGain.
        if (Pick(Table(RewardType.SlatePiece).SlatePieces) is not { Slate: { } slateForm } piece
            || Data.Slates.Find(slateForm) is not { } slate
            || slate.isCompleted() || !piece.CanGain(status.slatePieceRate) || Data.Slates.Exist(piece))
        {
            return;
        }
        slate.AddSlatePiece(piece);
        reward.Add(RewardType.SlatePiece, new SlatePiece(piece.id));
        // The slate was incomplete above, so being complete now means this piece finished it, and
        // the unit is sent only then.
        if (slate.isCompleted() && slateForm.Party is { } unit)
            reward.AddPresent(ResourceType.Party, unit.id, 1, GameText.Instance.presentSlateCompleted);
    }

    /// <summary>Rolls for an advent area's units. They go to the present box, and each one changes the odds of the next.</summary>
    public void AddAdventReward(Chapter counter, bool isMaster)
    {
        if (form.ParentStage is not AdventArea area)
            return;
        foreach (var unit in area.AdventRewards)
        {
            // CanGain needs at least one rate, as it clamps its index to the last entry.
            if (!area.CanGain(counter, isMaster ? unit.MasterRates : unit.GuestRates))
                continue;
            reward.AddPresent(ResourceType.Party, unit.PartyId, 1, form.Quest!.RewardReason);
            reward.Add(RewardType.Party, new Party(unit.PartyId));
            // Must stay inside the loop, because CanGain reads the count for the next unit. With
            // rates 0.5 and 0.1 for both units, a first drop at count 0 leaves the second a chance
            // of 0.1.
            counter.AddAdventUnitCount(1);
        }
    }

    /// <summary>
    /// NextSingle is at least 0 and below 1, so a rate of 0 never hits and a rate of 1 always does.
    /// </summary>
    private static bool Hits(float rate) => Random.NextSingle() < rate;

    private static T? Pick<T>(T[] forms)
        where T : Form => forms.Length == 0 ? null : forms[Random.Next(forms.Length)];

    /// <summary>
    /// Works on a copy because Random.Shuffle reorders in place and would otherwise change the
    /// chapter's table.
    /// </summary>
    private static T[] Shuffled<T>(T[] rows)
    {
        T[] copy = [.. rows];
        Random.Shuffle(copy);
        return copy;
    }

    private ChapterReward Table(RewardType type) => ChapterReward.FindChapterReward(type, form);
}
