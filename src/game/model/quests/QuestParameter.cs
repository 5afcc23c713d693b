using Orvane.Chapters;
using Orvane.Rooms;
using Orvane.Stages;

namespace Orvane;

/// <summary>
/// What the player has chosen on his way into a quest. All screens from home to the battle and back share one: who changes the chapter
/// changes it for those that follow.
/// </summary>
public abstract class QuestParameter : ControllerParameter
{
    /// <summary>None while the quest is closed.</summary>
    public QuestForm? quest;
    public World? world;
    public Area? area;
    public Chapter? chapter;
    public BattleMode battleMode;
    public bool isSkipChapterSelect;

    /// <summary>Asks the player for a review when he comes back.</summary>
    public bool isReview;

    /// <summary>Whether the guide stands on the quest's screens.</summary>
    public bool visibleDrRezo = true;
    public EnterRoomType enterRoomType = EnterRoomType.Join;
    public RoomCreateInfo? roomCreateInfo;
    public RoomJoinInfo? roomJoinInfo;
    private Lobby? _typedLobby;

    protected QuestParameter(QuestType type) => quest = QuestForm.Find(type);

    /// <summary>Setting it leads the area, the world and the quest after it.</summary>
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

    /// <summary>Setting it leads the world after it.</summary>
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

    /// <summary>Where the rooms of the chapter are listed. It stays what it was at the first question.</summary>
    public Lobby Lobby => _typedLobby ??= new Lobby($"{quest?.QuestType}{chapter?.Id}");

    /// <summary>Forgets the room that the player has left.</summary>
    public void ResetMultiRoomInfo()
    {
        roomJoinInfo = new RoomJoinInfo();
        roomCreateInfo = new RoomCreateInfo();
    }

    /// <summary>Opens the screen from which the battle was chosen. A quest of yesterday's weekday is over; home is where one goes then.</summary>
    public void TransitionToAreaSelect()
    {
        switch (quest?.QuestType)
        {
            case QuestType.Weekly when !IsTodays():
                Frameworks.Controller.Create("Home");
                break;
            case QuestType.Weekly:
                Chapter = chapter?.Form?.Belonging;
                Frameworks.Controller.Create("AreaSelect", this);
                break;
            case QuestType.Challenge:
                ((ChallengeQuestParameter)this).CanCollaboPopupReward = true;
                Frameworks.Controller.Create("ChallengeQuest", this);
                break;
            case QuestType.Running:
                Frameworks.Controller.Create("RunningAreaSelect", this);
                break;
            case QuestType.Advent:
                Frameworks.Controller.Create("AdventAreaSelect", this);
                break;
        }
    }

    /// <summary>Whether the day of a quest of the week has not ended meanwhile.</summary>
    internal bool IsTodays() => chapter?.Form is Weekly { AppearingDays: [var day, ..] } && (int)day == (int)ServerTime.Now.DayOfWeek;

    /// <summary>A room to be made.</summary>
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

    /// <summary>A room to enter.</summary>
    public sealed class RoomJoinInfo
    {
        public string roomName = "";
        public string secret = "";

        /// <summary>Found by searching.</summary>
        public bool isFindRoom;
    }
}
