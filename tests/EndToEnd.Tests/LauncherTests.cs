/*
 * Starts the program with real command lines and checks its exit code, its output and the files it
 * leaves. Run waits for the end and suits tests that need just the result, while a ProgramRun made
 * with new goes on beside the test, which can then connect to it or close its terminal. An orderly
 * end has code 0, a wrong argument code 2.
 */
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Tavrin.Engine;

namespace Tavrin.EndToEnd.Tests;

public class LauncherTests
{
    const string Tavrin = ProgramRun.Tavrin;

    /// <summary>
    /// Worked out at each use, so it follows the value that Folders.Data has at that moment.
    /// </summary>
    static string DataFolder => Path.Combine(Folders.Data, "launcher");

    [Fact]
    public void The_client_opens_its_lobby_and_ends_in_order()
    {
        var file = Path.Combine(Folders.Data, "start.png");
        // The picture is due at 6 and the end at 6.2, so that the file is written before the
        // program quits.
        var run = ProgramRun.Run(Tavrin, true, "--data", DataFolder, "--shot", $"6:{file}", "--quit-after", "6.2");
        Assert.True(run.ExitCode == 0, run.Errors);
        Assert.Equal(("", ""), (run.Output, run.Errors));
        var log = File.ReadAllText(Path.Combine(DataFolder, "logs", "client.log"));
        Assert.Contains("当游戏初始化完成", log);
        Assert.Contains("-----------------------onApplicationQuit-----------------------", log);

        // The beam of the name's T in the corner, and the evening sky beside it. The bottom row comes first.
        var (width, _, pixels) = Png.Decode(File.ReadAllBytes(file));
        // A pixel has four bytes, of which the three colours are taken. Since row 0 is the bottom
        // one, row 720 - 41 = 679 lies close to the upper edge. Both samples are from that row, at
        // x = 70 and x = 400.
        var logo = pixels.AsSpan(((720 - 41) * width + 70) * 4, 3);
        var sky = pixels.AsSpan(((720 - 41) * width + 400) * 4, 3);
        // Wide limits instead of exact colours: the letter is bright in red and blue, and the sky
        // is dark in red with more blue than red. The message shows the measured bytes.
        Assert.True(logo[0] > 200 && logo[2] > 200 && sky[0] < 110 && sky[2] > sky[0], $"logo {string.Join(' ', logo.ToArray())}, sky {string.Join(' ', sky.ToArray())}");
    }

    [Theory]
    [InlineData("server", "The server listens on port ")]
    [InlineData("lobby", "The lobby listens on port ")]
    public void A_server_needs_no_screen_and_prints_its_port(string role, string expected)
    {
        // The role stands between the options here, so its place must not matter.
        var run = ProgramRun.Run(Tavrin, false, "--data", DataFolder, "--port", "0", role, "--quit-after", "0.5");
        Assert.Equal((0, ""), (run.ExitCode, run.Errors));
        // Single requires the line to appear exactly once. What follows the expected text must be
        // nothing but the port, or int.Parse throws.
        var line = run.Output.Split('\n').Single(line => line.StartsWith(expected, StringComparison.Ordinal));
        Assert.InRange(int.Parse(line[expected.Length..]), 1, 65535);
    }

    [Fact]
    public void A_terminal_that_closes_ends_a_lobby_in_order_and_its_log_has_dates()
    {
        using var lobby = new ProgramRun(Tavrin, false, "lobby", "--port", "0", "--data", DataFolder);
        // A stranger sends 100 zero bytes and leaves at once. The lobby has to note the closed
        // connection and keep running, and the check of the crashes folder below shows that this
        // made no crash report.
        using (var stranger = new TcpClient("127.0.0.1", int.Parse(lobby.WaitForLine("listens on port ")))) stranger.GetStream().Write(new byte[100]);
        lobby.WaitForLine("A lobby connection was closed");
        lobby.HangUp();
        Assert.Equal(0, lobby.WaitForEnd().ExitCode);
        Assert.StartsWith($"{DateTime.Now.Year}-", File.ReadAllText(Path.Combine(DataFolder, "logs", "lobby.log")));
        // GetFiles throws if the folder is missing, so the folder must exist and be empty.
        Assert.Empty(Directory.GetFiles(Path.Combine(DataFolder, "crashes")));
    }

    [Fact]
    public void A_second_lobby_in_one_data_folder_leaves_the_first_its_log()
    {
        string[] lobby = ["lobby", "--port", "0", "--data", DataFolder];
        using var first = new ProgramRun(Tavrin, false, lobby);
        // The first lobby must be up before the second starts, or the two could race for the name
        // lobby.log.
        first.WaitForLine("listens on port ");
        ProgramRun.Run(Tavrin, false, [.. lobby, "--quit-after", "0.5"]);
        Assert.Equal(["lobby.log", "lobby2.log"], Directory.GetFiles(Path.Combine(DataFolder, "logs")).Select(Path.GetFileName).Order());
    }

