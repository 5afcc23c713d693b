namespace Orvane.Testing;

public static class VirusScanner
{
    /// <summary>
    /// Reads a file for 0.2 s. Meanwhile, Windows refuses to rename, replace, delete or lock it. Other systems allow that, so nothing is
    /// read there.
    /// </summary>
    public static void Read(string file)
    {
        if (!OperatingSystem.IsWindows())
            return;
        var stream = new FileStream(file, FileMode.OpenOrCreate, FileAccess.Read, FileShare.ReadWrite);
        new Thread(() =>
        {
            Thread.Sleep(TimeSpan.FromSeconds(0.2));
            stream.Dispose();
        }).Start();
    }
}
