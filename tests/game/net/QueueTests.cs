/*
 * Exercises the request queue of Net against a scripted server, frame by frame. Add only queues a
 * request; Request with a level decides whether and how the queue is sent, and Step or Run lets
 * batches travel and callbacks run. LoggingNet and the request callbacks write to one shared log,
 * so most tests compare a single string that fixes the order of overlay, callback, error and
 * completion events. The recorded batches show what went out and under which transaction id. A
 * test changes the server's behaviour by replacing Respond between steps.
 */
using Orvane.Nets;
using static Orvane.Net;

namespace Orvane.Tests;

public sealed class QueueTests : IDisposable
{
    private readonly TestGame _test = TestGame.Empty();
    private readonly FakeServer _server = new();
    private readonly LoggingNet _net;
    private readonly List<string> _log;

    /// <summary>
    /// The transport is replaced before the queue exists, so no request of these tests can reach
    /// another server. _log is the very list that LoggingNet writes to, so clearing it clears both.
    /// </summary>
    public QueueTests()
    {
        _test.Game.Web.Transport = _server;
        _net = new GameObject("net").Add<LoggingNet>();
        _log = _net.Log;
    }

    /// <summary>
    /// The batch goes to /b, the first POST in it, although /a was queued first. The overlay closes
    /// before the callbacks run, and the Next action waits for all three of them, even though it
    /// was chained to a.
    /// </summary>
    [Fact]
    public void Queued_requests_are_sent_in_one_batch_and_complete_in_order()
    {
        Add("a").Next(() => _log.Add("next"));
        Add("b", Method.Post);
        Add("c", Method.Post).Request(RequestingLevel.Must);
        _test.Step(3);

        var batch = Assert.Single(_server.Batches);
        Assert.Equal(("/b", "/a /b /c"), (batch.Address, string.Join(' ', batch.Paths)));
        Assert.Equal(["GET", "POST", "POST"], batch.Requests.Select(request => request["method"]));
        Assert.Equal("show close a b c next completed", Log());
    }

    /// <summary>
    /// Request(Must) opens the overlay at once, while the silent batch of a is still under way.
    /// That is why "show" comes before "a", and why b needs a second batch with an id of its own.
    /// </summary>
    [Fact]
    public void Requests_queued_during_a_batch_are_sent_right_after_it()
    {
        Add("a").Request(RequestingLevel.Should);
        Add("b").Next(() => _log.Add("next")).Request(RequestingLevel.Must);
        _test.Step(4);
        Assert.Equal(["/a", "/b"], _server.Batches.Select(batch => batch.Paths.Single()));
        Assert.Equal(2, _server.Batches.Select(batch => batch.Id).Distinct().Count());
        // The overlay opened for the second batch stays up while the first completes.
        Assert.Equal("show a completed close b next completed", Log());
    }

    /// <summary>
    /// Ten May requests stay in the queue; the eleventh releases all of them in one batch of 11
    /// paths.
    /// </summary>
    [Fact]
    public void May_requests_are_held_until_more_than_ten_are_queued()
    {
        for (var i = 0; i < 10; i++)
            Add("a").Request(RequestingLevel.May);
        _test.Step(3);
        Assert.Empty(_server.Batches);
        Add("a").Request(RequestingLevel.May);
        _test.Step(3);
        Assert.Equal(11, Assert.Single(_server.Batches).Paths.Length);
    }