    [Fact]
    public void Who_has_no_folder_that_can_be_written_is_told_that_nothing_will_be_kept()
    {
        var file = Path.Combine(Folders.Data, "no folder");
        File.WriteAllText(file, "");
        // The tool env sets the variable for the started program alone. It names a file, so no
        // folder "tavrin" can be made below it. There is no --data here, as that would choose
        // another folder.
        var run = ProgramRun.Run("/usr/bin/env", false, $"XDG_DATA_HOME={file}", ProgramRun.PathOf(Tavrin), "lobby", "--port", "0", "--quit-after", "0.5");
        Assert.Equal((0, $"warning: Nothing will be kept, since {file}/tavrin cannot be written."), (run.ExitCode, run.Errors));
    }

    /// <summary>
    /// The expected line comes first because the arguments are a params array, which must be last.
    /// The whole error output has to equal it, and the normal output must stay empty.
    /// </summary>
    [Theory]
    [InlineData("There is no 'game' to start: client, host, lobby or server.", "game")]
    [InlineData("Unknown argument '--fast'. --help lists them.", "client", "--fast")]
    [InlineData("--port needs a number up to 65535, not '70000'.", "server", "--port", "70000")]
    [InlineData("--port is not for a client. --help says whom it is for.", "--port", "1")]
    [InlineData("--set needs TABLE.ROW.COLUMN=VALUE or ServerConfig.KEY=VALUE, not 'Guns.1.Damage=2'.", "--set", "Guns.1.Damage=2")]
    [InlineData("--data needs a folder.", "--data")]
    [InlineData("--quit-after needs a number of seconds, not 'soon'.", "--quit-after", "soon")]
    [InlineData("--update needs a folder of packs or an https address, not 'http://localhost/'.", "--update", "http://localhost/")]
    [InlineData("--shot needs a window, which only the client has.", "server", "--shot", "1:a.png")]
    public void A_wrong_argument_ends_it_with_one_line(string expected, params string[] arguments)
    {
        var run = ProgramRun.Run(Tavrin, false, arguments);
        Assert.Equal((2, expected, ""), (run.ExitCode, run.Errors, run.Output));
    }

    /// <summary>
    /// Plays the https server itself, with a certificate made for this run. The host in the address
    /// must match the name in the certificate, localhost, and the client must trust it through the
    /// file that the environment variable names.
    /// </summary>
    [Fact]
    public async Task The_update_asks_an_https_address_whose_certificate_is_trusted()
    {
        const string trusted = "SSL_CERT_FILE";
        using var key = RSA.Create(2048);
        var request = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        var names = new SubjectAlternativeNameBuilder();
        names.AddDnsName("localhost");
        request.CertificateExtensions.Add(names.Build());
        using var certificate = request.CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));
        var file = Path.Combine(Directory.CreateDirectory(Folders.Data).FullName, "trusted.pem");
        File.WriteAllText(file, certificate.ExportCertificatePem());
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        // Accepting and the handshake both block, so they run in a task beside the test. Just the
        // first line of the request is read, and no answer is sent.
        var asked = Task.Run(() =>
        {
            using var stream = new SslStream(listener.AcceptTcpClient().GetStream());
            stream.AuthenticateAsServer(certificate);
            return new StreamReader(stream).ReadLine();
        });

        // The process takes over the environment when it is started, so the variable can go right
        // after that. Left in place, it would be inherited by programs that later tests start.
        Environment.SetEnvironmentVariable(trusted, file);
        using var run = new ProgramRun(Tavrin, false, "--headless", "--data", DataFolder, "--update", $"https://localhost:{((IPEndPoint)listener.LocalEndpoint).Port}/packs");
        Environment.SetEnvironmentVariable(trusted, null);

        // The path is the /packs of the address with the name of the first file after it. The time
        // limit makes a client that never asks fail the test instead of hanging it.
        Assert.Equal("GET /packs/common/resMain_1.0.json HTTP/1.1", await asked.WaitAsync(TimeSpan.FromMinutes(1)));
    }

    [Fact]
    public void Help_lists_the_roles_and_options()
    {
        var run = ProgramRun.Run(Tavrin, false, "-h");
        Assert.Equal((0, ""), (run.ExitCode, run.Errors));
        Assert.All(["client", "server", "host", "lobby", "--data", "--port", "--shot", "--quit-after"], word => Assert.Contains(word, run.Output));
    }
}
