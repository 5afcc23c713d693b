using System.Text.Json;
using Microsoft.Data.Sqlite;
using Orvane.Files;
using Orvane.Rooms;
using SQLitePCL;

namespace Orvane.Server;

/// <summary>
/// The game server as a function from request bytes to response bytes, called by the web host, tours and tests. A batch is
/// applied atomically. A repeated batch gets the stored response and is not applied again.
/// </summary>
public sealed class GameServer : IDisposable
{
    private const int Ok = 200;
    private const int SignatureRefused = 401;
    private const int UpdateForced = 403;
    private const int Failed = 500;
    private const int Maintenance = 503;
    private const string DiskFull = "ディスクの空き容量が足りないため、\nデータを保存できません。,fatal";
    private const string ServerDiskFull = "サーバーの" + DiskFull;
    private const string FolderLost = "データフォルダを開けませんでした。\nディスクの接続を確認してから、\n再接続してください。";

    // One batch must neither block the others for long nor take much memory. After any of these the rest stays unanswered, and the
    // client sends it again in its next batch.
    private const int MaxRequestsPerBatch = 500;
    private const int MaxResponseLength = 1 << 19;
    private static readonly TimeSpan MaxTimePerBatch = TimeSpan.FromSeconds(0.05);

    private static readonly TimeSpan BatchLifetime = TimeSpan.FromDays(1);
    private static readonly TimeSpan BackupInterval = TimeSpan.FromMinutes(5);

    /// <summary>How long an applied batch is recognised if an attacker records it on the network and sends it again.</summary>
    private static readonly TimeSpan BatchMemory = TimeSpan.FromDays(180);

    private readonly Lock _lock = new();
    private readonly ServerOptions _options;
    private readonly Cipher _cipher;
    private readonly Random _random;
    private readonly TransientState _transient = new();
    private readonly DatabaseFile? _file;
    private readonly FileStream? _folderLock;
    private Store? _store;
    private string? _owner;
    private long _backedUpAt;

    /// <exception cref="StartupException">The database cannot be opened, or another server uses its folder.</exception>
    public GameServer(ServerOptions options)
    {
        _options = options;
        _cipher = new Cipher(options.Keys);
        _random = new Random(options.Seed);
        if (options.Folder is { } folder)
        {
            _folderLock = LockFolder(folder);
            _file = new DatabaseFile(folder, options.Warn);
        }
        try
        {
            _store = OpenStore();
        }
        catch
        {
            _folderLock?.Dispose();
            throw;
        }
        var started = options.Clock.GetTimestamp();
        Rooms = new RoomService(() => options.Clock.GetElapsedTime(started).TotalSeconds, SignIn);
    }

    /// <summary>The server's public address.</summary>
    public Uri Address { get; set; } = new("http://localhost");

    public Faults Faults { get; } = new();

    /// <summary>Whether the database was found damaged or missing at the start.</summary>
    public bool WasRepaired => _file is { WasRepaired: true };

    /// <summary>The real-time room service for this server's players.</summary>
    public RoomService Rooms { get; }

    /// <summary>The open database. If it was lost, the next request opens it again.</summary>
    /// <exception cref="StartupException">It cannot be opened yet.</exception>
    private Store Store => _store ??= OpenStore(again: true);

    private DateTimeOffset Now => _options.Clock.GetLocalNow();
    private bool IsBackupDue => _options.Clock.GetElapsedTime(_backedUpAt) >= BackupInterval;

    /// <summary>Handles one HTTP request.</summary>
    /// <param name="path">The request path, such as "/users/ping.mpac".</param>
    /// <param name="method">The "X-HTTP-Method-Override" header: "Get" or "Post".</param>
    /// <param name="origin">The address that the client used and signed, if it may differ from <see cref="Address"/>.</param>
    public Reply Post(string path, string method, byte[] body, Uri? origin = null)
    {
        Reply reply;
        try
        {
            reply = Receive(path, method, body, origin);
        }
        catch (Exception error) when (error is SqliteException or StartupException)
        {
            lock (_lock)
            {
                Report(path, error);
                reply = Fail(Explain(error, Envelope.TryRead(_cipher, body)?.ClientId));
            }
        }
        return reply with { Runtime = reply.Runtime + Faults.Latency };
    }

