namespace Orvane.Server;

/// <summary>Daily bonuses, requested when the player opens the home screen.</summary>
internal sealed class LoginBonusEndpoints : Endpoints
{
    /// <summary>Returns today's bonus. The client adds it to the present box with a separate request.</summary>
    [Path("/login_bonuses/receive")]
    public object Receive()
    {
        var sheet = Records.All<LoginSheet>().FirstOrDefault(sheet => sheet.Kind == LoginSheet.SheetKind.Daily);
        if (sheet is null || !TryStamp(sheet, out var day))
            return new { };
        Player.User.LoginBonusUpdatedAt = Time;
        var index = day % sheet.Days.Length;
        return new
        {
            present = CreatePresent(sheet, index),
            sheetItems = sheet.Days.Select((_, at) => Describe(sheet, at)),
            sheetIndex = index,
            nextItem = Describe(sheet, (index + 1) % sheet.Days.Length),
        };
    }

    [Path("/limited_login_bonuses/start_dash_receive")]
    public object ReceiveStartDash()
    {
        var sheet = Records.All<LoginSheet>().FirstOrDefault(sheet => sheet.Kind == LoginSheet.SheetKind.StartDash);
        if (sheet is null || Player.LoginSheets.GetValueOrDefault(sheet.Id)?.Count >= sheet.Days.Length || !TryStamp(sheet, out var index))
            return new { };
        var present = CreatePresent(sheet, index);
        return new
        {
            name = sheet.Name,
            present = Player.AddPresent(present.FormTypeId, present.FormId, present.Amount, present.Description, Now),
            sheetItems = sheet.Days.Select((_, at) => Describe(sheet, at)),
            sheetIndex = index,
        };
    }

    [Path("/limited_login_bonuses/receive")]
    public object ReceiveLimited() => new { };

    [Path("/special_login_bonuses/receive")]
    public object ReceiveSpecial() => Array.Empty<object>();

    /// <summary>Adds today's stamp if it is due, and returns the previous stamp count in <paramref name="before"/>.</summary>
    private bool TryStamp(LoginSheet sheet, out int before)
    {
        if (!Player.LoginSheets.TryGetValue(sheet.Id, out var stamps))
            Player.LoginSheets[sheet.Id] = stamps = new Stamps();
        before = stamps.Count;
        if (Player.User.GameStatus != GameStatus.Play || IsToday(stamps.At))
            return false;
        stamps.Count++;
        stamps.At = Time;
        return true;
    }

    private Present CreatePresent(LoginSheet sheet, int index) => new()
    {
        FormTypeId = sheet.Days[index].Type,
        FormId = sheet.Days[index].Id,
        Amount = sheet.Days[index].Count,
        Description = $"{sheet.Name} {index + 1}日目",
        CreatedAt = Time,
    };

    private static object Describe(LoginSheet sheet, int index) => new
    {
        sheetId = sheet.Id,
        sheetIndex = index,
        rewardTypeId = sheet.Days[index].Type,
        rewardId = sheet.Days[index].Id,
        rewardCount = sheet.Days[index].Count,
    };
}
