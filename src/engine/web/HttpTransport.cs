using System.Net;

namespace Orvane.Engine;

/// <summary>Sends requests over the real network.</summary>
public sealed class HttpTransport(bool usesProxy = true) : IHttpTransport, IDisposable
{
    // No time-out here: the caller decides how long to wait.
    private readonly HttpClient _client = new(new SocketsHttpHandler
    {
        AllowAutoRedirect = false,
        UseCookies = false,
        UseProxy = usesProxy,
        ConnectTimeout = TimeSpan.FromSeconds(30),
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    public bool IsConnected => System.Net.NetworkInformation.NetworkInterface.GetIsNetworkAvailable();

    public WebReply Send(WebRequest request, CancellationToken aborted)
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

        try
        {
            using var response = _client.Send(message, aborted);
            using var body = new MemoryStream();
            response.Content.ReadAsStream(aborted).CopyTo(body);
            return new WebReply((int)response.StatusCode, body.ToArray())
            {
                Headers = response.Headers.Concat(response.Content.Headers)
                    .ToDictionary(header => header.Key, header => string.Join(", ", header.Value), StringComparer.OrdinalIgnoreCase),
                Error = response.StatusCode == HttpStatusCode.OK ? "" : response.ReasonPhrase ?? "",
            };
        }
        catch (Exception error) when (error is HttpRequestException or IOException or OperationCanceledException)
        {
            return WebReply.NoConnection(error.Message);
        }
    }

    public void Dispose() => _client.Dispose();
}
