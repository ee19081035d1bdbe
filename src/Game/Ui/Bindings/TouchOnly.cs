using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Ui;

/// <summary>
/// Veils a control that keys and mouse replace, unless the player has switched touch controls on. It uses a second canvas
/// group: the first one, and whether the control is shown at all, belong to its panel and to the player's layout.
/// </summary>
public sealed class TouchOnly : Component
{
    /// <summary>A mouse can use it as well: it also shows while the pointer is free.</summary>
    public bool IsForMouse;

    public bool IsAlwaysShown;

    IPointerOwner? bindings;
    CanvasGroup veil = null!;
    /// <summary>Hints keep clear of it as long as it can be seen.</summary>
    HudTile? tile;

    protected override void OnCreated()
    {
        bindings = SceneObject.GetInParents<IPointerOwner>();
        SceneObject.GetOrAdd<CanvasGroup>();
        veil = Add<CanvasGroup>();
        tile = SceneObject.GetInChildren<HudTile>(hidden: true);
    }

    // A hint's effect is made first, and put into the HUD afterwards.
    protected override void OnStart() => bindings ??= SceneObject.GetInParents<IPointerOwner>();

    protected override void OnEnabled() => OnLateFrame();

    protected override void OnLateFrame()
    {
        var isShown = IsAlwaysShown || bindings is not { Enabled: true } || GameSettings.Instance.SwitchSetting.HasTouchControls || IsForMouse && bindings.IsPointerFreed;
        if (veil.TakesHits == isShown) return;
        veil.TakesHits = isShown;
        veil.Alpha = isShown ? 1 : 0;
        if (tile != null) tile.Enabled = isShown;
    }
}
