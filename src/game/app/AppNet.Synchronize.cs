using Orvane.Nets;

namespace Orvane;

public sealed partial class AppNet
{
    private static GameData Data => GameData.Instance;

    /// <summary>
    /// Asks the server for everything that belongs to the player, and takes it over. An answer that can't be read leaves what is there
    /// untouched, and what comes behind it too, since one builds on the other; once the player has read of it, everything is asked for
    /// anew.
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
        // A place in a deck refers to a unit.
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
        // The player's ship is one of the ships.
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
