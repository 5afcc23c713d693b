namespace Orvane.Bench;

/// <summary>One player's whole game: starts it for every sitting, and reports a failure with its day, activity and screen.</summary>
internal sealed class Journey(Plan plan, string folder, string pictures, Diary diary) : IDisposable
{
    /// <summary>A journey that has not reached the ending by this day has stalled.</summary>
    private const int MaxDays = 30;

    private readonly Tour _tour = new("journey", new Desktop.Options { Data = folder, Tours = [], Pictures = pictures }, plan.Seed)
    {
        PlaysTutorial = true,
    };

    private bool IsOver => plan.LastDay is { } lastDay ? diary.NextDay > lastDay : diary.EndingDay is not null;

    /// <summary>Plays and prints the report. Returns false after a failure.</summary>
    public bool TryPlay()
    {
        try
        {
            while (!IsOver)
                PlaySitting();
            return true;
        }
        catch (Exception error)
        {
            PrintFailure(error);
            return false;
        }
        finally
        {
            Report.PrintTotals(diary);
        }
    }

    public void Dispose() => _tour.Dispose();

    private void PlaySitting()
    {
        var start = diary.BeginSitting();
        if (diary is { EndingDay: null, Day: > MaxDays })
            throw new TourException($"The ending was not reached in {MaxDays} days.");
        var random = new Random(plan.Seed * 1000 + diary.Sittings);
        _tour.Player.Host.Start(start, random.Next());
        using var _ = _tour.Player.Game.Enter();
        new Sitting(plan, new Hand(_tour.Player), diary, random).Play();
        diary.EndSitting(_tour.Date - start);
        if (diary.IsEvening || IsOver)
            Report.PrintDay(diary);
    }

    private void PrintFailure(Exception error)
    {
        var message = error is TourException or InputDriverException ? error.Message : error.ToString();
        Console.WriteLine($"FAILED on day {diary.Day}, in \"{diary.Activity}\": {message}");
        if (!_tour.Player.IsStarted)
            return;
        using var _ = _tour.Player.Game.Enter();
        _tour.TakePicture("journey-failed");
        Console.WriteLine($"Screen: {Hand.Front?.GetType().Name}. Picture: {_tour.Pictures[^1]}");
    }
}
