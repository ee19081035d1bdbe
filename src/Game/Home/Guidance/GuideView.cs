using Tavrin.App;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Home;

/// <summary>Shows a hint: a panel with its text, and an effect. The HUD takes both in, and puts the effect on the control that is meant.</summary>
public sealed partial class GuideView
{
    const string commonPath = "Assets/GameAssets/UI/Prefab/viewItems/GuideCommon.prefab";

    readonly Subscriptions listeners = new();
    SceneObject? panel;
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
        if (panel.IsAlive()) panel.Active = false;
    }

    public void Dispose()
    {
        End();
        if (panel.IsAlive()) panel.Destroy();
        panel = null;
    }

    /// <summary>Shows the panel in place of all that was shown; null when its template is missing.</summary>
    public UiRect? InitCommonSubView()
    {
        End();
        // A panel goes with the HUD, which a reconnect makes anew.
        if (!panel.IsAlive()) panel = ResHelper.LoadGameObject(commonPath);
        if (panel == null) return null;
        panel.Active = true;
        EventCenter.fire(Events.MSG_GUIDE_VIEW_SHOW, panel);
        return panel.Rect;
    }

    /// <summary>Shows <see cref="m_Data"/>: its words in the one place where the HUD has nothing else, and its effect on what they are about.</summary>
    public void LoadView()
    {
        if (m_Data is not { GuideType: var type }) return;
        // These two are a marker in the world without words.
        if (type is GuideType.KilledBox or GuideType.Rescue) End();
        else if (InitCommonSubView() is { } words) Write(words);
        if (EffectOf(type) is { } effect) ShowEffect(effect);
    }

    void Write(UiRect words)
    {
        var text = words.SceneObject.GetInChildren<Text>(hidden: true)!;
        Translate();
        listeners.Add(Events.LANGUAGE_CHANGE, Translate);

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