    /// <summary>Runs at time scale 0, because time-outs must follow the real clock.</summary>
    [Fact]
    public void A_timed_out_batch_is_resent_with_the_same_transaction_id()
    {
        _test.Game.Time.Scale = 0;
        _server.Respond = _ => FakeServer.Lost();
        Add("a").Request(RequestingLevel.Must);
        // The first resend falls between 9.9 and 10.1 seconds. The second has happened by 25.1
        // seconds, and by 55.2 seconds the queue has given up and raised the error, still with
        // three batches sent.
        _test.Run(9.9);
        Assert.Single(_server.Batches);
        _test.Run(0.2);
        Assert.Equal(2, _server.Batches.Count);
        _test.Run(15);
        Assert.Equal(3, _server.Batches.Count);
        _test.Run(30.1);
        Assert.Equal("show close ConnectionError", Log());

        // Until the player responds, nothing is sent and no overlay covers the error popup.
        Add("b").Request(RequestingLevel.Must);
        _test.Run(60);
        Assert.Equal((3, "show close ConnectionError"), (_server.Batches.Count, Log()));

        // Taking Respond from a new FakeServer restores the default answers.
        _server.Respond = new FakeServer().Respond;
        _net.Retry(ErrorType.ConnectionError);
        _test.Step(4);
        Assert.Equal("show close ConnectionError show close a completed close b completed", Log());
        // The three timed-out sends and the one after Retry share one id; b follows in a batch of
        // its own, which the slice leaves out.
        Assert.Single(_server.Batches[..4].Select(batch => batch.Id).Distinct());
    }

    /// <summary>
    /// The parameters are read through a delegate, and level is 2 by the time of the resend. The
    /// second batch must still carry 1, so a batch keeps the values it was first sent with. The new
    /// request b may not join it either, and follows in a third batch.
    /// </summary>
    [Fact]
    public void An_aborted_batch_is_resent_with_the_same_id_and_parameters()
    {
        _server.Respond = _ => FakeServer.Lost();
        var level = 1;
        _net.AddRequest(new TestRequest("/a") { Parameters = () => new() { ["level"] = level } }).Request(RequestingLevel.Should);
        _test.Step(2);
        _net.StopRequestCoroutine();
        level = 2;

        _server.Respond = new FakeServer().Respond;
        Add("b").Request(RequestingLevel.Should);
        _test.Step(4);
        Assert.Equal(["/a", "/a", "/b"], _server.Batches.Select(batch => batch.Paths.Single()));
        Assert.Equal(_server.Batches[0].Id, _server.Batches[1].Id);
        Assert.Equal(1, _server.Batches[1].Requests[0]["level"]);
    }

    /// <summary>
    /// The level decides whether a lost connection or a plain 500 is reported: Should stays silent,
    /// while both Must levels raise an error. The other statuses, and a message ending in "fatal",
    /// raise theirs even at Should.
    /// </summary>
    [Theory]
    [InlineData(0, "", RequestingLevel.Should, null)]
    [InlineData(0, "", RequestingLevel.Must, ErrorType.ConnectionError)]
    [InlineData(0, "", RequestingLevel.MustWithoutLoading, ErrorType.ConnectionError)]
    [InlineData(401, "", RequestingLevel.Should, ErrorType.SignatureError)]
    [InlineData(400, "", RequestingLevel.Should, ErrorType.Banned)]
    [InlineData(403, "", RequestingLevel.Should, ErrorType.ForceUpdate)]
    [InlineData(503, "", RequestingLevel.Should, ErrorType.Maintenance)]
    [InlineData(500, "", RequestingLevel.Should, null)]
    [InlineData(500, "", RequestingLevel.Must, ErrorType.ServerError)]
    [InlineData(502, "だめ,cancel", RequestingLevel.Must, ErrorType.ServerError)]
    [InlineData(500, "だめ,fatal", RequestingLevel.Should, ErrorType.FatalError)]
    public void Each_failure_is_raised_once_and_sent_again_under_the_same_id(
        int status, string message, RequestingLevel level, ErrorType? expected)
    {
        _server.Respond = _ => status switch
        {
            0 => WebReply.NoConnection(""),
            401 => new WebReply(status, []) { Headers = new Dictionary<string, string> { ["X-Runtime"] = "0.1" } },
            _ => FakeServer.Reply([], status, message),
        };
        Add("a").Request(level);
        _test.Step(3);
        // Only log entries that are names of an ErrorType are compared, so overlay and callback
        // entries do not matter here. A null expectation means that no error may appear.
        Assert.Equal(expected is { } error ? [error.ToString()] : [], _log.Where(entry => Enum.TryParse<ErrorType>(entry, out _)));
        Assert.Equal(0, _net.OverlayCount);

        _server.Respond = new FakeServer().Respond;
        Add("b").Request(level);
        _test.Step(5);
        // Entries of one letter are the reply callbacks. Each must run exactly once, a from the
        // repeated batch before b.
        Assert.Equal("a b", string.Join(' ', _log.Where(entry => entry.Length == 1)));
        Assert.Equal(_server.Batches[0].Id, _server.Batches[1].Id);
        Assert.Equal(0, _net.OverlayCount);
    }

