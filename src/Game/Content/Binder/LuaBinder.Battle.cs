/*
 * Lists three battle types as an array of LuaBinder.
 */
using Tavrin.Battle;

namespace Tavrin.Content;

public static partial class LuaBinder
{
    static readonly Type[] battleTypes =
    [
        typeof(BattleEnterModel),
        typeof(BattleSceneHelper),
        typeof(EPlayMode),
    ];
}
