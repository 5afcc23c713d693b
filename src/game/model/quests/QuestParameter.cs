using Orvane.Chapters;
using Orvane.Rooms;
using Orvane.Stages;

namespace Orvane;

/// <summary>
/// The player's selections on the way into a quest. All screens from home to the battle and back share one instance, so a change
/// is visible to the screens that follow.
/// </summary>
public abstract class QuestParameter : ControllerParameter
{
    /// <summary>Null while the quest is closed.</summary>
    public QuestForm? quest;
    public World? world;
    public Area? area;
    public Chapter? chapter;
    public BattleMode battleMode;
    public bool isSkipChapterSelect;

    /// <summary>Whether to show the review prompt after the battle.</summary>
    public bool isReview;

    /// <summary>Whether the guide character is shown on the quest's screens.</summary>
    public bool visibleDrRezo = true;
    public EnterRoomType enterRoomType = EnterRoomType.Join;
    public RoomCreateInfo? roomCreateInfo;
    public RoomJoinInfo? roomJoinInfo;
    public RoomFilterParameter? roomFilterParameter;
    protected QuestParameter(QuestType type) => quest = QuestForm.Find(type);

    /// <summary>Setting it also updates the area, the world and the quest.</summary>
    public virtual Chapter? Chapter
    {
        get => chapter;
        set
        {
            chapter = value;
            area = value?.Form?.Area;
            world = value?.Form?.World;
            quest = value?.Form?.Quest;
        }
    }

    /// <summary>Setting it also updates the world.</summary>
    public virtual Area? Area
    {
        get => area;
        set
        {
            area = value;
            world = value?.World;
        }
    }

    public bool IsChallenge => area is ChallengeArea;

    /// <summary>The lobby that lists the chapter's rooms.</summary>
    public Lobby Lobby => new($"{quest?.QuestType}{chapter?.Id}");

    /// <summary>Replaces a room host's record of the chapter with the player's own, if the player has one.</summary>
    public void UseOwnChapter() => Chapter = chapter?.Form?.Belonging ?? chapter;

    /// <summary>Clears the information about the room that the player has left.</summary>
    public void ResetMultiRoomInfo()
    {
        roomJoinInfo = new RoomJoinInfo();
        roomCreateInfo = new RoomCreateInfo();
    }

    /// <summary>Returns to the screen where the battle was selected, or to home if a weekly quest's day has ended.</summary>
    public void TransitionToAreaSelect()
    {
        switch (quest?.QuestType)
        {
            case QuestType.Weekly when !IsWeeklyChapterOpen():
                Frameworks.Controller.Create(ScreenNames.Home);
                break;
            case QuestType.Weekly:
                Chapter = ResultData.Instance.Chapters.FirstOrDefault() ?? chapter?.Form?.Belonging;
                Frameworks.Controller.Create(ScreenNames.AreaSelect, this);
                break;
            case QuestType.Challenge:
                ((ChallengeQuestParameter)this).CanCollaboPopupReward = true;
                Frameworks.Controller.Create(ScreenNames.ChallengeQuest, this);
                break;
            case QuestType.Running:
                Frameworks.Controller.Create(ScreenNames.RunningAreaSelect, this);
                break;
            case QuestType.Advent:
                Frameworks.Controller.Create(ScreenNames.AdventAreaSelect, this);
                break;
        }
    }

    /// <summary>Whether the selected weekly chapter is still today's.</summary>
    internal bool IsWeeklyChapterOpen() =>
        chapter?.Form is Weekly { AppearingDays: [var day, ..] } && (int)day == (int)ServerTime.Now.DayOfWeek;

    /// <summary>The settings of a room to create.</summary>
    public sealed class RoomCreateInfo
    {
        public RoomType roomType;
        public string roomName = "";
        public RoomSizeType roomSizeType;

        /// <summary>The password that the player has chosen.</summary>
        public string secret = "";
        public string roomMasterCode = "";

        public byte MaxPlayersCount => (byte)Extend.GetMaxPlayersCount(roomSizeType);
    }

    /// <summary>The room to join.</summary>
    public sealed class RoomJoinInfo
    {
        public string roomName = "";
        public string secret = "";

        /// <summary>Found by searching.</summary>
        public bool isFindRoom;
    }
}