    /// <summary>
    /// Each status comes once with an empty body and once with HTML, as a proxy or login page might
    /// send it. The appended last reply is well formed but answers none of the requests. None of
    /// these may be taken for the server's own verdict, such as Banned for 400 or Maintenance for
    /// 503.
    /// </summary>
    [Fact]
    public void A_malformed_reply_or_that_of_another_machine_is_a_connection_error()
    {
        int[] statuses = [200, 302, 400, 401, 403, 407, 500, 503];
        foreach (var reply in statuses.SelectMany(status => new[] { new WebReply(status, []), new WebReply(status, "<html>"u8.ToArray()) })
            .Append(FakeServer.Reply([])))
        {
            _server.Respond = _ => reply;
            _log.Clear();
            Add("a").Request(RequestingLevel.Should);
            _test.Step(3);
            Assert.Equal("close ConnectionError", Log());
        }
    }

    /// <summary>
    /// The server answers at most two requests per batch, so five requests take three batches: 5,
    /// then 3, then 1. Every batch has a new id, because its contents differ from the one before.
    /// OnCompleted runs after each batch, but the Next action only after the last.
    /// </summary>
    [Fact]
    public void Requests_left_unanswered_are_sent_in_the_next_batch()
    {
        _server.Respond = batch => FakeServer.Reply(batch.Paths.Take(2).Select(_ => "{}"));
        foreach (var name in "abcde")
            Add(name.ToString());
        _net.Next(() => _log.Add("next")).Request(RequestingLevel.Must);
        _test.Step(6);
        Assert.Equal(["/a /b /c /d /e", "/c /d /e", "/e"], _server.Batches.Select(batch => string.Join(' ', batch.Paths)));
        Assert.Equal(3, _server.Batches.Select(batch => batch.Id).Distinct().Count());
        // The overlay stays until everything is answered.
        Assert.Equal("show a b completed c d completed close e next completed", Log());
    }

    /// <summary>
    /// Each answer echoes the path it belongs to, so if dropping /home moved the answers by one
    /// place, the response to /c would read "/home". The dropped request runs neither its reply
    /// callback nor its cancel callback.
    /// </summary>
    [Fact]
    public void A_cancel_on_error_request_is_dropped_without_shifting_the_other_responses()
    {
        _server.Respond = _ => FakeServer.Reply([], status: 500);
        Add("a");
        _net.AddRequest(new TestRequest("/home") { CancelsOnError = true }, _ => _log.Add("home"), () => _log.Add("cancelled"));
        var answer = new TestRequest("/c");
        _net.AddRequest(answer).Request(RequestingLevel.Should);
        _test.Step(3);

        _server.Respond = batch => FakeServer.Reply(batch.Paths.Select(path => $$"""{"text": "{{path}}"}"""));
        _net.Request(RequestingLevel.Should);
        _test.Step(3);
        Assert.Equal("/c", answer.Response.Text);
        Assert.DoesNotContain("home", _log);
        Assert.DoesNotContain("cancelled", _log);
    }

