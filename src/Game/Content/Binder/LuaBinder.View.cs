/*
 * Lists three view types as an array of LuaBinder.
 */
using Tavrin.View;

namespace Tavrin.Content;

public static partial class LuaBinder
{
    static readonly Type[] viewTypes =
    [
        typeof(AudioConst),
        typeof(AudioMgr),
        typeof(StateTrackType),
    ];
}
