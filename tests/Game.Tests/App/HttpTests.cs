/*
 * Checks the web request helpers against a real HTTP server on the local machine. The constructor
 * starts the server and Serve answers in the background, choosing the reply by the path and noting
 * each request in a list. The helpers work while frames run, so a test sends its requests, runs
 * frames until the callbacks have come, and then compares answers, headers and logged errors.
 * Dispose closes the server, which also ends the loop in Serve.
 */
using System.Net;
using System.Text;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Scripting;

namespace Tavrin.Game.Tests.App;

public sealed class HttpTests : IDisposable
{
    readonly HttpListener server = new();
    readonly List<string> requests = [];
    readonly string address;

    public HttpTests()
    {
        // Port 0 lets the system pick a free port. The socket has to be closed before the server
        // starts, or the port would still be taken.
        using (var free = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            address = $"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}/";
        }
        server.Prefixes.Add(address);
        server.Start();
        // Not awaited: it runs beside the test until the server is closed.
        _ = Serve();
    }

    public void Dispose() => server.Close();

    [Theory]
    [InlineData("code/200", 200)]
    [InlineData("code/500", 500)]
    [InlineData("missing", -1)]
    [InlineData("empty", -1)]
    [InlineData("broken", -1)]
    [InlineData("hang", -1)]
    public void Every_answer_calls_back_once(string path, int expected)
    {
        WebReqestHelper.TimeoutSeconds = path == "hang" ? 0.3f : 20;
        var codes = new List<int>();
        var data = new List<string?>();
        var bytes = new List<int>();
        // The callback's type picks the overload: a code, the data of the answer, or its raw
        // bytes.
        WebReqestHelper.HttpPost(address + path, "{}", (CallBack<int>)codes.Add);
        WebReqestHelper.HttpPost<string>(address + path, "{}", data.Add);
        WebReqestHelper.HttpPost(address + path, "{}", (ScriptByteBuffer buffer) => bytes.Add(buffer.Length));
        // Nothing may call back before a frame has run, not even a failure.
        Assert.Empty(codes);
        GameWorld.RunUntil(() => codes.Count + data.Count + bytes.Count == 3);
        // Extra frames give a second callback time to show up.
        GameWorld.RunFrames(5);

        Assert.Equal([expected], codes);
        Assert.Equal([expected == 200 ? "all" : null], data);
        // The raw form doesn't parse, so a broken body and a code of 500 still arrive as bytes.
        // Only a 404, an empty body and a timeout give an empty buffer.
        Assert.Equal(path is "missing" or "empty" or "hang", Assert.Single(bytes) == 0);
        // An empty body gives -1 like the other failures but logs nothing.
        Assert.Equal(expected == -1 && path != "empty", GameWorld.TakeErrors().Count > 0);
    }

    [Fact]
    public void Headers_go_where_they_belong_and_stay_out_of_the_log()
    {
        var log = new StringBuilder();
        EngineLog.Written += (_, text, _) => log.AppendLine(text);
        new SceneObject().Add<CharacterDataManager>().SetHttpToken("secret");
        var done = 0;
        WebReqestHelper.HttpPost(address + "code/200", "", (int _) => done++);
        GameWorld.RunUntil(() => done == 1);
        // The scripts' form: they may post to any address.
        WebReqestHelper.HttpPost(address + "code/200", "", (ScriptByteBuffer _) => done++);
        GameWorld.RunUntil(() => done == 2);
        // Unlike the other forms, this one passes the HTTP status on: the two from before plus 404
        // plus an empty buffer make 406.
        WebReqestHelper.HttpPostPB(address + "missing", [1, 2], "signature", "unique", (code, buffer) => done += code + buffer.Length);
        GameWorld.RunUntil(() => done > 2);

        Assert.Equal(2 + 404, done);
        // The parts are method, content type, token, sign, unique and body length. An absent
        // header leaves only its space, so the second line shows that the raw form sent no token.
        Assert.Equal(["POST application/json secret   0", "POST application/json    0", "POST application/json  signature unique 2"], requests);
        Assert.DoesNotContain("secret", log.ToString());
        Assert.DoesNotContain("signature", log.ToString());
        GameWorld.TakeErrors();
    }

