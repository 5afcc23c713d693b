using System.Net;

namespace Orvane.Engine;

/// <summary>Sends requests over the real network.</summary>
/// <param name="server">The server that all requests go to.</param>
public sealed class HttpTransport(Uri server) : IHttpTransport, IDisposable
{
    /// <summary>
    /// An idle connection may die without a sign when a machine sleeps, changes its address or is forgotten by a router. A request on it
    /// would wait for its time-out.
    /// </summary>
    private static readonly TimeSpan IdleTimeout = TimeSpan.FromSeconds(2);

    private readonly HttpClient _client = CreateClient(server);

    public bool IsConnected => server.IsLoopback || System.Net.NetworkInformation.NetworkInterface.GetIsNetworkAvailable();

    /// <inheritdoc/>
    /// <remarks>If the connection breaks, the request is sent once more, so the server must recognise a repeated one.</remarks>
    public WebReply Send(WebRequest request, CancellationToken aborted)
    {
        try
        {
            try
            {
                return Send(_client, request, aborted);
            }
            catch (HttpRequestException error) when (error.InnerException is IOException)
            {
                // The other idle connections have probably died too.
                using var client = CreateClient(server);
                return Send(client, request, aborted);
            }
        }
        catch (Exception error) when (error is HttpRequestException or IOException or OperationCanceledException)
        {
            return WebReply.NoConnection(error.Message);
        }
    }

    public void Dispose() => _client.Dispose();

    private static HttpClient CreateClient(Uri server) => new(new SocketsHttpHandler
    {
        AllowAutoRedirect = false,
        UseCookies = false,
        // For a proxy, a loopback address is the proxy itself.
        UseProxy = !server.IsLoopback,
        ConnectTimeout = TimeSpan.FromSeconds(30),
        PooledConnectionIdleTimeout = IdleTimeout,
    })
    {
        // The caller decides how long to wait.
        Timeout = Timeout.InfiniteTimeSpan,
    };

    private static WebReply Send(HttpClient client, WebRequest request, CancellationToken aborted)
    {
        using var message = new HttpRequestMessage(request.Body is null ? HttpMethod.Get : HttpMethod.Post, request.Address);
        if (request.Body is not null)
            message.Content = new ByteArrayContent(request.Body);
        foreach (var (name, value) in request.Headers)
        {
            // Content headers are rejected by the request and must be set on its content.
            if (!message.Headers.TryAddWithoutValidation(name, value))
                message.Content?.Headers.TryAddWithoutValidation(name, value);
        }

        using var response = client.Send(message, aborted);
        using var body = new MemoryStream();
        response.Content.ReadAsStream(aborted).CopyTo(body);
        return new WebReply((int)response.StatusCode, body.ToArray())
        {
            Headers = response.Headers.Concat(response.Content.Headers)
                .ToDictionary(header => header.Key, header => string.Join(", ", header.Value), StringComparer.OrdinalIgnoreCase),
            Error = response.StatusCode == HttpStatusCode.OK ? "" : response.ReasonPhrase ?? "",
        };
    }
}
