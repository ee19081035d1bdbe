/*
 * Checks how web requests end: with an answer, an HTTP error, a network error, or not at all after
 * a restart. File addresses are read from disk, and small listeners on the loopback address play
 * the server with fixed replies. A test either blocks in WaitForEnd or sends the request and runs
 * frames until it is done.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tavrin.Engine.Tests;

public class WebRequestTests
{
    [Fact]
    public void A_file_address_is_read_while_the_main_thread_waits()
    {
        var path = Path.Combine(Folders.Data, "a b.txt");
        File.WriteAllText(path, "你好");
        // The space in the name becomes %20 in the address and has to be turned back to find the
        // file.
        using var request = new WebRequest(new Uri(path).AbsoluteUri);
        request.WaitForEnd();
        Assert.Equal("你好", request.Text);

        using var missing = new WebRequest("file:///nowhere/at/all");
        missing.WaitForEnd();
        Assert.True(missing.IsNetworkError);
        missing.Dispose();
        // Aborting after disposal must do no harm, and neither must the second disposal at the end
        // of the scope.
        missing.Abort();
    }

    /// <summary>On Windows, reading a file of another machine logs in there.</summary>
    [Fact]
    public void What_is_sent_reaches_neither_files_nor_another_machine()
    {
        var path = Path.Combine(Folders.Data, "a.txt");
        File.WriteAllText(path, "secret");
        using var file = new WebRequest(new Uri(path).AbsoluteUri, "POST") { Body = [1] };
        file.WaitForEnd();
        Assert.Equal((true, ""), (file.IsNetworkError, file.Text));

        using TcpListener listener = new(IPAddress.Loopback, 0), other = new(IPAddress.Loopback, 0);
        listener.Start();
        other.Start();
        using var request = new WebRequest($"http://{listener.LocalEndpoint}/", "POST") { Body = [1], TimeoutSeconds = 30 }.Send();
        using var peer = listener.AcceptTcpClient();
        _ = peer.GetStream().Read(new byte[4096]);
        // A 307 asks the client to repeat the same method and body at the new address, so
        // following it would hand the body to the other listener.
        peer.GetStream().Write(Encoding.ASCII.GetBytes($"HTTP/1.1 307 Elsewhere\r\nLocation: http://{other.LocalEndpoint}/\r\nContent-Length: 0\r\n\r\n"));
        // Waiting for either outcome makes a followed redirect fail the check below and not hang
        // here.
        GameWorld.RunUntil(() => request.IsDone || other.Pending());
        Assert.Equal(307, request.ResponseCode);
    }

    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nX-Kind: test\r\nContent-Length: 2\r\nConnection: close\r\n\r\nhi", 200, false, false)]
    [InlineData("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\nConnection: close\r\n\r\ngone", 404, true, false)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 99\r\nConnection: close\r\n\r\ncut", 0, false, true)]
    [InlineData("", 0, false, true)]
    public async Task Answers_refusals_and_broken_lines_are_told_apart(string answer, int code, bool isHttpError, bool isNetworkError)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        // The server needs its own task because WaitForEnd blocks this thread.
        var server = Task.Run(async () =>
        {
            using var peer = await listener.AcceptTcpClientAsync();
            var stream = peer.GetStream();
            _ = await stream.ReadAsync(new byte[4096]);
            await stream.WriteAsync(Encoding.ASCII.GetBytes(answer));
        });
        using var request = new WebRequest($"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/", "POST") { Body = [1], TimeoutSeconds = 30 };
        request.WaitForEnd();
        // Brings any exception from the server into the test.
        await server;
        // A 404 is a complete answer and keeps its code. A body of 3 bytes where 99 were promised,
        // or no reply, is a network error with code 0.
        Assert.Equal((code, isHttpError, isNetworkError), (request.ResponseCode, request.IsHttpError, request.IsNetworkError));
    }

    [Fact]
    public void What_ends_after_a_restart_reaches_nobody()
    {
        // Nobody accepts or answers here, so the request is still under way at the restart.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        using var old = new WebRequest($"http://127.0.0.1:{((IPEndPoint)silent.LocalEndpoint).Port}/").Send();
        GameWorld.Restart();
        old.Abort();
        using var next = new WebRequest("file:///nowhere/at/all").Send();
        GameWorld.RunUntil(() => next.IsDone);
        // The later request has finished by now, so frames have run in which the old one could
        // have reported its end.
        Assert.False(old.IsDone);
        // Waits for the aborted request to wind down, so that it does not reach into the next
        // test.
        GameWorld.RunUntil(() => !WebRequest.IsAnyUnderWay);
    }
}
