/*
 * Lists the one net type as an array of LuaBinder.
 */
using Tavrin.Net;

namespace Tavrin.Content;

public static partial class LuaBinder
{
    static readonly Type[] netTypes =
    [
        typeof(CharacterDataManager),
    ];
}
