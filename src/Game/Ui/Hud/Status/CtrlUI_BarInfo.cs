using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Render;

namespace Tavrin.Ui;

/// <summary>The bars of health and energy. They move toward their values at a steady pace, and show ahead what a medicine will heal.</summary>
public sealed class CtrlUI_BarInfo : CtrlUI_Base
{
    /// <summary>Canvas units in a frame of <see cref="FrameBlend.TunedRate"/>.</summary>
    const float hpStep = 5;
    /// <summary>Energy points in such a frame.</summary>
    const float energyStep = 4;
    /// <summary>Below this share of his health, the whole picture says so.</summary>
    const float LowHealthShare = 0.2f;
    const float LeastShownEnergy = 0.01f, SegmentGap = 4, SegmentMargins = 15;

    UiRect recEnergyMask = null!;
    SceneObject recEnergy = null!;
    Image imgPreHp = null!, imgCurHp = null!;
    Text txtHp = null!;
    float maxWidth, tempEneryVal;
    float aimMaxHp = 200, aimCurHp = 200;
    (int Health, int Most) written = (-1, -1);
    /// <summary>A heal is in progress.</summary>
    bool isTriggerBlood;
    bool wasDowned;
    SceneObject? lowHealthEdge;

    static float TunedFrames => Time.Delta * FrameBlend.TunedRate;

    /// <summary>The winner's picture and the last scoreboard are seen without the HUD.</summary>
    bool IsHudHidden => mainUIObj.Get<CanvasGroup>() is { Alpha: 0 };

    public override void onCreate()
    {
        base.onCreate();
        recEnergy = Find("recBar/recEnergy");
        recEnergyMask = Find("recBar/recEnergy/recEnergyMask").Rect!;
        maxWidth = Find("recBar/recHp").Rect!.Width;
        imgPreHp = Find<Image>("recBar/recHp/recImgPreHp");
        imgCurHp = Find<Image>("recBar/recHp/recImgCurHp");
        txtHp = Find<Text>("recBar/recHp/txtHp");
        imgPreHp.Enabled = recEnergy.Active = false;
    }

    public override void onStart()
    {
        base.onStart();
        initEnergyBar();
    }

    public override void onAddListener()
    {
        base.onAddListener();
        Listen(Events.SHOW_HP_HUD_HEAL_VALUE, refreshPreBlood);
        Listen(Events.HP_HEAL_RESULT_STATE, showPreBlood);
        // On a wide screen the map's edge would cut it in two; on others the map hides it whole.
        Listen(Events.CLIENT_SHOW_BIG_MAP, hasClosed => Find("recBar").Active = hasClosed);
    }

    public override void onRemoveListener()
    {
        base.onRemoveListener();
        ShowLowHealth(false);
    }

    public override void onUpdate()
    {
        // These copies reach a spectator too.
        if (player?.Core.CharData is not { } data) return;
        aimCurHp = data.currentHealth;
        aimMaxHp = data.maxHealth + data.extraHealth;
        if (aimMaxHp > 0) UpdateHPBarTest();
        ShowLowHealth(aimCurHp > 0 && aimCurHp < aimMaxHp * LowHealthShare && !IsHudHidden);
        UpdateEnergyBar(data.curEnergy);
    }

    void ShowLowHealth(bool isLow)
    {
        if (isLow == lowHealthEdge.IsAlive()) return;
        if (isLow)
        {
            lowHealthEdge = BattleResManager.PlayLowHealthFx();
            return;
        }
        BattleEffectManager.RecyleEffect(lowHealthEdge);
        lowHealthEdge = null;
    }

    void initEnergyBar()
    {
        var backgrounds = Find("recBar/recEnergy/recImgEnergy");
        var (x, below) = (0f, 0);
        foreach (var (i, top) in EnergyRules.Tops.Index())
        {
            var width = (maxWidth - SegmentMargins) * (top - below) / EnergyRules.Tops[^1];
            foreach (var segment in new[] { backgrounds.Node($"bg{i + 1}").Rect!, recEnergyMask.SceneObject.Node($"Image{i + 1}").Rect! })
            {
                segment.AnchoredPosition = new(x, 0);
                segment.Width = width;
            }
            (x, below) = (x + width + SegmentGap, top);
        }
    }

    float WidthOf(float health) => (int)(health / aimMaxHp * maxWidth);

    void UpdateHPBarTest()
    {
        var isBackFromDeath = written.Health <= 0 && aimCurHp > 0;
        WriteHealth();
        var target = Math.Clamp(WidthOf(aimCurHp), 0, maxWidth);
        var width = imgCurHp.Rect.Width;
        var isDowned = player?.Core.StateComp.CheckCurState(EStateType.FallDown) == true;
        if (width == target && isDowned == wasDowned) return;
        wasDowned = isDowned;
        // A new life is no healing: its bar is full from the first moment.
        var next = isBackFromDeath ? target : Maths.MoveTowards(width, target, hpStep * TunedFrames);
        var endsPrediction = isDowned || (width <= target ? next == target : !isTriggerBlood);
        if (endsPrediction) imgPreHp.Enabled = false;
        imgCurHp.Rect.Width = next;
        imgCurHp.Color = color.OfHealth(next / maxWidth, isDowned);
    }

    void WriteHealth()
    {
        var now = ((int)aimCurHp, (int)aimMaxHp);
        if (now == written) return;
        written = now;
        txtHp.Value = $"{written.Health}<size=22>/{written.Most}</size>";
    }

    void UpdateEnergyBar(float energy)
    {
        if (tempEneryVal == energy) return;
        tempEneryVal = Maths.MoveTowards(tempEneryVal, energy, energyStep * TunedFrames);
        recEnergyMask.Width = maxWidth * tempEneryVal / EnergyRules.Tops[^1];
        recEnergy.Active = tempEneryVal > LeastShownEnergy;
    }

    void refreshPreBlood(int healthAfter)
    {
        Log.log("预加血", healthAfter, aimCurHp);
        isTriggerBlood = true;
        imgPreHp.Rect.Width = MathF.Min(WidthOf(healthAfter), maxWidth);
        After(0, ShowPrediction);
    }

    void ShowPrediction() => imgPreHp.Enabled = true;

    void showPreBlood(bool success)
    {
        isTriggerBlood = false;
        if (success) return;
        Log.log("加血失败");
        StopWaiting(ShowPrediction);
        imgPreHp.Enabled = false;
    }
}