    /// <summary>Returns the HTML of a web page, or null if the path has none.</summary>
    public string? Get(string path)
    {
        lock (_lock)
            return WebPages.Find(path, _options.Records, Store);
    }

    /// <summary>All signed-up players, read from the database.</summary>
    public IReadOnlyList<Player> Players
    {
        get
        {
            lock (_lock)
                return Store.Players();
        }
    }

    /// <summary>Saves a player that was changed outside a request, and tells the client to synchronise.</summary>
    public void Change(Player player)
    {
        lock (_lock)
        {
            player.IsOutOfStep = true;
            Store.Save(player);
        }
    }

    /// <summary>Gives a resource to all current and future players.</summary>
    public void Give(ResourceType type, int id, int amount)
    {
        lock (_lock)
        {
            _transient.Gifts.Add((type, id, amount));
            foreach (var player in Players)
            {
                player.Receive(type, id, amount, Now);
                Change(player);
            }
        }
    }

    /// <summary>
    /// Returns the account of the game that hosts this server, or null if it has to sign up. A game that has lost its account gets
    /// the one it used last. Only the hosting process can call this; no endpoint leads here.
    /// </summary>
    /// <param name="clientId">The id that the game has saved or will sign up with.</param>
    /// <param name="isStartingOver">Whether the player has chosen to leave the earlier account behind.</param>
    /// <exception cref="StartupException">The database cannot be written.</exception>
    public Credentials? FindOwner(string clientId, bool isStartingOver) => StartupException.Guard(_options.Folder ?? ".", () =>
    {
        lock (_lock)
        {
            var account = Store.FindAccount(clientId);
            if (account is null && !isStartingOver && Store.FindOwner() is { } previous)
                account = Store.FindAccount(previous);
            _owner = account?.ClientId ?? clientId;
            Store.SetOwner(_owner);
            return account is null ? null : new Credentials(account.ClientId, Convert.ToBase64String(account.Secret));
        }
    });

    /// <summary>Whether this device's account was transferred to another one.</summary>
    public bool HasMoved(string clientId)
    {
        lock (_lock)
            return Store.HasMoved(clientId);
    }

    public void Dispose()
    {
        lock (_lock)
        {
            if (_store is not null)
                BackUp(_store);
            _store?.Dispose();
            _folderLock?.Dispose();
        }
    }

