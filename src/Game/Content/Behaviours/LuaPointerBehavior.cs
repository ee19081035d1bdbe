/*
 * Forwards five pointer notices through CallFun, which passes the table and then the event to the
 * function of the same name. Since nameof supplies these names, renaming a method here also
 * changes the function that scripts must define.
 */
using Tavrin.Engine;
using Tavrin.Scripting;

namespace Tavrin.Content;

/// <summary>Passes the pointer's clicks and moves to a script table.</summary>
public sealed class LuaPointerBehavior : LuaBehaviourBase, IPointerClick, IPointerDown, IPointerEnter, IPointerExit, IPointerUp
{
    /// <summary>
    /// True as soon as one of the five is found.
    /// </summary>
    public static bool Have(ScriptTable cls) =>
        HasAny(cls, nameof(OnPointerClick), nameof(OnPointerDown), nameof(OnPointerEnter), nameof(OnPointerExit), nameof(OnPointerUp));

    public void OnPointerClick(PointerEvent e) => CallFun(nameof(OnPointerClick), e);

    public void OnPointerDown(PointerEvent e) => CallFun(nameof(OnPointerDown), e);

    public void OnPointerEnter(PointerEvent e) => CallFun(nameof(OnPointerEnter), e);

    public void OnPointerExit(PointerEvent e) => CallFun(nameof(OnPointerExit), e);

    public void OnPointerUp(PointerEvent e) => CallFun(nameof(OnPointerUp), e);
}