    /// <summary>
    /// The number 2 cannot be read as text, so processing stops at b. The retry gets the same three
    /// answers and fails at b again, without a second "a": the whole batch is resent, and the part
    /// already handled is skipped. Once the answers are readable, b and c complete and only then
    /// does the Next action run.
    /// </summary>
    [Fact]
    public void An_awaited_batch_stops_at_an_unreadable_response_and_resumes_there_under_the_same_id()
    {
        _server.Respond = _ => FakeServer.Reply(["{}", """{"text": 2}""", "{}"]);
        Add("a");
        Add("b");
        Add("c").Next(() => _log.Add("next")).Request(RequestingLevel.MustWithoutLoading);
        _test.Step(3);
        _net.Retry(ErrorType.ConnectionError);
        _test.Step(3);
        Assert.Equal(["a", "ConnectionError", "ConnectionError"], _log.Where(entry => entry != "close"));

        _log.Clear();
        _server.Respond = new FakeServer().Respond;
        _net.Retry(ErrorType.ConnectionError);
        _test.Step(3);
        Assert.Equal("close b c next completed", Log());
        Assert.Equal(3, _server.Batches.Count);
        Assert.Single(_server.Batches.DistinctBy(batch => batch.Id));
    }

    /// <summary>
    /// At level Should the unreadable second answer is passed over and the third is still
    /// delivered. A batch at a Must level stops at that point instead, as in the test above.
    /// </summary>
    [Fact]
    public void An_unreadable_response_in_a_background_batch_does_not_affect_the_others()
    {
        _server.Respond = _ => FakeServer.Reply(["""{"text": "one"}""", """{"text": 2}""", """{"text": "three"}"""]);
        var completed = new List<string>();
        for (var i = 0; i < 3; i++)
            _net.AddRequest(new TestRequest("/a"), response => completed.Add(response.Text));
        _net.Request(RequestingLevel.Should);
        _test.Step(3);
        Assert.Equal(["one", "three"], completed);
    }

    /// <summary>
    /// The second Request adds nothing to the queue; it gives the client a chance to carry out the
    /// synchronisation that the first reply asked for. The log must be the same for both statuses,
    /// with a completed once.
    /// </summary>
    [Theory]
    [InlineData(200)]
    [InlineData(500)]
    public void A_reply_of_any_status_can_request_a_synchronisation_and_announce_an_asset_version(int status)
    {
        _server.Respond = _ => FakeServer.Reply(["{}"], status, synchronize: true, assetVersion: "3.12");
        Add("a").Request(RequestingLevel.Should);
        _test.Step(3);
        _server.Respond = new FakeServer().Respond;
        _net.Request(RequestingLevel.Should);
        _test.Step(3);
        Assert.Equal("a completed synchronize", string.Join(' ', _log.Where(entry => entry != "close")));

        // Read after a restart, so the announced version must have been stored and not just kept
        // in memory.
        _test.Restart();
        Assert.Equal("3.12", AssetData.Instance.AssetVersion);
    }

    [Fact]
    public void A_synchronisation_reads_the_state_after_the_changes_that_the_callbacks_report()
    {
        // Only the batch that consists of /a asks for a synchronisation. If every reply did, the
        // batch with /find would set off another one, and so on.
        _server.Respond = batch => FakeServer.Reply(batch.Paths.Select(_ => "{}"), synchronize: batch.Paths is ["/a"]);
        _net.Synchronized += () => Add("find").Request(RequestingLevel.Must);
        // The callback queues /change without sending it, and the synchronisation adds /find
        // afterwards. Both must leave in one batch in that order, so that /find sees the change.
        _net.AddRequest(new TestRequest("/a"), _ => Add("change", Method.Post)).Request(RequestingLevel.Must);
        _test.Step(4);
        Assert.Equal(["/a", "/change /find"], _server.Batches.Select(batch => string.Join(' ', batch.Paths)));
    }

