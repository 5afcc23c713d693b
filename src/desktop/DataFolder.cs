using System.Security.Cryptography;
using System.Text;
using Orvane.Files;
using Orvane.Server;
using static System.IO.Path;

namespace Orvane.Desktop;

/// <summary>The game's data folder, locked so that only one process uses it at a time.</summary>
internal sealed class DataFolder : IDisposable
{
    private const string KeyFile = "logo";
    private const string Preferences = "preferences";

    private readonly FileStream _lock;
    private readonly string _root;

    private DataFolder(string root, ServerKeys? remote)
    {
        _root = root;
        Directory.CreateDirectory(root);
        _lock = Retry.WhileLocked(
            () => new FileStream(Combine(root, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        try
        {
            Path = remote is null || remote == ServerKeys.Find(ServerPath) ? root : OpenRemoteFolder(remote);
            var keyFile = Combine(Path, KeyFile);
            // Without its key file, the game can read no save, and show no dialog about it.
            if (File.Exists(keyFile))
                StartupException.GuardRead(keyFile, () => File.ReadAllBytes(keyFile));
            else
                CheckFreeSpace();
        }
        catch
        {
            _lock.Dispose();
            throw;
        }
    }

    /// <summary>The folder with the account, saved records and downloads that belong to the server in use.</summary>
    public string Path { get; }

    /// <summary>The folder of the hosted server.</summary>
    public string ServerPath => Combine(_root, "server");

    /// <param name="remote">The keys of the remote server to play on, or null for the hosted one.</param>
    /// <exception cref="StartupException">The folder is in use or cannot be written.</exception>
    public static DataFolder Open(string path, ServerKeys? remote = null) =>
        StartupException.Guard(path, () => new DataFolder(GetFullPath(path), remote));

    public void Dispose() => _lock.Dispose();

    /// <summary>A server is identified by its keys, because its address can change.</summary>
    private string OpenRemoteFolder(ServerKeys keys)
    {
        var servers = Combine(_root, "servers");
        var folder = Combine(servers, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(keys.Key)), 0, 8));
        // Earlier versions kept a remote server's account in the root, where it is the only one if no server was ever hosted.
        var hasOldLayout = !Directory.Exists(servers) && !Directory.Exists(ServerPath)
            && File.Exists(Combine(_root, KeyFile)) && Directory.Exists(Combine(_root, Preferences));
        Directory.CreateDirectory(folder);
        if (hasOldLayout)
        {
            Retry.WhileLocked(() => File.Move(Combine(_root, KeyFile), Combine(folder, KeyFile)));
            Retry.WhileLocked(() => Directory.Move(Combine(_root, Preferences), Combine(folder, Preferences)));
        }
        return folder;
    }

    /// <summary>A first start must write its key file before the game can show any dialog.</summary>
    private void CheckFreeSpace()
    {
        using var probe = File.Create(Combine(Path, "probe"), bufferSize: 0, FileOptions.DeleteOnClose);
        probe.Write(new byte[64 << 10]);
    }
}
