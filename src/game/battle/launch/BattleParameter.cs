using Orvane.Rooms;

namespace Orvane;

/// <summary>The input of a battle. It is passed on to the result screens, which use it to return to the quest.</summary>
public sealed class BattleParameter : ControllerParameter
{
    public SharedProperty? sharedProperty;

    /// <summary>Whether this player is the master, who pays for the battle and saves its state.</summary>
    public bool IsMasterClient = true;

    /// <summary>Set at the end if the original master left during the battle.</summary>
    public bool MasterClientSwitched;

    /// <summary>Set if this guest has left a battle in which the others may go on.</summary>
    public bool HasLeftOthers;

    public QuestParameter? questParameter;

    /// <summary>The friend who lent a unit.</summary>
    public Friend? Friend;

    /// <summary>The units this player brought into a room.</summary>
    public Party?[]? multiOwnParties;

    public BattleMode battleMode;

    /// <summary>The master's player id in the room.</summary>
    public int MasterClientId { get; set; }

    /// <summary>The room's players by player index. They stay known when the connection, and with it the room, is lost.</summary>
    public RoomPlayer[]? Players { get; set; }

    public Chapter? Chapter => questParameter?.Chapter;

    /// <summary>Opens the screen to which the player returns.</summary>
    /// <param name="result">The result of a win, or null after a loss.</param>
    public void TransitionToAreaSelect(ResultData? result)
    {
        var quest = questParameter!;
        var screen = ScreenNames.AreaSelect;
        switch (quest.quest?.QuestType)
        {
            case QuestType.Normal or QuestType.WorldEvent when result is not null:
                quest.isReview = ReviewPopupController.canReview(this);
                quest.Chapter = FindNextChapter() ?? result.Chapters.FirstOrDefault() ?? FindOwnChapter() ?? Chapter;
                if (quest.roomJoinInfo?.isFindRoom == true)
                {
                    quest.ResetMultiRoomInfo();
                    screen = ScreenNames.Home;
                }
                break;
            case QuestType.Weekly:
                UseOwnChapter();
                // The day may have changed meanwhile.
                if (!quest.IsWeeklyChapterOpen())
                {
                    Frameworks.Controller.Create(ScreenNames.Home);
                    return;
                }
                break;
            case QuestType.Challenge:
                ((ChallengeQuestParameter)quest).CanCollaboPopupReward = result is not null;
                screen = ScreenNames.ChallengeQuest;
                break;
            case QuestType.Running:
                screen = ScreenNames.RunningAreaSelect;
                break;
            case QuestType.Advent:
                UseOwnChapter();
                screen = ScreenNames.AdventAreaSelect;
                break;
        }
        if (screen == ScreenNames.AreaSelect)
            AreaSelectController.Create(quest);
        else
            Frameworks.Controller.Create(screen, quest);
    }

    /// <summary>The next chapter, when the player advances without going through chapter selection.</summary>
    private Chapter? FindNextChapter() => IsMasterClient && questParameter!.isSkipChapterSelect ? Chapter?.Form?.Next?.Belonging : null;

    private Chapter? FindOwnChapter() => Chapter?.Form?.Belonging;

    /// <summary>Replaces the master's chapter, which a guest fought in, with the guest's own record of it.</summary>
    private void UseOwnChapter()
    {
        if (!IsMasterClient && FindOwnChapter() is { } own)
            questParameter!.Chapter = own;
    }

    /// <summary>The part of the parameter that all players in a room share. The master publishes it.</summary>
    public sealed class SharedProperty
    {
        public const string Key = "battleParameter";

        private const string PartiesKey = "parties";
        private const string PlayersKey = "players";

        /// <summary>Units by player index. A solo player has index 0.</summary>
        public Dictionary<int, Party?[]>? parties;

        /// <summary>The room's player ids by player index, fixed at the start. Null in a solo battle.</summary>
        public int[]? playerIds;

        public Ship? ship;

        /// <summary>The clock of a won battle. Each client sets it locally.</summary>
        public Battles.BattleTime? battleTime;

        /// <summary>Whether the battle was won. Each client sets it locally.</summary>
        public bool success;

        /// <summary>Treasure effects that apply to the whole battle.</summary>
        public StatusEffectContainers statusEffects = new();

        /// <summary>Null in a solo battle.</summary>
        public RoomPlayer[]? FindPlayers() =>
            playerIds?.Select(id => Netplay.Client.FindPlayer(id) ?? RoomPlayer.Departed(id)).ToArray();

        /// <summary>Adds the effects of the local player's active treasure powers, each once.</summary>
        public void AddTreasureEffects()
        {
            var powers = GameData.Instance.TreasurePowers.Belongings.Where(power => power.PowerRate > 0);
            foreach (var effect in powers.SelectMany(power => power.Form!.Effects))
                statusEffects.Union(effect);
        }

        public Dictionary<string, object> Serialize()
        {
            var data = new Dictionary<string, object>
            {
                [PartiesKey] = (parties ?? []).SelectMany(pair => new object[] { pair.Key, pair.Value }).ToArray(),
            };
            if (playerIds is not null)
                data[PlayersKey] = playerIds;
            ship?.Serialize(data);
            statusEffects.Serialize(data);
            return data;
        }

        /// <summary>Reads a value published by another player.</summary>
        /// <returns>False, leaving this object unchanged, when the value is malformed.</returns>
        public bool Deserialize(object? dictionary)
        {
            if (dictionary is not Dictionary<string, object> data || ReadParties(data.GetValueOrDefault(PartiesKey)) is not { } read
                || !FitsBattle(read) || !Ship.IsSerializedIn(data) || !StatusEffectContainers.IsSerializedIn(data))
            {
                return false;
            }
            var players = data.GetValueOrDefault(PlayersKey);
            if (players is not null && !(players is int[] ids && ids.Length == read.Count && ids.Distinct().Count() == ids.Length))
                return false;
            parties = read;
            playerIds = (int[]?)players;
            ship = new Ship();
            ship.Deserialize(data);
            statusEffects = new StatusEffectContainers();
            statusEffects.Deserialize(data);
            return true;
        }

        /// <summary>Whether the player indices run from 0 without a gap, and each player's units fit that player's slots.</summary>
        private static bool FitsBattle(Dictionary<int, Party?[]> parties) => parties.Count > 0 && parties.All(player =>
            Battles.DuverePanel.GetSlots(parties.Count, player.Key) is { Count: > 0 } slots && player.Value.Length <= slots.Count);

        /// <summary>
        /// Reads a flat list of alternating player indices and unit arrays. An entry that is not a unit becomes an empty slot.
        /// </summary>
        private static Dictionary<int, Party?[]>? ReadParties(object? written)
        {
            if (written is not object?[] pairs)
                return null;
            var parties = new Dictionary<int, Party?[]>();
            for (var i = 0; i + 1 < pairs.Length; i += 2)
            {
                if (pairs[i] is not int player || pairs[i + 1] is not object?[] units
                    || !parties.TryAdd(player, [.. units.Select(unit => unit as Party)]))
                    return null;
            }
            return parties;
        }
    }
}
