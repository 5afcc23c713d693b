using Orvane.Nets;

namespace Orvane;

public sealed partial class AppNet
{
    private static GameData Data => GameData.Instance;

    /// <summary>
    /// Downloads the player's whole state and applies it. Later responses depend on earlier ones; the queue applies them in order and
    /// stops at an unreadable one until the player retries.
    /// </summary>
    public static void Synchronize(Action? onCancel = null)
    {
        Fetch(new EvolutiveItems.FindRequest(), reply => Data.EvolutiveItems.Set(reply.EvolutiveItems));
        Fetch(new CustomizeItems.FindRequest(), reply => Data.CustomizeItems.Set(reply.CustomizeItems));
        Fetch(new Items.FindRequest(), reply =>
        {
            Data.SetGachaTickets(reply.GachaTickets);
            Data.SetSpecialQuestItems(reply.SpecialQuests);
            Data.SetLimitOvers(reply.LimitOvers);
            Data.SetApHealItems(reply.ApHealItems);
        });
        Fetch(new Slates.FindRequest(), reply => Data.Slates.Set(reply.Slates));
        Fetch(new TreasurePowers.FindRequest(), reply => Data.TreasurePowers.Set(reply.TreasurePowers));
        Fetch(new Parties.FindRequest(), reply => Data.Parties.Set(reply.Parties));
        // Deck slots refer to units, so units come first.
        Fetch(new Decks.FindRequest(), reply => Data.Parties.Deck.Parse(reply.Data));
        Fetch(new Chapters.FindRequest(), reply => Data.Chapters.Set(reply.Chapters));
        Fetch(new Ships.FindRequest(), reply => Data.Ships.Set(reply.Ships));
        Fetch(new Missions.FindRequest(), reply => MissionData.Instance.Missions.Set(reply.Params));
        Fetch(new NormalAchievements.FindRequest(), reply => Data.Achievement.SetNormalAchievements(reply.Achievements));
        Fetch(new DailyAchievements.FindRequest(), reply => Data.Achievement.SetDailyAchievements(reply.Achievements));
        Fetch(new Presents.FindRequest(), reply => Data.Presents.Set(reply.Presents));
        Fetch(new Helpers.FindRequest(), reply => Data.Helpers.Set(reply.HelperFriends));
        OfferRefresh.AddRequests();
        Fetch(new Follows.FindRequest(), reply =>
        {
            Data.Followings.Set(reply.FollowingArray);
            Data.Followers.Set(reply.FollowersArray);
        });
        // The user refers to a ship, so ships come first.
        Fetch(new Users.FindRequest(), reply => Data.PrepareUser(reply));
        Instance.AddRequest(new Users.SynchronizeRequest(), onCancel: onCancel)
            .Next(() => Data.Quests.RemoveDirty())
            .Request(RequestingLevel.Must, LoadingType.Loading);
    }

    private static void Fetch<T>(Request<T> request, Action<T> apply)
        where T : Response, new() => Instance.AddRequest(request, apply);
}
