using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The bar under the corner map. It runs from the poison's border to the safe zone's, and shows how far poison and player have come.</summary>
public sealed class PoisonBar(SceneObject bar)
{
    const float MarkerHeight = 18, LabelGap = 26;

    readonly Text timeTxt = bar.Node<Text>("time"), poisonTxt = bar.Node<Text>("Slider/person/Text");
    readonly Slider poisonSlider = bar.Node<Slider>("Slider");
    readonly Image personPosImg = bar.Node<Image>("Slider/person");

    public SceneObject Root { get; } = bar;

    float Width => poisonSlider.SceneObject.Rect!.Width;

    public static string ConvertSecondToMinSec(int seconds) => seconds <= 0 ? "--:--" : $"{seconds / 60:00}:{seconds % 60:00}";

    public void ShowTime(int seconds) => timeTxt.Value = ConvertSecondToMinSec(seconds);

    /// <summary>From 0 to 1.</summary>
    public void ShowProgress(float part) => poisonSlider.Part = part;

    public void updatePoisonPerson() => personPosImg.SceneObject.Active = true;

    public void ShowSafe()
    {
        poisonTxt.SceneObject.Active = false;
        personPosImg.Color = Color.White;
        personPosImg.Rect.AnchoredPosition = new(Width, MarkerHeight);
    }

    /// <param name="part">How far along the bar he is; null leaves him where he was.</param>
    public void ShowOutside(float metres, float? part, bool isInPoison)
    {
        poisonTxt.SceneObject.Active = true;
        poisonTxt.Value = Metres.Label(metres);
        personPosImg.Color = isInPoison ? UiLook.Foe : Color.White;
        if (part is { } along) personPosImg.Rect.AnchoredPosition = new(Maths.Clamp01(along) * Width, MarkerHeight);
        AdjustPersonTxt();
    }

    /// <summary>The distance changes sides where it has no room.</summary>
    void AdjustPersonTxt()
    {
        var label = poisonTxt.Rect;
        var x = personPosImg.Rect.AnchoredPosition.X;
        var isRight = x < label.Width;
        if (!isRight && x <= Width - label.Width) return;
        label.Pivot = label.AnchorMin = label.AnchorMax = new Vector2(isRight ? 0 : 1, 0.5f);
        label.AnchoredPosition = new(isRight ? LabelGap : -LabelGap, 0);
        poisonTxt.Align = isRight ? EAlign.Left : EAlign.Right;
    }
}
