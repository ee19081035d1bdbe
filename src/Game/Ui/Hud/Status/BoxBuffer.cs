using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The icon of one buff. It lights up while the buff is active, blinks before its end, and explains it while it is pressed.</summary>
public sealed class BoxBuffer
{
    internal const string IconFolder = "Assets/GameAssets/UI/Texture/GUI/bufferIcon/";
    const string bufferEffect1 = "Assets/GameAssets/Effect/Prefabs/UIEffect/fx_skill_UI1.prefab";
    const string bufferEffect2 = "Assets/GameAssets/Effect/Prefabs/UIEffect/fx_skill_UI2.prefab";
    const int BlinkMilliseconds = 2000, FlashMilliseconds = 1000;
    const float FadeSeconds = 0.25f;

    public readonly UiRect boxBuffer;
    public readonly Configs.Buff_DataItem cfg;

    readonly Image imgShow;
    readonly Text caption;
    SceneObject? curEffectObj;
    Tween? mySequence;
    bool inActive, m_ShowDescBoo;

    public BoxBuffer(UiRect rect, Configs.Buff_DataItem row)
    {
        boxBuffer = rect;
        cfg = row;
        imgShow = rect.Get<Image>()!;
        caption = rect.SceneObject.Node<Text>("caption");
        var pointer = UIEventListener.Get(rect.SceneObject);
        pointer.onDown = _OnDownImagShow;
        pointer.onUp = _OnUpImgShow;
    }

    public Sprite? Picture => imgShow.Sprite;

    bool isOnceBuffer => cfg.ActiveTime == -1;
    bool needShine => cfg.LiftTime >= 1;
    int shineTime => Math.Max(0, cfg.LiftTime - BlinkMilliseconds);
    string curEffectUrl => isOnceBuffer ? bufferEffect1 : bufferEffect2;

    public void OnShow()
    {
        if (ResHelper.LoadSprite($"{IconFolder}{cfg.BuffIcon}.png") is { } picture) imgShow.Sprite = picture;
        else Log.logError("技能图标不存在，请检查", cfg.BuffIcon);
        caption.Value = LanguageUtil.GetLanguageByKey(cfg.BuffNameKey);
        // He is there to learn what he has.
        caption.SceneObject.Get<TouchOnly>()!.IsAlwaysShown = MatchRules.IsTraining;
    }

    public void ShowCaption(bool isShown) => caption.SceneObject.Active = isShown;

    public void OnActive()
    {
        PlayEffect();
        if (!needShine) return;
        stopShine();
        mySequence = Tweens.Value(1, 0, FadeSeconds, SetAlpha, imgShow).SetDelay(shineTime / 1000f).SetEase(EEase.Linear).SetLoops(-1, ELoop.Yoyo);
    }

    public void OnDeActive()
    {
        recyleActiveEffect(isAuto: false);
        if (needShine) stopShine();
    }

    public void OnRemove()
    {
        _OnUpImgShow(null);
        OnDeActive();
    }

    void PlayEffect()
    {
        if (inActive) return;
        if (curEffectObj.IsAlive())
        {
            curEffectObj.Active = false;
            curEffectObj.Active = true;
            return;
        }
        inActive = true;
        curEffectObj = PoolHelper.LoadPrefabFromPool(curEffectUrl, boxBuffer);
        curEffectObj?.Transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        if (isOnceBuffer) TimerManager.instance.Once(FlashMilliseconds, recyleEffectAuto, coverBefore: true);
    }

    void recyleEffectAuto() => recyleActiveEffect(isAuto: true);

    /// <summary>The flash of a one-shot buff always has its second.</summary>
    void recyleActiveEffect(bool isAuto)
    {
        inActive = false;
        if (isOnceBuffer && !isAuto) return;
        PoolHelper.RecylePrefabToPool(curEffectUrl, curEffectObj);
        curEffectObj = null;
    }

    void stopShine()
    {
        mySequence?.Kill();
        SetAlpha(1);
    }

    void SetAlpha(float alpha) => imgShow.Color = Color.White.WithAlpha(alpha);

    void _OnDownImagShow(SceneObject? pressed)
    {
        m_ShowDescBoo = true;
        LuaHelper.ShowBuffDescView(cfg.BuffId);
    }

    void _OnUpImgShow(SceneObject? pressed)
    {
        if (!m_ShowDescBoo) return;
        m_ShowDescBoo = false;
        LuaHelper.CallCloseView("ViewType.BuffDescView");
    }
}
