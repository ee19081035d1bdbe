/*
 * Hands the drawing and clicks of one row on to the FScrollView that owns the script.
 */
using Tavrin.Ui;

namespace Tavrin.Content;

/// <summary>A row of a script's list.</summary>
public sealed class Cell : ScrollItemBase<LuaData, FScrollView>
{
    FScrollView list = null!;

    public override void Init(Engine.Component host, Engine.SceneObject sceneObject, FScrollView itemParam)
    {
        base.Init(host, sceneObject, itemParam);
        list = itemParam;
    }

    public override void Render(int canIndex, LuaData canData) => list.Show(_Obj, canData);

    /// <summary>
    /// Takes the same way as a choice by code, so a click also scrolls and calls OnJumpEnd.
    /// </summary>
    public override void OnClick(int canIndex, LuaData canData) => list.SelectCellIndex(canIndex);
}