    private static FileStream LockFolder(string folder) => StartupException.Guard(folder, () =>
    {
        Directory.CreateDirectory(folder);
        return Retry.WhileLocked(
            () => new FileStream(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
    });

    private RoomIdentity? SignIn(Hello hello, byte[] nonce)
    {
        lock (_lock)
        {
            return _options.HasRooms && Store.FindAccount(hello.ClientId) is { } account
                && new RoomCredentials(account.ClientId, account.Secret).Verify(nonce, hello.Proof)
                && Store.Load(account.PlayerId) is { User: var user }
                    ? new RoomIdentity(user.Id, user.Code)
                    : null;
        }
    }

    private Reply Receive(string path, string method, byte[] body, Uri? origin)
    {
        // Decoding and verifying take longer the more is sent, so they must not keep the other players waiting for the lock.
        if (Envelope.TryRead(_cipher, body) is not { } envelope)
            return Fail();
        var address = new Uri(origin ?? Address, path).AbsoluteUri;
        var secret = new[] { FindAccount(envelope.ClientId)?.Secret, _cipher.DefaultSecret }
            .FirstOrDefault(secret => secret is not null && envelope.IsSigned(method.ToUpperInvariant(), address, secret));
        var requests = secret is null ? null : envelope.Open(_cipher, secret, MaxRequestsPerBatch);
        lock (_lock)
        {
            var account = Store.FindAccount(envelope.ClientId);
            if (secret is not null && account is not null && account.Secret.AsSpan().SequenceEqual(secret))
                return Handle(envelope, requests, account);
            // A device that has never used its secret may have missed the response that carried it.
            if (secret == _cipher.DefaultSecret && account is not { IsConfirmed: true })
                return Handle(envelope, requests, account: null);

            Log(Batch.NameOf(account), [path], "signature refused");
            return new Reply(SignatureRefused, []);
        }
    }

    private Account? FindAccount(string clientId)
    {
        lock (_lock)
            return Store.FindAccount(clientId);
    }

    /// <param name="requests">Null if they cannot be read.</param>
    /// <param name="account">Null if the device has yet to sign up.</param>
    private Reply Handle(Envelope envelope, BatchedRequest[]? requests, Account? account)
    {
        if (requests is null)
            return Fail();
        string[] paths = [.. requests.Select(request => request.Path)];
        var fault = Faults.Take(paths);
        switch (fault?.Kind)
        {
            case Faults.Kind.ServerError:
                return Fail();
            case Faults.Kind.Maintenance:
                return Fail("ただいまメンテナンス中です。\nネコと一緒に、少しだけお待ちください。", Maintenance);
            case Faults.Kind.ForcedUpdate:
                return Fail("新しいバージョンがあります。\n更新してから、もう一度どうぞ。", UpdateForced);
            case Faults.Kind.Unreachable:
                return new Reply(0, []);
            case Faults.Kind.WrongSignature:
                return new Reply(SignatureRefused, []);
        }

        var reply = Apply(envelope, account, requests, paths, fault?.Kind == Faults.Kind.Restart);
        return fault?.Kind switch
        {
            Faults.Kind.DropReply or Faults.Kind.Restart => reply with { IsLost = true },
            Faults.Kind.Late => reply with { Runtime = fault.Delay },
            Faults.Kind.Garbage => reply with { Body = [.. reply.Body.Reverse()] },
            _ => reply,
        };
    }

    private Reply Apply(Envelope envelope, Account? account, BatchedRequest[] requests, string[] paths, bool simulateCrash)
    {
        var batch = new Batch(Store, _cipher, _random, Now, account)
        {
            ClientId = envelope.ClientId,
            ClientVersion = envelope.Version,
            Transient = _transient,
            RoomDirectory = _transient.RoomDirectory,
            RoomService = Rooms,
            Options = _options,
        };
        var at = 0;
        Store.Begin();
        try
        {
            if (Store.FindResponse(envelope.ClientId, envelope.Transaction) is { } stored)
            {
                Log(batch.Sender, paths, "repeated: sent the stored response");
                return stored.Length > 0 ? Reply(JsonSerializer.Deserialize<string[]>(stored)!, batch.IsOutOfStep) : Fail();
            }
            if (Store.IsNonceUsed(envelope.ClientId, envelope.Nonce))
            {
                Log(batch.Sender, paths, "refused: nonce already used");
                return Fail();
            }

            batch.Confirm();
            var responses = new List<string>();
            var started = _options.Clock.GetTimestamp();
            for (var length = 0; at < requests.Length && length < MaxResponseLength; at++)
            {
                if (at > 0 && _options.Clock.GetElapsedTime(started) > MaxTimePerBatch)
                    break;
                if (simulateCrash && at >= requests.Length / 2)
                    throw new OperationCanceledException();
                responses.Add(Router.Invoke(batch, paths[at], requests[at].Parameters));
                length += responses[at].Length;
            }
            Commit(batch, envelope, responses);
            Log(batch.Sender, paths[..at], "ok");
            if (IsBackupDue)
                BackUp(Store);
            // The rest of the requests may be a synchronisation.
            return Reply(responses, batch.IsOutOfStep && at == requests.Length);
        }
        catch (OperationCanceledException)
        {
            if (_file is not null)
                Close();
            return new Reply(Failed, []);
        }
        catch (Exception error)
        {
            return Reject(batch, error, attempted: paths[..Math.Min(at + 1, paths.Length)]);
        }
        finally
        {
            _store?.Rollback();
        }
    }

    /// <summary>Stores the batch's changes in the same transaction as the responses that a repetition gets.</summary>
    private void Commit(Batch batch, Envelope envelope, List<string> responses)
    {
        batch.Save();
        Store.ForgetBatches(envelope.ClientId, before: (Now - BatchLifetime).ToUnixTimeSeconds());
        if (IsBackupDue)
            Store.ForgetOldBatches(before: (Now - BatchMemory).ToUnixTimeSeconds());
        Store.AddBatch(
            envelope.ClientId, envelope.Transaction, envelope.Nonce,
            Now.ToUnixTimeSeconds(), JsonSerializer.Serialize(responses, Wire.JsonOptions));
        Store.Commit();
        _transient.RoomDirectory = batch.RoomDirectory;
    }

    private Reply Reject(Batch batch, Exception error, string[] attempted)
    {
        Store.Rollback();
        if (error is not Refusal refusal)
        {
            Log(batch.Sender, attempted, $"failed: {error.Message}");
            Report($"{batch.Sender} {attempted.LastOrDefault()}", error);
            return Fail(Explain(error, batch.ClientId));
        }
        // The client's state differs from the server's, so it must synchronise.
        batch.MarkOutOfStep();
        refusal.AfterRollback?.Invoke();
        Log(batch.Sender, attempted, $"refused: {refusal.InnerException?.Message ?? refusal.Message}");
        return Fail(refusal.Message + ",cancel", synchronize: batch.IsOutOfStep);
    }

    /// <summary>Prints an unexpected error on the server's console. If the database is lost, the next request opens it again.</summary>
    private void Report(string request, Exception error)
    {
        var cause = IsDiskFull(error) ? "The server's disk is full, so nothing can be saved."
            : error is StartupException ? error.Message
            : $"{error}";
        _options.Warn($"{Now:yyyy-MM-dd HH:mm:ss} {request} failed: {cause}");
        if (_file is null || _store is null || !Store.IsLost(error))
            return;
        // If the file was replaced, the open one still holds the latest progress, and the new one will take it from the backup.
        BackUp(_store);
        Close();
    }

    /// <summary>What the player is told about an unexpected error. Only the owner of the folder can do something about it.</summary>
    private string Explain(Exception error, string? clientId)
    {
        var isOwner = clientId == _owner;
        return IsDiskFull(error) ? isOwner ? DiskFull : ServerDiskFull
            : isOwner && (error is StartupException || Store.IsLost(error)) ? FolderLost
            : Refusal.Unreadable;
    }

    private static bool IsDiskFull(Exception error) =>
        error is SqliteException { SqliteErrorCode: raw.SQLITE_FULL } or StartupException { Problem: StartupProblem.DiskFull };

    private void Close()
    {
        _store?.Dispose();
        _store = null;
    }

    private Store OpenStore(bool again = false) => StartupException.Guard(_options.Folder ?? ".", () =>
    {
        var store = _file?.Open() ?? Store.Open(file: null);
        try
        {
            store.SetKeys(_options.Keys.ToText());
            Neighbours.Install(store, Now);
            if (again)
                MarkOutOfStep(store);
            BackUp(store);
            return store;
        }
        catch
        {
            store.Dispose();
            throw;
        }
    });

    /// <summary>The new file can hold progress from another computer, which the running games do not know.</summary>
    private static void MarkOutOfStep(Store store)
    {
        store.Begin();
        foreach (var player in store.Players())
        {
            player.IsOutOfStep = true;
            store.Save(player);
        }
        store.Commit();
    }

    private void BackUp(Store store)
    {
        _file?.BackUp(store);
        _backedUpAt = _options.Clock.GetTimestamp();
    }

    private Reply Reply(IReadOnlyList<string> responses, bool synchronize) => Reply(Ok, responses, message: "", synchronize);

    private Reply Fail(string message = Refusal.Unreadable, int status = Failed, bool synchronize = false) =>
        Reply(status, [], message, synchronize);

    private Reply Reply(int status, IReadOnlyList<string> responses, string message, bool synchronize) =>
        new(status, Envelope.PackResponse(_cipher, responses, message, Now.ToUnixTimeSeconds(), _options.AssetVersion, synchronize));

    private void Log(string player, string[] paths, string outcome)
    {
        foreach (var path in paths)
            _options.Log?.Invoke($"{Now:yyyy-MM-dd HH:mm:ss} {player} {path} {outcome}");
    }
}
