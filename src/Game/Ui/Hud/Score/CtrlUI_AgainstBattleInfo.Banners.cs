using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ui;

// The banners, one after another.
public sealed partial class CtrlUI_AgainstBattleInfo
{
    const int HalfTimeText = 1265, EnemyWillWinText = 1266, WeWillWinText = 1267, WeLeadText = 1293, EnemyLeadsText = 1294;
    const float BannerSeconds = 4, BannerFadeSeconds = 1;

    static readonly BannerLook ourBanner = new("5v5_blue_hengfu_img", Color.Of("#5286fa"));
    static readonly BannerLook theirBanner = new("5v5_yellow_hengfu_img", Color.Of("#f86b4a"));
    static readonly BannerLook timeBanner = new("5v5_red_hengfu_img", Color.Of("#da3c30"));

    readonly Queue<EAgainstSliderType> sliderQueue = [];
    SceneObject boxAgainstSlider = null!, imgAgaTime = null!;
    CanvasGroup boxAgainstSliderCanvas = null!;
    Image imgAgaSlide = null!;
    Text labAgaSlide = null!;
    bool inSliderShow, isDecided;

    void BindBanner(SceneObject box)
    {
        boxAgainstSlider = box;
        boxAgainstSliderCanvas = box.Get<CanvasGroup>()!;
        imgAgaSlide = box.Node<Image>("imgAgaSlide");
        labAgaSlide = box.Node<Text>("labAgaSlide");
        imgAgaTime = box.Node("imgAgaTime");
        box.Active = false;
    }

    void onShowAgainstSlider(EAgainstSliderType kind)
    {
        if (isDecided) return;
        sliderQueue.Enqueue(kind);
        if (!inSliderShow) ShowNextBanner();
    }

    void ShowNextBanner()
    {
        inSliderShow = sliderQueue.TryDequeue(out var kind);
        boxAgainstSlider.Active = inSliderShow;
        if (!inSliderShow) return;
        FillBanner(kind);
        FadeBanner(0);
        Tweens.Value(0, BannerSeconds, BannerSeconds, FadeBanner, boxAgainstSliderCanvas).SetEase(EEase.Linear).OnComplete(ShowNextBanner);
    }

    /// <summary>No banner says any more how the battle stands.</summary>
    void EndBanners()
    {
        isDecided = true;
        sliderQueue.Clear();
        boxAgainstSlider.Active = false;
    }

    void FadeBanner(float age) => boxAgainstSliderCanvas.Alpha = Maths.Clamp01(MathF.Min(age, BannerSeconds - age) / BannerFadeSeconds);

    void FillBanner(EAgainstSliderType kind)
    {
        var (look, text) = kind switch
        {
            EAgainstSliderType.ownerWillWin => (ourBanner, WeWillWinText),
            EAgainstSliderType.enemyWillWin => (theirBanner, EnemyWillWinText),
            EAgainstSliderType.ownerAdvanced => (ourBanner, WeLeadText),
            EAgainstSliderType.enemyAdvanced => (theirBanner, EnemyLeadsText),
            EAgainstSliderType.oneMinute => (timeBanner, HalfTimeText),
            _ => (null, 0),
        };
        if (look != null) imgAgaSlide.Show(HudPictures.Path("battleAgainst", look.Picture));
        labAgaSlide.Value = look == null ? "" : LanguageUtil.GetDescTextByKey(text);
        labAgaSlide.OutlineColor = look?.Outline ?? Color.White;
        imgAgaTime.Active = kind == EAgainstSliderType.oneMinute;
    }

    sealed record BannerLook(string Picture, Color Outline);
}
