/*
 * Checks how ClientConst.Init turns a ClientConfig into the program's static settings, and what
 * those settings then allow. The state is static and outlives a call, so the order of steps inside
 * a test matters.
 */
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.App;

public sealed class ClientConstTests
{
    [Fact]
    public void A_build_for_players_is_silent_and_hides_its_tools()
    {
        // This needs the state before any Init, since an ordinary build shows the tools
        // afterwards.
        Assert.False(ClientConst.ShowGM());
        ClientConst.Init(new ClientConfig { resLoadType = ResLoadType.AssetBundle });
        Assert.Equal((true, true, true), (ClientConst.ShowGM(), Log.isOpenLog, CommonConst.isClient));

        ClientConst.Init(new ClientConfig { clientType = EBuildType.Master, resLoadType = ResLoadType.AssetBundle });
        Assert.Equal((false, false, false, false), (ClientConst.ShowGM(), Log.isOpenLog, Log.isOpenError, Log.isOpenWarring));
        // The switch wins even over a master build.
        ClientConst.forceOpenGm = true;
        Assert.True(ClientConst.ShowGM());
    }

    /// <summary>
    /// The unsupported mode is replaced and reported by one error, while the other fields of the
    /// config are taken as given.
    /// </summary>
    [Fact]
    public void A_player_loads_from_packs_whatever_the_config_says()
    {
        ClientConst.Init(new ClientConfig { resLoadType = ResLoadType.EditorLocal, battleHostIP = "10.0.0.1", autoLogin = false });
        Assert.Equal((ResLoadType.AssetBundle, "10.0.0.1", false, false), (ClientConst.resLoadType, ClientConst.battleHostIP, ClientConst.isAutoLogin, ClientConst.readLuaFromEditorLocal));
        Assert.Contains("仅Editor模式下支持EditorLocal资源加载模式", Assert.Single(GameWorld.TakeErrors()));
    }

    /// <summary>
    /// The text is built at the first call and kept, so the resource version has to be set before
    /// that to appear in it.
    /// </summary>
    [Fact]
    public void The_version_text_keeps_its_first_answer()
    {
        Assert.Equal($"Ver {ClientConst.clientVersion}_1.0", ClientConst.GetVersionStr());
        ClientConst.resMainVersion = "2.0";
        Assert.Equal($"Ver {ClientConst.clientVersion}_1.0", ClientConst.GetVersionStr());
    }

    [Fact]
    public void The_config_is_logged_field_by_field()
    {
        string? line = null;
        // Keeps only the first line written, so the config must be logged ahead of anything else.
        EngineLog.Written += (_, text, _) => line ??= text;
        ClientConst.Init(new ClientConfig { resLoadType = ResLoadType.AssetBundle });
        Assert.StartsWith($"客户端配置表:{{\"clientVersion\":\"{ClientConst.clientVersion}\",\"clientType\":0,", line);
        Assert.EndsWith("\"autoRunServer\":\"127.0.0.1\"}", line);
    }
}