    [Fact]
    public void If_a_callback_stops_the_queue_the_next_request_synchronises_behind_the_overlay()
    {
        _server.Respond = batch => FakeServer.Reply(batch.Paths.Select(_ => "{}"), synchronize: batch.Paths is ["/a"]);
        _net.Synchronized += () => Add("find").Request(RequestingLevel.Must);
        // Stopping the queue inside the callback prevents the synchronisation that the same reply
        // asked for. It must stay pending, and the overlay must not be left open.
        _net.AddRequest(new TestRequest("/a"), _ => _net.StopRequestCoroutine()).Request(RequestingLevel.Must);
        _test.Step(2);
        Assert.Equal((1, 0), (_server.Batches.Count, _net.OverlayCount));

        // The reply never comes, so the overlay is still open when it is counted. It belongs to
        // /find, which is requested with Must; b alone, at Should, would not open one.
        _server.Respond = _ => FakeServer.Lost();
        Add("b").Request(RequestingLevel.Should);
        _test.Step(2);
        Assert.Equal("/b /find", string.Join(' ', _server.Batches[^1].Paths));
        Assert.Equal(1, _net.OverlayCount);
    }

    [Fact]
    public void Whole_numbers_keep_all_64_bits_in_both_directions()
    {
        // The value is far above 2^53, where a double can no longer hold every whole number. At
        // this size doubles are 128 apart, so a detour through one would lose the final 1.
        const long large = 638_000_000_000_000_001;
        _server.Respond = _ => FakeServer.Reply([$$"""{"large": {{large}}, "small": 5, "fraction": 0.5}"""]);
        var request = new TestRequest("/a") { Parameters = () => new() { ["large"] = large } };
        _net.AddRequest(request).Request(RequestingLevel.Should);
        _test.Step(3);
        Assert.Equal(large, Assert.Single(_server.Batches).Requests[0]["large"]);
        var reply = request.Response.Fields;
        Assert.Equal((large, 5, 0.5f), (reply.Long("large"), reply.Value<int>("small"), reply.Float("fraction")));
    }

    /// <summary>
    /// Three things fail: the callback of /a, the packing of the decimal in /b, and the first Next
    /// action. Each gives one logged error. /b is taken out before sending, hence "b is out" ahead
    /// of "close", while the second Next action still runs.
    /// </summary>
    [Fact]
    public void A_throwing_callback_or_unpackable_request_does_not_affect_the_others()
    {
        _net.AddRequest(new TestRequest("/a"), _ => throw new InvalidOperationException("a"));
        _net.AddRequest(new TestRequest("/b") { Parameters = () => new() { ["price"] = 0.5m } }, onCancel: () => _log.Add("b is out"));
        Add("c").Next(() => throw new InvalidOperationException("next")).Next(() => _log.Add("next")).Request(RequestingLevel.Should);
        _test.Step(3);
        Assert.Equal("b is out close c next completed", Log());
        Assert.Equal(["/a", "/c"], Assert.Single(_server.Batches).Paths);
        Assert.Equal(3, _test.Errors.Count);
        _test.Errors.Clear();
    }

    [Fact]
    public void Missing_server_keys_raise_a_fatal_error()
    {
        var keys = CipherPlugin.GetConst("KEY");
        Config.Connect(new Uri(Config.Local), "{}");
        Add("a").Request(RequestingLevel.Must);
        // No step is needed: the missing keys are noticed inside Request, before anything is sent.
        Assert.Equal("show close FatalError", Log());
        Assert.Single(_test.Errors);
        _test.Errors.Clear();

        _test.Restart();
        Assert.Equal(keys, CipherPlugin.GetConst("KEY"));
    }

