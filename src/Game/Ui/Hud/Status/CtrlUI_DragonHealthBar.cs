/*
 * Shows a health bar with number and tail mark, fed by HUD_DRAGON_HEALTH_UPDATE. Whether it works
 * at all is decided once in onCreate by the battle config. Every health change switches the bar
 * on, redraws it and starts a stay and fade, at whose end it is switched off again.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Ui;

/// <summary>The bombing dragon's health. It shows while that changes, and fades afterwards.</summary>
public sealed class CtrlUI_DragonHealthBar : CtrlUI_Base
{
    const int IsOnElement = 11, FadeDelayElement = 12;
    const float DeadStaySeconds = 3, FadeSeconds = 1;

    CanvasGroup canvasGroup = null!;
    Image healthBar = null!;
    Text txtHp = null!;
    UiRect rectTail = null!;
    int StaySeconds;

    public override void onCreate()
    {
        base.onCreate();
        var config = BattleConfigUtils.GetBattleConfigInt(BombingAreaManager.BombingRow);
        // A row too short for this element yields 0 and counts as off. The fields then stay null,
        // which holds only because the one handler that uses them is not registered either.
        if (config.ElementAtOrDefault(IsOnElement) != 1) return;
        StaySeconds = config.ElementAtOrDefault(FadeDelayElement);
        canvasGroup = Find<CanvasGroup>("DragonHealthBar");
        healthBar = Find<Image>("DragonHealthBar/HealthBar");
        txtHp = Find<Text>("DragonHealthBar/HealthBar/txtHp");
        rectTail = Find("DragonHealthBar/HealthBarBg/rectTail").Rect!;
        canvasGroup.SceneObject.Active = false;
        Listen(Events.HUD_DRAGON_HEALTH_UPDATE, OnDragonHealthChange);
    }

    void OnDragonHealthChange(int health, int maxhealth)
    {
        canvasGroup.SceneObject.Active = true;
        // The upper bound is kept at 0 or more, because Math.Clamp throws when the maximum lies
        // below the minimum.
        health = Math.Clamp(health, 0, Math.Max(0, maxhealth));
        healthBar.Fill = maxhealth > 0 ? (float)health / maxhealth : 0;
        txtHp.Value = $"{health}/<color=#ebff07>{maxhealth}</color>";
        // Sets the tail at the end of the filled part and keeps its height: 250 of 1000 on a bar
        // 400 wide puts it at X 100.
        rectTail.AnchoredPosition = rectTail.AnchoredPosition with { X = healthBar.Rect.Width * healthBar.Fill };
        // At zero health the bar stays for the fixed 3 seconds, otherwise for the time from the
        // config.
        ShowAndFade(canvasGroup, health < 1 ? DeadStaySeconds : StaySeconds, FadeSeconds)
            .SetEase(EEase.Linear).OnComplete(() => canvasGroup.SceneObject.Active = false);
    }
}
