namespace Orvane.Bench;

/// <summary>One player's whole game: starts it for every sitting, and reports a failure with its day, activity and screen.</summary>
internal sealed class Journey(string folder, string pictures, int seed, Diary diary) : IDisposable
{
    private readonly Tour _tour = new("journey", new Desktop.Options { Data = folder, Tours = [], Pictures = pictures }, seed)
    {
        PlaysTutorial = true,
    };

    /// <summary>Plays until the ending or the end of the given day. Returns false after a failure.</summary>
    public bool TryPlay(int lastDay)
    {
        try
        {
            while (!diary.HasEnded && diary.NextDay <= lastDay)
                PlaySitting();
            return true;
        }
        catch (Exception error)
        {
            Report(error);
            return false;
        }
    }

    public void Dispose() => _tour.Dispose();

    private void PlaySitting()
    {
        var start = diary.BeginSitting();
        var random = new Random(seed * 1000 + diary.Sittings);
        _tour.Player.Host.Start(start, random.Next());
        using var _ = _tour.Player.Game.Enter();
        new Sitting(new Hand(_tour.Player), diary, random).Play();
        diary.EndSitting(_tour.Date - start);
    }

    private void Report(Exception error)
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
