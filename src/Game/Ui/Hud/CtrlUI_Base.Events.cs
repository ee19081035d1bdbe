using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Home;

namespace Tavrin.Ui;

public abstract partial class CtrlUI_Base
{
    readonly Subscriptions listeners = new();

    /// <summary>Listens to an event of the bus until <see cref="onRemoveListener"/>.</summary>
    protected void Listen<TCallBack>(EventNameBase<TCallBack> name, TCallBack handler) where TCallBack : Delegate => listeners.Add(name, handler);

    /// <summary>Lets the guidance point at a control during one of its steps: the effect lies on it, the words stand beside it (<see cref="GuideBubble"/>).</summary>
    /// <param name="target">Asked when the step comes; null for nowhere.</param>
    protected void ListenToGuide(GuideType step, Func<Transform?> target)
    {
        Listen(Events.MSG_GUIDE_VIEW_RECT_SHOW, (type, panel) =>
        {
            if (type == step && target() is { } control) panel.Position = control.Position;
        });
        Listen(Events.MSG_GUIDE_VIEW_VFX_SHOW, (type, effect) =>
        {
            if (type != step || target() is not { } control) return;
            effect.Transform.ResetParent(GuideLayer);
            effect.Transform.Position = control.Position;
        });
    }
}
