using Orvane.Calendar;

namespace Orvane.Server;

/// <summary>The four login bonuses, requested when the player first opens the home screen on a day.</summary>
internal sealed class LoginBonusEndpoints : Endpoints
{
    private const string SpecialTemplate = "login/guide.prefab";

    /// <summary>The client follows this bonus, unlike the others, with a request to add its present.</summary>
    [Path("/login_bonuses/receive")]
    public object Receive()
    {
        if (Stamp(LoginSheet.SheetKind.Daily) is not { } reply)
            return new { };
        Player.User.LoginBonusUpdatedAt = Time;
        Player.UnclaimedPresentIds.Add(reply.Present.PresentId);
        return reply;
    }

    [Path("/limited_login_bonuses/start_dash_receive")]
    public object ReceiveStartDash() => Stamp(LoginSheet.SheetKind.StartDash) ?? (object)new { };

    [Path("/limited_login_bonuses/receive")]
    public object ReceiveLimited() => Stamp(LoginSheet.SheetKind.Limited) ?? (object)new { };

    [Path("/special_login_bonuses/receive")]
    public object ReceiveSpecial()
    {
        var granted = new List<object>();
        foreach (var sheet in OpenSheets(LoginSheet.SheetKind.Special))
        {
            if (TryStamp(sheet, limit: 1) is null)
                continue;
            granted.Add(new
            {
                bonus = new { prefab = SpecialTemplate, title = sheet.Name, bonusId = sheet.Id },
                presents = Array.ConvertAll(sheet.Days, gift => Player.AddPresent(gift.Type, gift.Id, gift.Count, sheet.Name, Now)),
                sheet.Animations,
            });
        }
        return granted;
    }

    private IEnumerable<LoginSheet> OpenSheets(LoginSheet.SheetKind kind) =>
        Records.All<LoginSheet>().Where(sheet => sheet.Kind == kind && PeriodOf(sheet.When).IsOpen);

    /// <summary>Stamps the open sheet of a kind and adds the day's present. Returns null if no stamp is due.</summary>
    private SheetReply? Stamp(LoginSheet.SheetKind kind)
    {
        var repeats = kind == LoginSheet.SheetKind.Daily;
        if (OpenSheets(kind).FirstOrDefault() is not { Days: var days } sheet
            || TryStamp(sheet, repeats ? int.MaxValue : days.Length) is not { } before)
            return null;
        var index = before % days.Length;
        var present = Player.AddPresent(days[index].Type, days[index].Id, days[index].Count, $"{sheet.Name} {index + 1}日目", Now);
        SheetItem[] items = [.. days.Select((day, at) => new SheetItem(sheet.Id, at, day.Type, day.Id, day.Count))];
        var next = repeats ? (index + 1) % days.Length : index + 1;
        return new SheetReply(
            sheet.Name, present, items, index, IsOpenTomorrow(sheet.When) ? items.ElementAtOrDefault(next) : null);
    }

    private bool IsOpenTomorrow(Recurrence when) =>
        PeriodOf(when).EndedAt is var end && (end == 0 || Batch.DateOf(end) > Now.Date);

    /// <summary>Adds today's stamp and returns the number of earlier ones, or null if it is not due. Each window starts afresh.</summary>
    private int? TryStamp(LoginSheet sheet, int limit)
    {
        var beganAt = PeriodOf(sheet.When).BeganAt;
        // Earlier versions did not store the window.
        if (Player.LoginSheets.GetValueOrDefault(sheet.Id) is { BeganAt: 0 } stored && stored.At >= beganAt)
            stored.BeganAt = beganAt;
        var stamps = Player.ProgressIn(beganAt, sheet.Id, Player.LoginSheets);
        if (Player.User.GameStatus != GameStatus.Play || IsToday(stamps.At) || stamps.Count >= limit)
            return null;
        stamps.At = Time;
        return stamps.Count++;
    }

    private sealed record SheetItem(int SheetId, int SheetIndex, ResourceType RewardTypeId, int RewardId, int RewardCount);

    private sealed record SheetReply(string Name, Present Present, SheetItem[] SheetItems, int SheetIndex, SheetItem? NextItem);
}
