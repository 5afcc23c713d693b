using System.Globalization;
using System.Net;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Extensions.FileProviders;
using Orvane.Rooms;

namespace Orvane.Server;

/// <summary>Serves a <see cref="GameServer"/> over HTTP, its room service at "/rooms" and the assets under "/assets".</summary>
public sealed class WebHost : IDisposable
{
    /// <summary>Thousands of requests, which pile up in the client while the server is out of reach.</summary>
    private const int MaxBatchBytes = 1 << 19;

    private static readonly TimeSpan RoomTickInterval = TimeSpan.FromSeconds(0.25);

    /// <summary>Hardly any batch is larger. Those that are wait for each other, so that they cannot fill the memory together.</summary>
    private const int LargeBatchBytes = 64 << 10;

    private readonly WebApplication _application;
    private readonly Timer _roomTicks;

    private WebHost(WebApplication application, RoomService rooms)
    {
        _application = application;
        _roomTicks = new Timer(_ => rooms.Tick(), null, RoomTickInterval, RoomTickInterval);
    }

    /// <param name="address">Where to listen. Port 0 picks a free port, which is stored in the server's address.</param>
    /// <param name="assets">The asset folder, or null to serve no assets.</param>
    /// <param name="ownAddress">A second address, for the game in this process.</param>
    /// <exception cref="StartupException">The address cannot be used.</exception>
    public static WebHost Start(GameServer server, Uri address, string? assets = null, Uri? ownAddress = null)
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = MaxBatchBytes;
            Listen(kestrel, address);
            if (ownAddress is not null && ownAddress != address)
                Listen(kestrel, ownAddress);
        });
        builder.Services.AddSingleton<IHostLifetime, PassiveLifetime>();
        var application = builder.Build();
        if (Directory.Exists(assets))
        {
            application.UseStaticFiles(new StaticFileOptions
            {
                RequestPath = AssetFolder.UrlPath,
                FileProvider = new PhysicalFileProvider(Path.GetFullPath(assets)),
                ServeUnknownFileTypes = true,
            });
        }
        application.UseWebSockets();
        application.Map(WebSocketPump.UrlPath, rooms => rooms.Run(context => ServeRoomSocket(server.Rooms, context)));
        var largeBatches = new SemaphoreSlim(1);
        application.Run(context => Handle(server, largeBatches, context));
        StartupException.Guard(address.AbsoluteUri, () =>
        {
            try
            {
                application.Start();
                return application;
            }
            catch
            {
                ((IDisposable)application).Dispose();
                throw;
            }
        });
        server.Address = new UriBuilder(address) { Port = new Uri(application.Urls.First()).Port }.Uri;
        return new WebHost(application, server.Rooms);
    }

    public void Dispose()
    {
        _roomTicks.Dispose();
        ((IDisposable)_application).Dispose();
    }

    private static void Listen(KestrelServerOptions kestrel, Uri address)
    {
        if (address.IsLoopback)
            kestrel.Listen(IPAddress.Loopback, address.Port);
        else if (IPAddress.TryParse(address.Host, out var ip))
            kestrel.Listen(ip, address.Port);
        else
            kestrel.ListenAnyIP(address.Port);
    }

    private static async Task ServeRoomSocket(RoomService rooms, HttpContext context)
    {
        if (!context.WebSockets.IsWebSocketRequest)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }
        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        var pump = new WebSocketPump();
        var peer = rooms.Open(pump.Send, pump.Close);
        try
        {
            await pump.Run(socket, RoomLimits.MaxMessageBytes, message => rooms.Receive(peer, message));
        }
        finally
        {
            rooms.Close(peer);
        }
    }

    private static Task ServePage(string? html, HttpResponse response)
    {
        response.StatusCode = html is null ? StatusCodes.Status404NotFound : StatusCodes.Status200OK;
        response.ContentType = "text/html; charset=utf-8";
        return response.WriteAsync(html ?? WebPages.Missing);
    }

    private static async Task Handle(GameServer server, SemaphoreSlim largeBatches, HttpContext context)
    {
        if (!HttpMethods.IsPost(context.Request.Method))
        {
            await ServePage(server.Get(context.Request.Path), context.Response);
            return;
        }
        var started = TimeProvider.System.GetTimestamp();
        var body = new MemoryStream();
        await context.Request.Body.CopyToAsync(body, context.RequestAborted);
        // A client signs the address as it knows it, which may be another name of this machine.
        Uri.TryCreate($"{context.Request.Scheme}://{context.Request.Host}", UriKind.Absolute, out var origin);
        var isLarge = body.Length > LargeBatchBytes;
        if (isLarge)
            await largeBatches.WaitAsync(context.RequestAborted);
        Reply reply;
        try
        {
            reply = server.Post(context.Request.Path, context.Request.Headers["X-HTTP-Method-Override"].ToString(), body.ToArray(), origin);
        }
        finally
        {
            if (isLarge)
                largeBatches.Release();
        }
        if (reply.IsLost || reply.Status == 0)
        {
            context.Abort();
            return;
        }
        await Task.Delay(reply.Runtime, context.RequestAborted);
        context.Response.StatusCode = reply.Status;
        context.Response.Headers["X-Runtime"] =
            TimeProvider.System.GetElapsedTime(started).TotalSeconds.ToString("F6", CultureInfo.InvariantCulture);
        context.Response.ContentLength = reply.Body.Length;
        await context.Response.Body.WriteAsync(reply.Body, context.RequestAborted);
    }

    /// <summary>A host lifetime that ignores process signals, which the owning program handles.</summary>
    private sealed class PassiveLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
