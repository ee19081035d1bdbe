/*
 * Lists four types of this namespace as an array of LuaBinder.
 */
namespace Tavrin.Content;

public static partial class LuaBinder
{
    static readonly Type[] contentTypes =
    [
        typeof(LuaFuncManager),
        typeof(ResHelper),
        typeof(ShippedPacks),
        typeof(VideoPlayerForLua),
    ];
}
