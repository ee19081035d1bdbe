using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>What the start screen says of a broken installation or update, when no table of texts can be read.</summary>
public static class StartErrors
{
    public static string NoSettings => InPlayersLanguage("加载ClientConfig核心配置表失败!", "The game’s settings (ClientConfig) could not be loaded!");

    public static string NoManifest => InPlayersLanguage("资源清单文件加载失败!", "The list of the game’s files could not be loaded!");

    public static string MissingScripts(string pack) => InPlayersLanguage($"脚本包 {pack} 加载失败!", $"The game’s scripts ({pack}) could not be loaded!");

    public static string BrokenScripts => InPlayersLanguage("游戏脚本出错，无法启动! 请重新安装游戏，详情见日志。", "The game’s scripts could not be started! Please install the game again. The log says more.");

    public static string BrokenUpdate => InPlayersLanguage("游戏无法以最近的更新启动，更新已撤回。请重新启动游戏。", "The game could not be started with its last update, which has been taken back. Please start it again.");

    /// <summary>The language that he chose before, or the machine's. There are two.</summary>
    static string InPlayersLanguage(string chinese, string english) =>
        (Cache.GetString("quenLanguageSelect") is { Length: > 0 } chosen ? chosen == "简体中文" : Device.Language == "ChineseSimplified") ? chinese : english;
}
