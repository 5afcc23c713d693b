using System.Globalization;
using System.Text.Json.Serialization;

namespace Orvane.Server;

/// <summary>A cat that the player has, or once had.</summary>
public sealed class Unit
{
    public const int MaxGradeUps = 10;

    public int PartyId { get; set; }
    public int Experience { get; set; }
    public int Level { get; set; } = 1;
    public int GradeUpCount { get; set; }
    public int EvolvedCount { get; set; }

    /// <summary>The highest evolution of this cat that the player has had, for the catalogue. It outlasts a sale.</summary>
    public int HighestEvolvedCount { get => Math.Max(field, EvolvedCount); set; }

    // The misspelling is part of the protocol.
    [JsonPropertyName("is_prorected")]
    public bool IsProtected { get; set; }

    /// <summary>How many times the player has obtained this cat.</summary>
    public int PartyLog { get; set; } = 1;

    public bool HasParty { get; set; } = true;

    /// <summary>Written as "2026-04-01T00:00:00Z".</summary>
    public string Gottime { get; set; } = "";

    /// <summary><see cref="Gottime"/> in Unix seconds.</summary>
    internal long GotAt
    {
        get => DateTimeOffset.Parse(Gottime, CultureInfo.InvariantCulture).ToUnixTimeSeconds();
        set => Gottime = DateTimeOffset.FromUnixTimeSeconds(value).ToString("yyyy-MM-ddTHH:mm:ssZ", CultureInfo.InvariantCulture);
    }
}

public sealed class Deck
{
    public const int Count = 6;
    public const int SlotCount = 5;
    public const int EmptySlot = -1;

    public int DeckId { get; set; }
    public int[] PartyIds { get; set; } = [EmptySlot, EmptySlot, EmptySlot, EmptySlot, EmptySlot];
}

public sealed class Ship
{
    public const int EquipmentCount = 7;
    public const int MaxLevel = 10;

    public int ShipId { get; set; }
    public int[] Levels { get; set; } = [1, 1, 1, 1, 1, 1, 1];
}

/// <summary>A stack of one material.</summary>
public class Material
{
    public int ItemId { get; set; }
    public int Cnt { get; set; }
}

/// <summary>A stack of one usable item.</summary>
public sealed class Item : Material
{
    public ItemType ItemType { get; set; }
}

public enum ItemType
{
    LimitOver = 0,
    SpecialQuestItem = 1,
    GachaTicket = 8,
    ApHealItem = 12,
}

/// <summary>A player's progress in one chapter. A time of -1 means not set. The last four properties apply to challenges only.</summary>
public sealed class Chapter
{
    public int ChapterId { get; set; }
    public int StarCount { get; set; }
    public int PreviousStarCount { get; set; }
    public float BestTime { get; set; } = -1;
    public float PreviousBestTime { get; set; } = -1;
    public float RecentTime { get; set; } = -1;
    public int ChallengingCount { get; set; }
    public int CompleteCount { get; set; }
    public int ContinueCount { get; set; }
    public int RestoreCount { get; set; }
    public int AdventGainCount { get; set; }
    public bool NextBossIsRare { get; set; }
    public int LastBossLevel { get; set; }
    public int CurrentPoint { get; set; }
    public int PreviousPoint { get; set; }

    /// <summary>Takes over the parts of a client's report on which no reward depends.</summary>
    internal void CopyPlayState(Chapter reported)
    {
        Refusal.Unless(reported is { ChallengingCount: >= 0, ContinueCount: >= 0, RestoreCount: >= 0 });
        (ChallengingCount, ContinueCount, RestoreCount) = (reported.ChallengingCount, reported.ContinueCount, reported.RestoreCount);
        (NextBossIsRare, LastBossLevel) = (reported.NextBossIsRare, reported.LastBossLevel);
    }

    /// <summary>Counts a clear. A time of 0 or less sets no record, and stars never decrease.</summary>
    internal void RecordClear(float seconds, int stars)
    {
        CompleteCount++;
        (PreviousStarCount, PreviousBestTime, RecentTime) = (StarCount, BestTime, seconds);
        if (seconds > 0 && (BestTime <= 0 || seconds < BestTime))
            (BestTime, StarCount) = (seconds, Math.Max(StarCount, stars));
    }
}

public sealed class Slate
{
    public int SlateId { get; set; }
    public List<int> PieceIds { get; set; } = [];
}

/// <summary>The treasures found for one power, each with its rarity from 0 to 3.</summary>
public sealed class TreasurePower
{
    public int TreasurePowerId { get; set; }
    public Dictionary<int, int> Treasures { get; set; } = [];
}
