using Orvane.Assets;

namespace Orvane.Tests;

/// <summary>The references between the content and the server's offers, which the packer doesn't see.</summary>
public sealed class OfferTests : IDisposable
{
    private readonly TestGame _game = TestGame.Empty();
    private readonly Server.Records _offers = Server.Records.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip"));

    [Fact]
    public void Every_gacha_and_advent_has_an_offer_and_every_offer_a_record()
    {
        Assert.Equal(Asset.LoadAll<GachaForm>().Select(gacha => gacha.id).Order(), _offers.All<Server.GachaOffer>().Select(o => o.Id));
        Assert.Equal(
            Asset.LoadAll<QuestForm>().Where(quest => quest.QuestType == QuestType.Advent).Select(quest => quest.id).Order(),
            _offers.All<Server.AdventSchedule>().Select(schedule => schedule.Id));
    }

    [Fact]
    public void A_gacha_lists_each_cat_under_its_own_rarity_and_its_shares_add_up() => Assert.All(_offers.All<Server.GachaOffer>(), offer =>
    {
        Assert.All(offer.Shares, group => Assert.All(group.Cats, id => Assert.Equal(group.Stars, (int)new Party(id).SpecForm.rarity)));
        Assert.Empty(offer.RateUp.Concat(offer.Guests).Except(offer.Shares.SelectMany(group => group.Cats)));
        Assert.Equal(100, offer.Rates(Server.GachaOffer.Capsule.Ordinary).Sum(rate => rate.Percent), 3);
        Assert.Equal(100, offer.Rates(Server.GachaOffer.Capsule.Last).Sum(rate => rate.Percent), 3);
        Assert.True(Asset.Load<GachaForm>(offer.Id)!.CeilCount == 0 || offer.Rates(Server.GachaOffer.Capsule.Ceiling).Any());
    });

    [Fact]
    public void A_limited_mission_names_what_exists_and_shares_the_window_of_its_group()
    {
        var missions = _offers.All<Server.LimitedMission>().ToList();
        Assert.All(missions, mission =>
        {
            var group = missions.FindAll(other => other.GroupId == mission.GroupId);
            Assert.Single(group.DistinctBy(other => other.When.ToString()));
            Assert.True(!mission.IsCompletion || mission.TargetValue < group.Count);
            Assert.True(Enum.IsDefined((MissionGroup)mission.GroupType));

            var clear = new LimitedMission.MasochismClearParameter(mission.OptionValue);
            AssertExists<BannerForm>(mission.BannerId);
            AssertExists<ShipForm>(clear.ShipId);
            AssertExists<StageForm>(clear.StageId);
            AssertExists<ChapterForm>(clear.ChapterId);
            AssertExists<StoryForm>(new LimitedMission.ReadStoryParameter(mission.OptionValue).StoryId);
        });
    }

    [Fact]
    public void Every_address_of_a_banner_mission_or_partner_reward_exists()
    {
        var known = _offers.All<Server.Page>().Select(page => $"page:{page.Name}")
            .Concat(_offers.All<Server.GiftCode>().Select(gift => $"gift:{gift.Code}"));
        var partnerRewards = Asset.LoadAll<StageForm>().OfType<Stages.ChallengeArea>().SelectMany(area => area.CollaboRewards);
        var links = _offers.All<Server.LimitedMission>().Where(mission => mission.GroupType == (int)MissionGroup.LimitedBrowseLink);
        string[] used =
        [
            .. Asset.LoadAll<BannerForm>().OfType<Banners.URL>().Select(banner => banner.url),
            .. partnerRewards.Select(reward => reward.androidStoreUrl),
            .. links.Select(mission => mission.OptionValue),
        ];
        Assert.Empty(used.Except(known));
    }

    [Fact]
    public void The_guide_has_every_motion_and_voice_of_the_login_bonuses()
    {
        var voices = Asset.LoadAll<CvForm>().Select(voice => voice.Name).Append("").ToList();
        Assert.All(_offers.All<Server.LoginSheet>().SelectMany(sheet => sheet.Animations ?? []), animation =>
        {
            Assert.True(FlipbookReference.DrRezo.Animation!.Rig!.IndexOf(animation.AnimationName) >= 0);
            Assert.Contains(animation.Cv, voices);
        });
    }

    [Fact]
    public void A_new_players_missions_lead_to_all_others()
    {
        _game.SignUp();
        var reached = _game.Server.Players.Single().Missions.Select(mission => Asset.Load<MissionForm>(mission.MissionId)!).ToList();
        for (var i = 0; i < reached.Count; i++)
            reached.AddRange([.. reached[i].GainedMissions.OfType<MissionForm>().Except(reached)]);
        Assert.Empty(Asset.LoadAll<MissionForm>().Except(reached));
    }

    public void Dispose() => _game.Dispose();

    private static void AssertExists<T>(int id)
        where T : Form => Assert.True(id == 0 || Asset.Contains<T>(id), $"There is no {typeof(T).Name} {id}.");
}
