namespace Orvane;

/// <summary>What a battle is started with. It goes on to the screens after the battle and leads back from there.</summary>
public sealed class BattleParameter : ControllerParameter
{
    public SharedProperty? sharedProperty;

    /// <summary>Whether this player leads the battle: he pays for it and keeps its record.</summary>
    public bool IsMasterClient = true;

    /// <summary>Set at the end when the one who led the battle has left it.</summary>
    public bool MasterClientSwitched;

    public QuestParameter? questParameter;

    /// <summary>The friend who lent a unit.</summary>
    public Friend? Friend;

    /// <summary>The units that this player has brought into a room.</summary>
    public Party?[]? multiOwnParties;

    public BattleMode battleMode;

    /// <summary>Who leads the battle, by his number in the room.</summary>
    public int MasterClientId { get; set; }

    public Chapter? Chapter => questParameter?.Chapter;

    /// <summary>Opens the screen to which the player returns.</summary>
    /// <param name="unlocked">The chapters that a won battle has opened; nothing after a lost one.</param>
    public void TransitionToAreaSelect(IReadOnlyList<Chapter>? unlocked)
    {
        var quest = questParameter!;
        var screen = "AreaSelect";
        switch (quest.quest?.QuestType)
        {
            case QuestType.Normal or QuestType.WorldEvent when unlocked is not null:
                quest.Chapter = FindNext() ?? (unlocked is [var first, ..] ? first : null) ?? Own() ?? Chapter;
                if (quest.roomJoinInfo?.isFindRoom == true)
                {
                    quest.ResetMultiRoomInfo();
                    screen = "Home";
                }
                break;
            case QuestType.Weekly:
                TakeOwnChapter();
                // The day may have changed meanwhile.
                if (!quest.IsTodays())
                {
                    Frameworks.Controller.Create("Home");
                    return;
                }
                break;
            case QuestType.Challenge:
                ((ChallengeQuestParameter)quest).CanCollaboPopupReward = unlocked is not null;
                screen = "ChallengeQuest";
                break;
            case QuestType.Running:
                screen = "RunningAreaSelect";
                break;
            case QuestType.Advent:
                TakeOwnChapter();
                screen = "AdventAreaSelect";
                break;
        }
        Frameworks.Controller.Create(screen, quest);
    }

    /// <summary>The chapter after this one, for who goes from one to the next without choosing.</summary>
    private Chapter? FindNext() => IsMasterClient && questParameter!.isSkipChapterSelect ? Chapter?.Form?.Next?.Belonging : null;

    private Chapter? Own() => Chapter?.Form?.Belonging;

    /// <summary>A guest has fought in the leader's chapter; what he returns to is his own.</summary>
    private void TakeOwnChapter()
    {
        if (!IsMasterClient && Own() is { } own)
            questParameter!.Chapter = own;
    }

    /// <summary>The part of it that all players of a room must have alike. Who leads the battle publishes it.</summary>
    public sealed class SharedProperty
    {
        public const string Key = "battleParameter";

        private const string PartiesKey = "parties";

        /// <summary>By the player's place in the room; who fights alone has place 0.</summary>
        public Dictionary<int, Party?[]>? parties;

        public Ship? ship;

        /// <summary>Whether the battle was won. Every player's game says so by itself.</summary>
        public bool success;

        /// <summary>What treasures do in the whole battle.</summary>
        public StatusEffectContainers statusEffects = new();

        public Dictionary<string, object> Serialize()
        {
            var data = new Dictionary<string, object>
            {
                [PartiesKey] = (parties ?? []).SelectMany(pair => new object[] { pair.Key, pair.Value }).ToArray(),
            };
            ship?.Serialize(data);
            statusEffects.Serialize(data);
            return data;
        }

        /// <summary>Takes over what another player has published.</summary>
        /// <returns>False when it is not whole; nothing is taken over then.</returns>
        public bool Deserialize(object? dictionary)
        {
            if (dictionary is not Dictionary<string, object> data || ReadParties(data.GetValueOrDefault(PartiesKey)) is not { } read)
                return false;
            parties = read;
            ship = new Ship();
            ship.Deserialize(data);
            statusEffects = new StatusEffectContainers();
            statusEffects.Deserialize(data);
            return true;
        }

        /// <summary>A flat list: a player's place, his units, the next place. What is no unit leaves its slot empty.</summary>
        private static Dictionary<int, Party?[]>? ReadParties(object? written)
        {
            if (written is not object?[] pairs)
                return null;
            var parties = new Dictionary<int, Party?[]>();
            for (var i = 0; i + 1 < pairs.Length; i += 2)
            {
                if (pairs[i] is not int player || pairs[i + 1] is not object?[] units || !parties.TryAdd(player, [.. units.Select(unit => unit as Party)]))
                    return null;
            }
            return parties;
        }
    }
}
