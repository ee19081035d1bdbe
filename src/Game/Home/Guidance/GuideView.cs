using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Home;

/// <summary>Shows a hint: a panel with its text, and an effect. The HUD takes both in and puts them at the control that is meant.</summary>
public sealed class GuideView
{
    static readonly Vector2 middle = new(0.5f);

    /// <summary>By their templates; each is made when it is first needed.</summary>
    readonly Dictionary<string, SceneObject> panels = [];
    SceneObject? m_CurrentVFX;

    public GuidanceCase? m_Data { get; private set; }

    public SceneObject? GetCurVFX() => m_CurrentVFX.IsAlive() ? m_CurrentVFX : null;

    public void SetData(GuidanceCase data)
    {
        m_Data = data;
        LoadView();
    }

    public void LoadView()
    {
        End();
        if (m_Data is not { GuideType: var type } hint) return;
        var layout = GuideLayout.Of(type);
        if (layout.Panel != null) ShowPanel(hint, layout.Panel, layout);
        if (layout.Effect == null || ResHelper.LoadGameObject(layout.Effect) is not { } effect) return;
        m_CurrentVFX = effect;
        if (layout.HasMarker) EventCenter.fire(Events.MSG_GUIDE_3D_VFX_SHOW, type);
        else EventCenter.fire(Events.MSG_GUIDE_VIEW_VFX_SHOW, type, effect);
    }

    public void End()
    {
        GetCurVFX()?.Destroy();
        m_CurrentVFX = null;
        foreach (var panel in panels.Values)
        {
            if (panel.IsAlive()) panel.Active = false;
        }
    }

    public void Dispose()
    {
        End();
        foreach (var panel in panels.Values)
        {
            if (panel.IsAlive()) panel.Destroy();
        }
        panels.Clear();
    }

    void ShowPanel(GuidanceCase hint, string template, GuideLayout layout)
    {
        // A panel goes with the HUD, which a reconnect makes anew.
        var panel = panels.GetValueOrDefault(template);
        if (!panel.IsAlive()) panel = ResHelper.LoadGameObject(template);
        if (panel?.Rect is not { } rect) return;
        panels[template] = panel;
        panel.Active = true;
        EventCenter.fire(Events.MSG_GUIDE_VIEW_SHOW, panel);
        rect.AnchorMin = rect.AnchorMax = layout.Anchor ?? middle;
        rect.Width = layout.Size.X;
        rect.Height = layout.Size.Y;
        panel.GetInChildren<Text>(hidden: true)!.Value = LanguageUtil.GetLanguageByKey(hint.DesId);
        if (layout.Place is { } place) rect.AnchoredPosition = place;
        else EventCenter.fire(Events.MSG_GUIDE_VIEW_RECT_SHOW, hint.GuideType, rect);
    }
}
