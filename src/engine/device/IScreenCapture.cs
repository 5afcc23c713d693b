namespace Orvane.Engine;

/// <summary>Saves screenshots.</summary>
public interface IScreenCapture
{
    /// <summary>Captures the screen as it is now into a PNG file in the game's data folder.</summary>
    /// <param name="done">Called in a later frame with the file's full path once it is written, or with null on failure.</param>
    void Capture(Game game, string fileName, Action<string?> done);
}

internal sealed class FileScreenCapture : IScreenCapture
{
    public static readonly FileScreenCapture Instance = new();

    public void Capture(Game game, string fileName, Action<string?> done)
    {
        game.Layout.Run();
        var png = game.Drawing.CapturePng();
        game.Jobs.Run(Write, (path, error) =>
        {
            if (error is not null)
                game.Log.Warning($"The screenshot could not be saved: {error.Message}");
            if (done.IsAlive())
                done(path);
        });

        string Write()
        {
            game.Data.Write(fileName, png, isReplaceable: true);
            return game.Data.PathOf(fileName);
        }
    }
}
