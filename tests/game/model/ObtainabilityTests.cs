using Orvane.Stages;
using Resource = (Orvane.ResourceType Type, int Id);

namespace Orvane.Tests;

/// <summary>
/// Complements the packer's check that every chapter, slate piece and treasure is reachable. Units, ships and items also come from
/// the server's offers, which the packer doesn't see.
/// </summary>
public sealed class ObtainabilityTests
{
    [Fact]
    public void Every_unit_ship_and_item_has_a_source()
    {
        using var test = TestGame.Empty();
        Resource[] all =
        [
            .. Asset.LoadAll<PartyForm>().Select(form => (ResourceType.Party, form.id)),
            .. Asset.LoadAll<ShipForm>().Select(form => (ResourceType.Ship, form.id)),
            .. Asset.LoadAll<EvolutiveItemForm>().Select(form => (ResourceType.EvolutiveItem, form.id)),
            .. Asset.LoadAll<CustomizeItemForm>().Select(form => (ResourceType.CustomizeItem, form.id)),
            .. Enum.GetValues<LimitOver.Type>().Select(type => (ResourceType.LimitOver, (int)type)),
            .. Enum.GetValues<SpecialQuestItem.Type>().Select(type => (ResourceType.SpecialQuestItem, (int)type)),
            .. Enum.GetValues<GachaTicket.Type>().Select(type => (ResourceType.GachaTicket, (int)type)),
            .. Enum.GetValues<ApHealItem.Type>().Select(type => (ResourceType.ApHealItem, (int)type)),
        ];
        var sources = Asset.LoadAll<ChapterForm>().SelectMany(DropsOf)
            .Concat(Asset.LoadAll<StageForm>().SelectMany(PrizesOf))
            .Concat(Asset.LoadAll<SlateForm>().Select(slate => (ResourceType.Party, slate.Party!.id)))
            .Concat(Asset.LoadAll<MissionForm>().Select(mission => (mission.rewardResource, mission.rewardId)))
            .Concat(Asset.LoadAll<KillCountEventForm>().SelectMany(form => form.Rewards).Select(reward => (reward.type, reward.rewardId)))
            .Concat(Offers())
            .Append((ResourceType.Ship, Consts.InitialShipId))
            .ToHashSet();

        Assert.Empty(all.Except(sources));
        Assert.DoesNotContain(sources, source => ContentManager.GetContent(source.Item1, source.Item2, count: 1).displayName.Length == 0);
    }

    private static IEnumerable<Resource> DropsOf(ChapterForm chapter)
    {
        var grades = Table(RewardType.CustomizeItem).CustomizeItems.Select(drop => drop.Grade);
        var parts = Asset.LoadAll<CustomizeItemForm>().Where(part => grades.Contains(part.Grade));
        return
        [
            .. Table(RewardType.EvolutiveItem).EvolutiveItems.Select(drop => (ResourceType.EvolutiveItem, drop.Id)),
            .. Table(RewardType.SpecialQuestItem).SpecialQuestItemRewards.Select(drop => (ResourceType.SpecialQuestItem, (int)drop.Type)),
            .. parts.Select(part => (ResourceType.CustomizeItem, part.id)),
            .. Table(RewardType.Ship).Ship is { } ship ? [(ResourceType.Ship, ship.id)] : Array.Empty<Resource>(),
        ];

        ChapterReward Table(RewardType type) => ChapterReward.FindChapterReward(type, chapter);
    }

    private static IEnumerable<Resource> PrizesOf(StageForm stage) => stage switch
    {
        ChallengeArea area => area.Rewards.Select(prize => (prize.type, prize.rewardId))
            .Concat(area.RepeatRewards.Select(prize => (prize.type, prize.rewardId))),
        RunningArea area => area.RunningRewards.Select(prize => (prize.type, prize.rewardId))
            .Append((area.runningBestTimeReward.type, area.runningBestTimeReward.rewardId)),
        AdventArea area => area.AdventRewards.Select(prize => (ResourceType.Party, prize.PartyId)),
        _ => [],
    };

    private static IEnumerable<Resource> Offers()
    {
        var offers = Server.Records.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip"));
        var gachaUnits = offers.All<Server.GachaOffer>().SelectMany(gacha => gacha.Shares).SelectMany(group => group.Cats);
        return
        [
            .. gachaUnits.Select(id => (ResourceType.Party, id)),
            .. offers.All<Server.GachaOffer>().Select(gacha => gacha.Omake).OfType<Server.GachaOffer.Extra>()
                .Select(extra => ((ResourceType)extra.Type, extra.FormId)),
            .. offers.All<Server.MedalGift>().Select(gift => ((ResourceType)gift.Type, gift.FormId)),
            .. offers.All<Server.LimitedMission>().Select(mission => ((ResourceType)mission.RewardType, mission.RewardId)),
            .. offers.All<Server.LoginSheet>().SelectMany(sheet => sheet.Days).Select(day => ((ResourceType)day.Type, day.Id)),
            .. offers.All<Server.InvitationGift>().Select(gift => ((ResourceType)gift.Type, gift.FormId)),
            .. offers.All<Server.GiftCode>().Select(gift => ((ResourceType)gift.Type, gift.FormId)),
        ];
    }
}
