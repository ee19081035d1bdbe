using System.Text.RegularExpressions;

namespace Tavrin.Game.Tests;

public sealed partial class FolderTests
{
    static readonly string[] foundations = ["App", "Config", "Content", "Lobby"];

    /// <summary>Where the foundations meet the rest: the start of the program, and what the scripts are shown.</summary>
    static readonly string[] bridges =
    [
        "GameMain", "LuaBinder", "LuaHelper", "Events", "Util.Battle", "Util.Ui", "ClientConst", "ResCheck", "Cell", "FScrollView",
        // These ask one thing each: the backend's token, the server's config text, whether a battle runs, an item's slot.
        "WebReqestHelper", "Configs.Text", "ResManager", "ItemConfigUtils",
    ];

    [Fact]
    public void The_foundations_use_no_folder_of_the_battle()
    {
        string[] allowed = [.. foundations, "Engine", "Network", "Scripting"];
        var strays =
            from folder in foundations
            from file in Directory.EnumerateFiles(Path.Combine(Repository.Root, "src/Game", folder), "*.cs", SearchOption.AllDirectories)
            where !bridges.Any(bridge => Path.GetFileName(file).StartsWith(bridge + ".", StringComparison.Ordinal))
            from used in UsedFolder().Matches(File.ReadAllText(file))
            where !allowed.Contains(used.Groups[1].Value)
            select $"{Path.GetFileName(file)}: {used.Value}";
        Assert.Empty(strays);
    }

    [GeneratedRegex(@"^using Tavrin\.(\w+)", RegexOptions.Multiline)]
    private static partial Regex UsedFolder();
}
