/*
 * Forwards the engine's drag notices through CallFun to the table functions of the same names.
 */
using Tavrin.Engine;
using Tavrin.Scripting;

namespace Tavrin.Content;

/// <summary>Passes drags to a script table.</summary>
public sealed class LuaDragBehavior : LuaBehaviourBase, IDrag, IBeginDrag, IEndDrag
{
    /// <summary>
    /// One of the three functions is enough; CallFun skips those that are lacking.
    /// </summary>
    public static bool Have(ScriptTable cls) => HasAny(cls, nameof(OnBeginDrag), nameof(OnDrag), nameof(OnEndDrag));

    public void OnDrag(PointerEvent e) => CallFun(nameof(OnDrag), e);

    public void OnBeginDrag(PointerEvent e) => CallFun(nameof(OnBeginDrag), e);

    public void OnEndDrag(PointerEvent e) => CallFun(nameof(OnEndDrag), e);
}