    [Fact]
    public void An_empty_address_calls_back_where_data_is_expected()
    {
        var answers = new List<string?>();
        // With an empty address the form that expects a code stays silent, while the one that
        // expects data answers null. Callers of the first must not wait for an answer.
        WebReqestHelper.HttpPost("", "{}", (int _) => Assert.Fail("It called back."));
        WebReqestHelper.HttpPost<string>("", "{}", answers.Add);
        WebReqestHelper.HttpPost<string>("no address", "{}", answers.Add);
        GameWorld.RunUntil(() => answers.Count == 2);
        Assert.Equal([null, null], answers);
        Assert.Equal(2, GameWorld.TakeErrors().Count);
    }

    [Fact]
    public void A_download_steps_to_its_request_and_a_stalled_one_gives_up()
    {
        // Short frames, since it counts them while the server takes real time.
        Time.FrameCap = 1000;
        var head = WebReqestHelper.DownHead(address + "code/200", 4_000_000, false);
        // The download is an enumerator that the caller steps once a frame. It gives null while
        // waiting and the finished request at the end.
        GameWorld.RunUntil(() => head.MoveNext() && head.Current != null);
        Assert.NotNull(head.Current);
        // An eighteen-digit number is appended to the address as its query.
        Assert.Matches(@"^HEAD .*\?\d{18}$", requests[0]);

        Time.FrameCap = 60;
        // One frame runs under the new cap before the steps are counted.
        GameWorld.RunFrames(1);
        var steps = 0;
        var down = WebReqestHelper.Down(address + "hang", 200, true);
        for (; down.MoveNext() && down.Current == null; steps++) GameWorld.RunFrames(1);
        using var request = (Tavrin.Engine.WebRequest)down.Current!;
        // 200 milliseconds at 60 frames a second are 12 frames, so the stalled request is given up
        // after exactly 12 steps. It is still handed out, and DownOk tells that it failed.
        Assert.Equal((12, false, false), (steps, WebReqestHelper.DownOk(request), WebReqestHelper.DownOk(null)));
    }

    async Task Serve()
    {
        while (server.IsListening)
        {
            HttpListenerContext visit;
            try
            {
                // Closing the server makes this wait throw, which is the normal way out of the
                // loop.
                visit = await server.GetContextAsync();
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
            var (request, response) = (visit.Request, visit.Response);
            // The request is noted before it is answered, so a test that has seen the answer finds
            // it in the list.
            lock (requests)
                requests.Add(request.HttpMethod == "HEAD"
                    ? $"HEAD {request.RawUrl}"
                    : $"{request.HttpMethod} {request.ContentType} {request.Headers["Authorization"]} {request.Headers["sign"]} {request.Headers["unique"]} {request.ContentLength64}");
            var path = request.Url!.AbsolutePath;
            // No reply is sent and the loop goes on, so the client has to run into its own
            // timeout.
            if (path == "/hang") continue;
            // For code/500 the number goes into the JSON body while the HTTP status stays 200: the
            // helpers are tested on the code inside the answer.
            var text = path switch
            {
                "/missing" => "no such thing",
                "/empty" => "",
                "/broken" => "{ \"Code\": ",
                _ => $$"""{ "Code": {{path.Split('/')[^1]}}, "Message": "", "Data": "all" }""",
            };
            response.StatusCode = path == "/missing" ? 404 : 200;
            // An answer to HEAD must not carry a body.
            response.Close(request.HttpMethod == "HEAD" ? [] : Encoding.UTF8.GetBytes(text), willBlock: false);
        }
    }
}
