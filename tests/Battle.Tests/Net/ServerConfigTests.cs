/*
 * Checks what becomes of mistakes in the server's settings, both in serverConfig.json and on the
 * command line. Ship gives the test a content folder of its own with a settings file in which one
 * line varies, and the tests then read it directly, host a training battle or start a dedicated
 * server. A mistake must be reported by name, and a broken file must end the attempt in an orderly
 * way.
 */
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Battle.Tests.Net;

public sealed class ServerConfigTests
{
    [Theory]
    [InlineData("\"maxPlayersOneRoom\": fifty", false, "'fifty")]
    [InlineData("\"maxPlayersOneRoom\": \"fifty\"", false, "System.Int32")]
    [InlineData("\"maxPlayerOneRoom\": 7", true, "'maxPlayerOneRoom' could not be mapped to any setting.")]
    public void A_typo_is_named_with_its_line(string line, bool isHarmless, string mistake)
    {
        Ship(line);
        var warnings = new List<string>();
        EngineLog.Written += (level, text, _) =>
        {
            if (level == ELogLevel.Warning) warnings.Add(text);
        };
        var minimum = 0;
        ServerConfig.Read(config => minimum = config?.minPlayersOneRoom ?? 0);
        Assert.Equal(isHarmless ? 3 : 0, minimum);
        var said = Assert.Single(isHarmless ? warnings : GameWorld.TakeErrors());
        Assert.Contains("serverConfig.json, line 3: ", said);
        Assert.Contains(mistake, said);
    }

    [Fact]
    public void With_a_broken_file_a_player_who_trains_is_back_in_his_lobby_and_gets_in_once_it_is_mended()
    {
        Ship("\"maxPlayersOneRoom\": fifty");
        TestBattle.OpenLobby();
        LuaManager.instance!.lua!.Run("require('Battle').host(Configs.BattleModel[1002])");
        TestBattle.RunUntil(static () => Scenes.FindObject("Canvas/MessageView/box/text") != null, "a word on why");
        Assert.Null(LuaManager.getViewObj("LoadingView"));
        Assert.NotEmpty(GameWorld.TakeErrors());
        // Nothing is restarted in between, so the training can begin only if the file is read
        // again.
        Ship("\"maxPlayersOneRoom\": 50");
        TestBattle.Training();
    }

    /// <summary>The shipped content with other settings, of which this is the third line.</summary>
    static void Ship(string line)
    {
        var folder = Path.Combine(Folders.Data, "content");
        if (!Directory.Exists(folder))
        {
            // Made as a real folder before the linking, so that Link finds it in place and skips
            // it. Its entries are then linked one by one, and one of them can be replaced without
            // touching the shipped folder.
            Directory.CreateDirectory(Path.Combine(folder, "ServerOnly"));
            Link(Folders.Content, folder);
            Link(Path.Combine(Folders.Content, "ServerOnly"), Path.Combine(folder, "ServerOnly"));
            // Changed last, because both calls of Link read from the old value.
            Folders.Content = folder;
        }
        // Deleting a link leaves its target alone, whereas writing through it would overwrite the
        // shipped file.
        File.Delete(ServerConfig.getServerUrl());
        File.WriteAllText(ServerConfig.getServerUrl(), $"{{\n  \"minPlayersOneRoom\": 3,\n  {line}\n}}");

        static void Link(string from, string to)
        {
            foreach (var entry in Directory.GetFileSystemEntries(from))
                if (Path.Combine(to, Path.GetFileName(entry)) is var link && !Path.Exists(link)) File.CreateSymbolicLink(link, entry);
        }
    }

    [Fact]
    public void With_a_broken_file_a_dedicated_server_ends_with_code_1()
    {
        Ship("\"maxPlayersOneRoom\": fifty");
        // The value is not needed: reading the property is what brings the server up.
        _ = ServerMain.instance;
        GameWorld.RunFrames(3);
        Assert.Equal((true, 1), (FrameLoop.IsQuitting, FrameLoop.ExitCode));
        Assert.NotEmpty(GameWorld.TakeErrors());
    }

    /// <summary>
    /// Add accepts both settings, the unknown name as well as the value that is no number. The
    /// mistake is reported when the overrides are applied, as a single error that quotes the whole
    /// option.
    /// </summary>
    [Theory, InlineData("maxPlayerOneRoom=7"), InlineData("minPlayersOneRoom=few")]
    public void A_mistake_on_the_command_line_is_named(string setting)
    {
        Assert.True(ConfigOverrides.Add("ServerConfig." + setting));
        ServerConst.ApplyOverrides();
        Assert.Contains($"--set ServerConfig.{setting}", Assert.Single(GameWorld.TakeErrors()));
    }
}
