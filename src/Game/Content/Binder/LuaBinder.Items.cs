/*
 * Lists the two avatar types as an array of LuaBinder.
 */
using Tavrin.Items;

namespace Tavrin.Content;

public static partial class LuaBinder
{
    static readonly Type[] itemsTypes =
    [
        typeof(AvatarChar),
        typeof(AvatarManager),
    ];
}
