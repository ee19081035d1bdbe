using System.Collections;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Ui;

/// <summary>The bombing dragon's health. It shows while that changes, and fades afterwards.</summary>
public sealed class CtrlUI_DragonHealthBar : CtrlUI_Base
{
    const int IsOnElement = 11, FadeDelayElement = 12;
    const int DeadFadeMilliseconds = 3000;

    CanvasGroup canvasGroup = null!;
    Image healthBar = null!;
    Text txtHp = null!;
    UiRect rectTail = null!;
    int DelayFadeTime;

    public override void onCreate()
    {
        base.onCreate();
        var config = BattleConfigUtils.GetBattleConfigInt(BombingAreaManager.BombingRow);
        if (config.ElementAtOrDefault(IsOnElement) != 1) return;
        DelayFadeTime = config.ElementAtOrDefault(FadeDelayElement) * 1000;
        canvasGroup = Find<CanvasGroup>("DragonHealthBar");
        healthBar = Find<Image>("DragonHealthBar/HealthBar");
        txtHp = Find<Text>("DragonHealthBar/HealthBar/txtHp");
        rectTail = Find("DragonHealthBar/HealthBarBg/rectTail").Rect!;
        canvasGroup.SceneObject.Active = false;
        Listen(Events.HUD_DRAGON_HEALTH_UPDATE, OnDragonHealthChange);
    }

    public override void onRemoveListener()
    {
        base.onRemoveListener();
        TimerManager.instance.ClearTimer(StartFade);
    }

    void OnDragonHealthChange(int health, int maxhealth)
    {
        canvasGroup.SceneObject.Active = true;
        canvasGroup.Alpha = 1;
        health = Math.Clamp(health, 0, Math.Max(0, maxhealth));
        healthBar.Fill = maxhealth > 0 ? (float)health / maxhealth : 0;
        txtHp.Value = $"{health}/<color=#ebff07>{maxhealth}</color>";
        rectTail.AnchoredPosition = rectTail.AnchoredPosition with { X = healthBar.Rect.Width * healthBar.Fill };
        TimerManager.instance.Once(health < 1 ? DeadFadeMilliseconds : DelayFadeTime, StartFade, coverBefore: true);
    }

    void StartFade() => mainUI.StartRoutine(Fade());

    IEnumerator Fade()
    {
        while (canvasGroup.Alpha > 0)
        {
            canvasGroup.Alpha -= Time.Delta;
            yield return null;
        }
        canvasGroup.SceneObject.Active = false;
    }
}
