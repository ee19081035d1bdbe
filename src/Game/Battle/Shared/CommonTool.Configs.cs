using Tavrin.Config;

namespace Tavrin.Battle;

public static partial class CommonTool
{
    /// <summary>Adds the rows of a table as the config file has them now, past everything that was read before.</summary>
    public static void InitConfigs<T>(Dictionary<int, T> dict, string tablename) where T : IConfigRow, new() =>
        Configs.ReadText(dict, tablename, File.ReadAllText(Configs.TextPath));
}
