/*
 * Gives the banners their press actions and decides when they count as enabled or ending.
 * HomeBanner lists the banners whose IsEnabled holds, HomeBannerPanel turns TargetEndDate into the
 * days left, and home's press callback calls OnPress. An end of DateTime.MaxValue means no
 * deadline.
 */
using Orvane.Homes;
using Orvane.Stages;

namespace Orvane.Banners;

public sealed partial class Gacha
{
    /// <summary>
    /// An ended time left at its default counts as no deadline, and so does a gacha that is not
    /// found.
    /// </summary>
    public override DateTime TargetEndDate =>
        GameData.Instance.Gachas.Find(gachaId) is { endedTime: var end } && end != default ? end : DateTime.MaxValue;

    /// <summary>
    /// With id 0 only the base check counts. Any other id must also be found among the player's
    /// gachas, enabled and with a valid count.
    /// </summary>
    public override bool IsEnabled =>
        base.IsEnabled && (gachaId == 0 || GameData.Instance.Gachas.Find(gachaId) is { IsEnable: true, ValidCount: true });

    public override void OnPress()
    {
        // If none is found, the screen still opens, with a null parameter.
        var gacha = GameData.Instance.Gachas.Find(gachaId)?.Form;
        Frameworks.Controller.Create<GachaController>(gacha is null ? null : new GachaParameter(gacha));
    }
}

public sealed partial class Quest
{
    public override DateTime TargetEndDate => FindQuest()?.EndDate ?? EndDate;

    public override void OnPress()
    {
        // Nothing opens if either lookup fails, as for a weekly quest with no world in duration
        // now.
        if (FindQuest() is { } quest && FindWorld(quest) is { } world)
            Home.OpenWorld(world);
    }

    /// <summary>The banner's quest or, if that has ended, another of the same type.</summary>
    private QuestForm? FindQuest() => QuestForm.Find(questId) ?? QuestForm.Find(QuestType);

    /// <summary>The quest's first world, or today's world for a weekly quest.</summary>
    private static World? FindWorld(QuestForm quest)
    {
        var worlds = quest.Stages.OfType<World>();
        return quest.QuestType == QuestType.Weekly
            ? worlds.FirstOrDefault(world => world.InDuration(ServerTime.Now))
            : worlds.FirstOrDefault(world => world.IsLocked) ?? worlds.FirstOrDefault();
    }
}

public sealed partial class URL
{
    public override DateTime TargetEndDate => DateTime.MaxValue;

    public override bool IsEnabled => base.IsEnabled && url.Length > 0;

    public override void OnPress() => CommonPopupController.AskToLeave(
        url, "確認", "ブラウザを開きます。\nよろしいですか？", "OK", () => AddressOpener.Open(url), "キャンセル");
}

public sealed partial class MedalExchange
{
    public override DateTime TargetEndDate => DateTime.MaxValue;

    public override void OnPress() => Frameworks.Controller.Create<MedalExchangerController>();
}

public sealed partial class LimitedMission
{
    /// <summary>
    /// The first limited mission tied to this banner sets the deadline; without one, the banner's
    /// own end date holds.
    /// </summary>
    public override DateTime TargetEndDate =>
        MissionData.Instance.LimitedMissions.Belongings.FirstOrDefault(mission => mission.Banner == this)?.EndedTime ?? EndDate;

    /// <summary>The mission list shows this banner too, where it does nothing.</summary>
    public override void OnPress()
    {
        if (PrefabControllerActivator.SharedInstance.ControllerStack.Peek() is not MissionSelectController)
            PopupController.Create<MissionSelectController>(new MissionSelectParameter(MissionType.Limited));
    }
}

public sealed partial class KillCountEvent
{
    public override void OnPress() => Frameworks.Controller.Create<KillCountEventController>();
}