    /// <summary>
    /// Retries after Maintenance are not counted, those after ConnectionError are. The first send
    /// and five retries make six batches; the last Retry of the loop is the third for
    /// ConnectionError, so it raises the limit error and sends nothing.
    /// </summary>
    [Fact]
    public void The_third_retry_raises_the_retry_limit_error()
    {
        _server.Respond = _ => WebReply.NoConnection("");
        Add("a").Request(RequestingLevel.Must, isRetryLimited: true);
        _test.Step(3);
        for (var i = 0; i < 3; i++)
        {
            _net.Retry(ErrorType.Maintenance);
            _test.Step(3);
            _net.Retry(ErrorType.ConnectionError);
            _test.Step(3);
        }
        Assert.Equal("RetryLimitError", _log[^1]);
        Assert.Equal(6, _server.Batches.Count);
        Assert.Equal(0, _net.OverlayCount);
    }

    /// <summary>
    /// a is already under way and b is only queued, yet both get their cancel callback, and the
    /// Next action is discarded. What the server did with a is unknown to the client, so the next
    /// send begins with a synchronisation.
    /// </summary>
    [Fact]
    public void Cancel_notifies_each_request_once_and_the_next_send_synchronises()
    {
        _server.Respond = _ => FakeServer.Lost();
        Add("a").Request(RequestingLevel.Must);
        Add("b").Next(() => _log.Add("next"));
        _test.Step(2);
        _net.Cancel();
        Assert.Equal("show close a is out b is out", Log());

        _server.Respond = new FakeServer().Respond;
        Add("c").Request(RequestingLevel.Must);
        _test.Step(3);
        Assert.Equal("show close a is out b is out show synchronize close c completed", Log());
    }

    /// <summary>
    /// While a is under way, a new Next action belongs to the batch being collected, so "for b"
    /// waits for b. "for nobody" has no request after it; it runs when b's batch is done, without a
    /// "completed" of its own.
    /// </summary>
    [Fact]
    public void A_Next_action_runs_after_the_batch_that_was_being_queued_when_it_was_added()
    {
        Add("a").Request(RequestingLevel.Should);
        _net.Next(() => _log.Add("for b"));
        Add("b").Request(RequestingLevel.Should);
        _test.Step();
        _net.Next(() => _log.Add("for nobody")).Request(RequestingLevel.Must);
        _test.Step(3);
        Assert.Equal("close a completed show b for b completed close for nobody", Log());

        // With nothing queued or under way the action runs inside Request itself, without a step.
        _net.Next(() => _log.Add("at once")).Request(RequestingLevel.Must);
        Assert.Equal("at once", _log[^1]);
    }

    /// <summary>
    /// Neither "a" nor "a is out" is logged: the request is not answered and not cancelled. Only
    /// the Next action runs, so code waiting on it can go on, and the overlay closes again.
    /// </summary>
    [Fact]
    public void A_disabled_queue_sends_nothing_but_runs_Next_actions()
    {
        Config.Load().enabled = false;
        Add("a").Next(() => _log.Add("next")).Request(RequestingLevel.Must);
        _test.Step(3);
        Assert.Equal("show close next", Log());
        Assert.Empty(_server.Batches);
    }

    [Fact]
    public void The_server_sets_the_clock_unless_it_was_slow()
    {
        // Above the 32-bit signed maximum of 2,147,483,647, so the time must not pass through an
        // int.
        const long time = 2_200_000_000;
        // An X-Runtime of 3.5 marks the reply as slow, and its time is then ignored.
        _server.Respond =
            _ => FakeServer.Reply(["{}"], time: time) with { Headers = new Dictionary<string, string> { ["X-Runtime"] = "3.5" } };
        Add("a").Request(RequestingLevel.Should);
        _test.Step(3);
        Assert.False(ServerTime.Instance.IsValid);

        _server.Respond = _ => FakeServer.Reply(["{}"], time: time);
        Add("a").Request(RequestingLevel.Should);
        _test.RunUntil(() => ServerTime.Instance.IsValid);
        _test.Run(10);
        Assert.Equal(time + 10, UnixTime.FromDateTime(ServerTime.Now));
    }

