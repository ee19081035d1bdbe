/*
 * Lists four tool types, sorted by name, as an array of LuaBinder.
 */
using Tavrin.Tools;
using Tavrin.World;

namespace Tavrin.Content;

public static partial class LuaBinder
{
    static readonly Type[] toolsTypes =
    [
        typeof(BoxLevel),
        typeof(GMPlayerInteraction),
        typeof(GmTools),
        typeof(R7NetworkManagerHUD),
    ];
}
