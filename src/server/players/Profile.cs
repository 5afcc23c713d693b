using System.Globalization;
using System.Text;

namespace Orvane.Server;

/// <summary>A player's identity and currencies, sent to the client as "user". Times are Unix seconds.</summary>
public sealed class Profile
{
    public const int MaxCoins = 9_999_999;
    public const int StaminaCap = 999;
    public const int SecondsPerStamina = 180;

    /// <summary>The tutorial's scenario id, and the progress value of a finished scenario.</summary>
    public const int Tutorial = 1;
    public const int Finished = -1;

    public string Id { get; set; } = "";

    /// <summary>Keeps no characters that break lines: players stored by an earlier version may have some.</summary>
    public string Name { get; set => field = string.Concat(value.EnumerateRunes().Where(rune => !BreaksLines(rune))); } = "";

    public string Code { get; set; } = "";
    public int NormalCoin { get; set; }
    public int DuvereCoin { get; set; }
    public int PricedCoin { get; set; }
    public int Medal { get; set; }
    public int ShipId { get; set; } = 1;
    public int LeaderPartyId { get; set; } = 1;
    public long DailyMissionChangedAt { get; set; }
    public int DailyMissionDay { get; set; }
    public long DailyHelpedChangedAt { get; set; }
    public int DailyHelpedCoin { get; set; }
    public bool PresentChecked { get; set; }
    public bool InformationChecked { get; set; }
    public long LoginBonusUpdatedAt { get; set; }
    public int FollowsCount { get; set; }
    public int FollowersCount { get; set; }
    public GameStatus GameStatus { get; set; } = GameStatus.Tutorial;
    public long CreatedAt { get; set; }
    public Dictionary<int, int> Scenarios { get; set; } = [];
    public Dictionary<int, int> Stories { get; set; } = [];
    public int Stamina { get; set; } = 20;
    public long StaminaUpdatedAt { get; set; }
    public int MaxStamina { get; set; } = 20;
    public int Rank { get; set; } = 1;
    public int Exp { get; set; }

    /// <summary>Whether the character would move or turn the text around a name. The joiners inside an emoji do not.</summary>
    internal static bool BreaksLines(Rune rune) =>
        Rune.GetUnicodeCategory(rune) is UnicodeCategory.Control or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator
        || rune.Value is 0x061C or 0x200E or 0x200F or (>= 0x202A and <= 0x202E) or (>= 0x2066 and <= 0x2069);

    /// <summary>Whether a name does not show the character: a space, a joiner, a variation selector, a filler and the like.</summary>
    internal static bool IsBlank(Rune rune) =>
        Rune.IsWhiteSpace(rune) || Rune.GetUnicodeCategory(rune) == UnicodeCategory.Format
        || rune.Value is (>= 0xFE00 and <= 0xFE0F) or 0x034F or 0x115F or 0x1160 or 0x3164 or 0xFFA0 or 0xFFFD;

    /// <summary>The action points at a given time. They regenerate one by one up to the maximum.</summary>
    public int StaminaAt(long now) => Stamina >= MaxStamina
        ? Stamina
        : (int)Math.Clamp(Stamina + (now - StaminaUpdatedAt) / SecondsPerStamina, 0, MaxStamina);

    public void SetStamina(int value, long now)
    {
        // Keep the progress towards the next point.
        var waited = Stamina < MaxStamina && value < MaxStamina ? (now - StaminaUpdatedAt) % SecondsPerStamina : 0;
        Stamina = Math.Min(value, StaminaCap);
        StaminaUpdatedAt = now - waited;
    }

    /// <summary>Adds experience. Each rank gained raises the maximum action points and adds that many points.</summary>
    internal void GainExperience(int by, Records records, long now)
    {
        Exp += by;
        while (records.Find<RankForm>(Rank) is { } rank && Exp >= rank.Experience)
        {
            if (records.Find<RankForm>(Rank + 1) is not { } next)
            {
                Exp = rank.Experience;
                break;
            }
            Exp -= rank.Experience;
            Rank++;
            MaxStamina = next.MaxStamina;
            RaiseStamina(MaxStamina, now);
        }
    }

    public void SpendStamina(int by, long now)
    {
        // Allow one missing point, because the client's clock may be slightly ahead.
        var left = StaminaAt(now) - by;
        if (by < 0 || left < -1)
            throw new Refusal(Refusal.TooFew);
        SetStamina(Math.Max(left, 0), now);
    }

    public void RaiseStamina(int by, long now) => SetStamina(StaminaAt(now) + by, now);
}

public enum GameStatus
{
    None,
    Tutorial,
    Play,
    Banned,
}
