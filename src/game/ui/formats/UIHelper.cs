using System.Globalization;
using System.Text.RegularExpressions;

namespace Orvane;

/// <summary>Formats numbers, times and dates for display. Digit sprites are in UIHelper.Digits.cs.</summary>
public static partial class UIHelper
{
    private const int MaxBadgeCount = 99;
    private const string Exclamation = "！";

    /// <summary>Time since a friend's last login, such as "3分前".</summary>
    public static string LastLogin(DateTime now, DateTime lastLogin)
    {
        var text = GameText.Instance;
        var passed = now - lastLogin;
        var (amount, unit) = passed.TotalSeconds switch
        {
            < 60 => ((int)passed.TotalSeconds, text.second),
            < 3600 => ((int)passed.TotalMinutes, text.minute),
            < 86400 => ((int)passed.TotalHours, text.hour),
            _ => ((int)passed.TotalDays, text.day),
        };
        return string.Format(CultureInfo.InvariantCulture, text.lastLogin, amount, unit);
    }

    /// <summary>Truncates a text and appends an ellipsis. The text must have at least <paramref name="length"/> characters.</summary>
    public static string FixedLengthString(string text, int length) => text[..length] + "…";

    /// <summary>Breaks a text into two lines after the comma or full stop nearest to its middle, if it has one before its end.</summary>
    public static string BreakAtPunctuation(string text) =>
        Enumerable.Range(0, text.Length).Where(i => i > 0 && text[i - 1] is '、' or '。')
            .OrderBy(i => Math.Abs(2 * i - text.Length)).FirstOrDefault() is > 0 and var place
            ? text.Insert(place, "\n")
            : text;

    public static string WithComma(long number) => number.ToString("#,##0", CultureInfo.InvariantCulture);

    /// <summary>Formats a number with a plus sign if it is positive.</summary>
    public static string WithSymbol(float value) => (value > 0 ? "+" : "") + value.ToString("G7", CultureInfo.InvariantCulture);

    public static string GetRarityCharacters(int count) => new('★', count);

    /// <summary>
    /// Removes emoji, with what joins and modifies them, and other characters outside the Basic Multilingual Plane. The fonts lack them.
    /// </summary>
    public static string RemoveSurrogateChar(string text) => EmojiParts().Replace(text, "");

    /// <summary>Removes the emoji that are typed into a field for a player's name.</summary>
    public static void CleanName(TextField field)
    {
        if (RemoveSurrogateChar(field.Content) is var cleaned && cleaned != field.Content)
            field.Content = cleaned;
    }

    /// <summary>The time until a moment, such as "62:05:09". It stops at zero.</summary>
    public static string CountDown(DateTime end)
    {
        var left = ServerTime.Until(end);
        return $"{(int)left.TotalHours}:{left.Minutes:00}:{left.Seconds:00}";
    }

    /// <summary>Surrogates, variation selectors, the keycap, and the joiner with its symbol, such as the ⬛ of a black cat.</summary>
    [GeneratedRegex(@"[\uD800-\uDFFF\uFE00-\uFE0F\u20E3]|\u200D\p{S}?")]
    private static partial Regex EmojiParts();

    public static string TimeFormat(DateTime date) => date.ToString("MM月dd日 HH:mm", CultureInfo.InvariantCulture);

    /// <summary>Minutes and seconds, optionally with hundredths. Minutes can exceed 59.</summary>
    /// <param name="isEmptyIfZero">Returns dashes for a time of zero or less.</param>
    public static string TimeFormat(float seconds, bool isMilliSecond, bool isZeroPadding, bool isEmptyIfZero)
    {
        if (seconds <= 0 && isEmptyIfZero)
            return "--:--:--";
        var time = TimeSpan.FromMilliseconds(Math.Max(0, (long)(seconds * 1000d)));
        var minutes = ((int)time.TotalMinutes).ToString(isZeroPadding ? "D2" : "D1", CultureInfo.InvariantCulture);
        return isMilliSecond ? $"{minutes}:{time.Seconds:D2}:{time.Milliseconds / 10:D2}" : $"{minutes}:{time.Seconds:D2}";
    }

    /// <summary>Writes "48/60" and the time until the next point of AP, which is hidden while AP is full.</summary>
    public static void SetStamina(Text amount, Text countdown, Stamina stamina)
    {
        var seconds = stamina.WillChargeAfter();
        countdown.IsEnabled = seconds >= 0;
        countdown.Content = string.Create(CultureInfo.InvariantCulture, $"回復まで　あと {seconds / 60:D2}:{seconds % 60:D2}");
        amount.Content = string.Create(CultureInfo.InvariantCulture, $"{stamina.Value,2}/{stamina.MaxValue,-2}");
    }

    public static void SetPage(Text text, int current, int total) => text.Content = $"{current}/{total}";

    /// <summary>Fills a picture of five stars up to the rarity.</summary>
    public static void SetRarity(Picture image, RarityType rarity) => image.Fill = (int)rarity / (float)RarityType.UltraRare;

    /// <summary>Shows the star sprite of a rarity, which must be at least one star.</summary>
    public static void SetSmallRarityStars(Picture image, RarityType rarity)
    {
        image.Sprite = GlobalAssets.GetAssetArray<Sprite>("RarityStarSprites")![(int)rarity - 1];
        image.SetNativeSize();
    }

    public static void SetRarityStars(IReadOnlyList<Picture> stars, RarityType rarity)
    {
        for (var i = 0; i < stars.Count; i++)
            stars[i].Object.ActiveSelf = i < (int)rarity;
    }

    /// <summary>Shows the badge with an exclamation mark instead of a count.</summary>
    public static void SetExclBadge(GameObject badge, Text text)
    {
        badge.ActiveSelf = true;
        text.Content = Exclamation;
    }

    /// <summary>Shows a count. Zero hides the badge; more than 99 shows an exclamation mark.</summary>
    public static void SetBadge(GameObject badge, Text text, int count)
    {
        badge.ActiveSelf = count > 0;
        text.Content = count > MaxBadgeCount ? Exclamation : count.ToString(CultureInfo.InvariantCulture);
    }

    public static void SetPresentListImage(Picture image, Sprite on, Sprite off, int count) => image.Sprite = count > 0 ? on : off;

    /// <summary>Replaces the object's children with the guide character.</summary>
    public static void CreateDrRezo(GameObject root, Action<FlipbookAnimation>? animate = null) =>
        FlipbookHelper.Replace(root, FlipbookReference.DrRezo, animate);
}
