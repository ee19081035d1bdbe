/*
 * Hands a tap on its widget to TweenUtil.TweenBtnScale if AnimationType is Scale; with None the
 * tap moves nothing.
 */
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Moves a widget that is tapped.</summary>
public sealed class RectAnimation : Component, IPointerClick
{
    public RecAnimation AnimationType;

    public void OnPointerClick(PointerEvent e) => selectAnimationType();

    public void selectAnimationType()
    {
        if (AnimationType == RecAnimation.Scale) TweenUtil.TweenBtnScale(SceneObject.Rect);
    }
}
