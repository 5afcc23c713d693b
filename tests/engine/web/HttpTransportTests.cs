/*
 * Tests HttpTransport against a tiny HTTP server on the loopback interface. The constructor starts
 * the listener, Accept hands each connection to Serve on a task of its own, and Serve answers
 * requests with an empty 200 reply while recording their first lines in _requestLines. A test can
 * limit the answers per connection to make connections die, and must set that limit before it
 * sends anything.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using WebRequest = Orvane.Engine.WebRequest;

namespace Orvane.Tests;

public sealed class HttpTransportTests : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free port.
    /// </summary>
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly List<string> _requestLines = [];
    private readonly Uri _address;

    /// <summary>Requests that a connection answers before the next one breaks it.</summary>
    private int _answersPerConnection = int.MaxValue;

    public HttpTransportTests()
    {
        _listener.Start();
        // The chosen port is known only after Start, so the address cannot be built earlier.
        _address = new Uri($"http://{_listener.LocalEndpoint}/");
        _ = Task.Run(Accept);
    }

    [Fact]
    public void A_request_on_a_connection_that_has_died_is_sent_again_on_a_new_one()
    {
        _answersPerConnection = 1;
        using var transport = new HttpTransport(_address);
        // The query is lazy: the three requests are sent one after another while Assert.Equal
        // enumerates it, before the transport is disposed.
        var statuses = Enumerable.Range(0, 3).Select(_ => transport.Send(new WebRequest(_address, [1]), CancellationToken.None).Status);
        Assert.Equal([200, 200, 200], statuses);
    }

    [Fact]
    public void Only_a_remote_server_is_reached_through_a_proxy()
    {
        // The default proxy belongs to the whole process, so it must be put back even if an
        // assertion fails.
        var before = HttpClient.DefaultProxy;
        HttpClient.DefaultProxy = new WebProxy(_address);
        try
        {
            foreach (var server in new[] { _address, new Uri("http://sky.example/") })
            {
                using var transport = new HttpTransport(server);
                Assert.Equal(200, transport.Send(new WebRequest(server), CancellationToken.None).Status);
            }
        }
        finally
        {
            HttpClient.DefaultProxy = before;
        }
        // Both requests reach the same listener. A client names the full URI when it talks to a
        // proxy and only the path when it talks to the server itself.
        Assert.Equal(["GET / HTTP/1.1", "GET http://sky.example/ HTTP/1.1"], _requestLines);
    }

    public void Dispose() => _listener.Dispose();

    private void Accept()
    {
        try
        {
            while (true)
                Serve(_listener.AcceptTcpClient());
        }
        catch (SocketException)
        {
            // The test is over.
        }
    }

    private void Serve(TcpClient client) => Task.Run(() =>
    {
        using (client)
        {
            // With a linger time of zero, closing resets the connection instead of ending it in an
            // orderly way.
            client.LingerState = new LingerOption(true, 0);
            var stream = client.GetStream();
            var buffer = new byte[4096];
            for (var answers = 0; ; answers++)
            {
                var request = "";
                while (!request.Contains("\r\n\r\n", StringComparison.Ordinal))
                {
                    if (stream.Read(buffer) is not (> 0 and var count))
                        return;
                    request += Encoding.Latin1.GetString(buffer, 0, count);
                }
                // The request has been read but gets no answer. With a limit of 1, the first
                // request is answered and the second finds its connection broken.
                if (answers == _answersPerConnection)
                    return;
                // Recorded before the reply is sent, so the line is in the list by the time Send
                // returns.
                _requestLines.Add(request.Split("\r\n")[0]);
                stream.Write("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n"u8);
            }
        }
    });
}
