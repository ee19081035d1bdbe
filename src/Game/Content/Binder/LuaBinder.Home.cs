/*
 * Lists four home types, two of them named as enums, for LuaBinder.
 */
using Tavrin.Home;

namespace Tavrin.Content;

public static partial class LuaBinder
{
    static readonly Type[] homeTypes =
    [
        typeof(EHomeLandQuickType),
        typeof(EHomeLandType),
        typeof(HomeLandDataModel),
        typeof(HomeLandManager),
    ];
}
