using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Home;

/// <summary>Shows a hint: a panel with its text, and an effect. The HUD takes both in and puts them at the control that is meant.</summary>
public sealed partial class GuideView
{
    const string commonPath = "Assets/GameAssets/UI/Prefab/viewItems/GuideCommon.prefab";
    const string commonBelowPath = "Assets/GameAssets/UI/Prefab/viewItems/GuideCommonBelow.prefab";
    const string commonUpPath = "Assets/GameAssets/UI/Prefab/viewItems/GuideCommonUp.prefab";
    const string commonRightPath = "Assets/GameAssets/UI/Prefab/viewItems/GuideCommonRight.prefab";

    static readonly Vector2 middle = new(0.5f);

    /// <summary>By their templates; each is made when it is first needed.</summary>
    readonly Dictionary<string, SceneObject> panels = [];
    readonly Subscriptions listeners = new();
    SceneObject? m_CurrentVFX;

    public GuidanceCase? m_Data { get; private set; }

    /// <summary>The effect on the HUD, or the marker in the world.</summary>
    public SceneObject? GetCurVFX() => m_CurrentVFX.IsAlive() ? m_CurrentVFX : null;

    public void SetData(GuidanceCase data)
    {
        m_Data = data;
        LoadView();
    }

    public void End()
    {
        GetCurVFX()?.Destroy();
        m_CurrentVFX = null;
        listeners.Clear();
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

    /// <summary>Shows this panel in place of all that was shown; null when its template is missing.</summary>
    public UiRect? InitCommonSubView() => InitPanel(commonPath);

    /// <inheritdoc cref="InitCommonSubView"/>
    public UiRect? InitCommonBelowSubView() => InitPanel(commonBelowPath);

    /// <inheritdoc cref="InitCommonSubView"/>
    public UiRect? InitCommonUpSubView() => InitPanel(commonUpPath);

    /// <inheritdoc cref="InitCommonSubView"/>
    public UiRect? InitCommonRightView() => InitPanel(commonRightPath);

    UiRect? InitPanel(string template)
    {
        End();
        // A panel goes with the HUD, which a reconnect makes anew.
        var panel = panels.GetValueOrDefault(template);
        if (!panel.IsAlive()) panel = ResHelper.LoadGameObject(template);
        if (panel?.Rect is not { } rect) return null;
        panels[template] = panel;
        panel.Active = true;
        EventCenter.fire(Events.MSG_GUIDE_VIEW_SHOW, panel);
        rect.AnchorMin = rect.AnchorMax = middle;
        return rect;
    }

    /// <summary>A panel with a place of its own, from the middle of the screen unless it has another anchor.</summary>
    void ShowAt(UiRect? panel, Vector2 size, Vector2 place, Vector2? anchor = null, string? effect = null)
    {
        if (panel != null)
        {
            Write(panel, size);
            panel.AnchorMin = panel.AnchorMax = anchor ?? middle;
            panel.AnchoredPosition = place;
        }
        if (effect != null) ShowEffect(effect);
    }

    /// <summary>A panel that the HUD puts beside the hint's control.</summary>
    void ShowBesideControl(UiRect? panel, Vector2 size, string? effect = null)
    {
        if (panel != null)
        {
            Write(panel, size);
            EventCenter.fire(Events.MSG_GUIDE_VIEW_RECT_SHOW, m_Data!.GuideType, panel);
        }
        if (effect != null) ShowEffect(effect);
    }

    void Write(UiRect panel, Vector2 size)
    {
        panel.Size = size;
        var text = panel.SceneObject.GetInChildren<Text>(hidden: true)!;
        Translate();
        listeners.Add(Events.LANGUAGE_CHANGE, Translate);
        listeners.Add(Events.Custom_Setting, Translate);

        void Translate() => text.Value = LanguageUtil.GetLanguageByKey(m_Data!.DesId);
    }

    void ShowEffect(string template)
    {
        m_CurrentVFX = ResHelper.LoadGameObject(template);
        if (m_CurrentVFX == null) return;
        if (template == path_KilledBoxVFX) EventCenter.fire(Events.MSG_GUIDE_3D_VFX_SHOW, m_Data!.GuideType);
        else EventCenter.fire(Events.MSG_GUIDE_VIEW_VFX_SHOW, m_Data!.GuideType, m_CurrentVFX);
    }
}