    /// <summary>
    /// The reply states 1,700,000,000 but is handled after the skip of 3,600 seconds and its own
    /// delay of 1 second. The clock must therefore read 1,700,003,601; taking over the stated time
    /// would lose the hour.
    /// </summary>
    [Fact]
    public void A_reply_from_before_a_sleep_does_not_set_the_clock_back()
    {
        ServerTime.Instance.Set(1_700_000_000, duration: 0);
        _server.Respond = _ => FakeServer.Reply(["{}"], time: 1_700_000_000) with { Delay = TimeSpan.FromSeconds(1) };
        Add("a").Request(RequestingLevel.Should);
        _test.Step();
        _test.Game.Time.Skip(3600);
        _test.RunUntil(() => _log.Contains("a"));
        Assert.Equal(1_700_003_601, UnixTime.FromDateTime(ServerTime.Now));
    }

    /// <summary>
    /// Moving the device date by a day changes nothing; the 2 seconds run and the 60 skipped are
    /// both counted, which gives 62.
    /// </summary>
    [Fact]
    public void The_server_clock_follows_elapsed_time_and_ignores_the_device_clock()
    {
        ServerTime.Instance.Set(1_700_000_000, duration: 0);
        _test.Game.Time.Date += TimeSpan.FromDays(1);
        _test.Run(2);
        _test.Game.Time.Skip(60);
        Assert.Equal(1_700_000_062, UnixTime.FromDateTime(ServerTime.Now));
    }

    public void Dispose() => _test.Dispose();

    private string Log() => string.Join(' ', _log);

    /// <summary>
    /// Queues a request without sending it. Its reply logs the bare name and its cancellation logs
    /// the name with "is out"; the returned queue allows Next and Request to be chained.
    /// </summary>
    private Net Add(string name, Method method = Method.Get) =>
        _net.AddRequest(new TestRequest("/" + name) { Kind = method }, (Response? _) => _log.Add(name), () => _log.Add(name + " is out"));

    private sealed class TestRequest(string path) : Request<TextResponse>
    {
        public Method Kind { get; init; } = Method.Get;
        public bool CancelsOnError { get; init; }
        /// <summary>
        /// A delegate rather than a value, so that a test can change a captured variable after
        /// queuing and see when it is read.
        /// </summary>
        public Func<Dictionary<string, object>?> Parameters { get; init; } = () => null;

        public override string Path => path;
        public override Method Method => Kind;
        public override bool IsCancelIfError => CancelsOnError;
        public override Dictionary<string, object>? CreateParameters() => Parameters();
    }

    private sealed class TextResponse : Response
    {
        public string Text { get; private set; } = "";
        public Dictionary<string, object?> Fields { get; private set; } = [];

        /// <summary>
        /// A missing text becomes empty, so "{}" is a valid answer. A text of another type makes
        /// the response unreadable, which the tests use to provoke that failure.
        /// </summary>
        public override void Parse(Dictionary<string, object?> reply) =>
            (Text, Fields) = (reply.ContainsKey("text") ? reply.Text("text") : "", reply);
    }

    /// <summary>A queue that logs its overlay and error callbacks.</summary>
    private sealed class LoggingNet : Net
    {
        public event Action? Synchronized;
        public List<string> Log { get; } = [];
        public int OverlayCount { get; private set; }

        protected override void OnShowLoadingDialog()
        {
            OverlayCount++;
            Log.Add("show");
        }

        protected override void OnCloseLoadingDialog()
        {
            // A close can come without a show before it, as for a failed request at level Should.
            // The floor of 0 keeps such a close from cancelling out a later show.
            OverlayCount = Math.Max(0, OverlayCount - 1);
            Log.Add("close");
        }

        protected override void OnRaiseError(ErrorType errorType) => Log.Add(errorType.ToString());
        protected override void OnCompleted() => Log.Add("completed");

        protected override void OnSynchronize()
        {
            Log.Add("synchronize");
            // The entry is logged first, so whatever the handlers log or queue comes after
            // "synchronize".
            Synchronized?.Invoke();
        }
    }
}
