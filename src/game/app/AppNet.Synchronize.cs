using Orvane.Nets;

namespace Orvane;

public sealed partial class AppNet
{
    private static GameData Data => GameData.Instance;

    /// <summary>
    /// Downloads the player's whole state and applies it. Later responses depend on earlier ones, so an unreadable response and
    /// all that follow it are skipped, and the synchronisation is queued again.
    /// </summary>
    public static void Synchronize()
    {
        var isSpoiled = false;
        Take(new EvolutiveItems.FindRequest(), reply => Data.EvolutiveItems.Set(reply.EvolutiveItems));
        Take(new CustomizeItems.FindRequest(), reply => Data.CustomizeItems.Set(reply.CustomizeItems));
        Take(new Items.FindRequest(), reply =>
        {
            Data.SetGachaTickets(reply.GachaTickets);
            Data.SetSpecialQuestItems(reply.SpecialQuests);
            Data.SetLimitOvers(reply.LimitOvers);
            Data.SetApHealItems(reply.ApHealItems);
        });
        Take(new Slates.FindRequest(), reply => Data.Slates.Set(reply.Slates));
        Take(new TreasurePowers.FindRequest(), reply => Data.TreasurePowers.Set(reply.TreasurePowers));
        Take(new Parties.FindRequest(), reply => Data.Parties.Set(reply.Parties));
        // Deck slots refer to units, so units come first.
        Take(new Decks.FindRequest(), reply => Data.Parties.Deck.Parse(reply.Data));
        Take(new Chapters.FindRequest(), reply => Data.Chapters.Set(reply.Chapters));
        Take(new Ships.FindRequest(), reply => Data.Ships.Set(reply.Ships));
        Take(new Missions.FindRequest(), reply => MissionData.Instance.Missions.Set(reply.Params));
        Take(new LimitedMissions.FindRequest(), _ => { });
        Take(new NormalAchievements.FindRequest(), reply => Data.Achievement.SetNormalAchievements(reply.Achievements));
        Take(new DailyAchievements.FindRequest(), reply => Data.Achievement.SetDailyAchievements(reply.Achievements));
        Take(new Presents.FindRequest(), reply => Data.Presents.Set(reply.Presents));
        Take(new Helpers.FindRequest(), reply => Data.Helpers.Set(reply.HelperFriends));
        Take(new Gachas.FindRequest(), reply => Data.Gachas.Set(reply.Gachas));
        Take(new Follows.FindRequest(), reply =>
        {
            Data.Followings.Set(reply.FollowingArray);
            Data.Followers.Set(reply.FollowersArray);
        });
        Take(new MedalExchangeGifts.FindRequest(), reply =>
        {
            Data.MedalGifts.Set(MedalGiftType.MonthlyUnitGifts, reply.MonthlyUnitGifts);
            Data.MedalGifts.Set(MedalGiftType.UnitGifts, reply.UnitGifts);
            Data.MedalGifts.Set(MedalGiftType.OtherGifts, reply.OtherGifts);
        });
        Take(new TimeCampaigns.FindRequest(), reply => Data.timeCampaigns = reply.timeCampaigns);
        Take(new Advents.FindRequest(), reply => Data.adventSchedules = reply.AdventSchedules);
        // The user refers to a ship, so ships come first.
        Take(new Users.FindRequest(), reply => Data.PrepareUser(reply));
        Instance.AddRequest(new Users.SynchronizeRequest())
            .Next(() => Data.Quests.RemoveDirty())
            .Request(RequestingLevel.Must, LoadingType.Loading);

        void Take<T>(Request<T> request, Action<T> take)
            where T : Response, new() =>
            Instance.AddRequest((Request)request, response =>
            {
                if (isSpoiled)
                    return;
                isSpoiled = response is null;
                if (response is T reply)
                    take(reply);
                else
                    Synchronize();
            });
    }
}
