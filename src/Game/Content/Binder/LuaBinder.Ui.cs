/*
 * Lists the interface types for LuaBinder, sorted by name. UIEventListener is a type here, while
 * Bind also uses that name for the module that holds two delegate types.
 */
using Tavrin.Ui;

namespace Tavrin.Content;

public static partial class LuaBinder
{
    static readonly Type[] uiTypes =
    [
        typeof(AutoScrollText),
        typeof(CircleShaderController),
        typeof(CompRankIcon),
        typeof(DragEventScrollerRect),
        typeof(FigurePreview),
        typeof(MoveTxt),
        typeof(RawImageClickCheck),
        typeof(RecAnimation),
        typeof(RectAnimation),
        typeof(RedPointNode),
        typeof(RedPointType),
        typeof(ScreenResizeHelper),
        typeof(TweenUtil),
        typeof(UIEventListener),
        typeof(UIImageHelper),
        typeof(UIPolygonHelper),
    ];
}
