/*
 * Lists the one config type as an array of LuaBinder.
 */
using Tavrin.Config;

namespace Tavrin.Content;

public static partial class LuaBinder
{
    static readonly Type[] configTypes =
    [
        typeof(LanguageUtilToLua),
    ];
}
