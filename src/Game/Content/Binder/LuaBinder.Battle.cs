using Tavrin.Battle;

namespace Tavrin.Content;

public static partial class LuaBinder
{
    static readonly Type[] battleTypes =
    [
        typeof(EPlayMode),
    ];
}
