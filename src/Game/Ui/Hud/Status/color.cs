using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The colours that the HUD's bars and signals share.</summary>
public static class @color
{
    public static IReadOnlyDictionary<colorEnum, Color> colorDic { get; } = new Dictionary<colorEnum, Color>
    {
        [colorEnum.hpColor1] = Color.White,
        [colorEnum.hpColor2] = Color.Of("#FA75DA"),
        [colorEnum.hpColor3] = Color.Of("#FF0000"),
        [colorEnum.signalColor1] = Color.Of("#FF95CE"),
        [colorEnum.signalColor2] = Color.Of("#F1B98D"),
        [colorEnum.signalColor3] = Color.Of("#DCBFA9"),
        [colorEnum.signalColor4] = Color.White,
    };

    /// <summary>The colour of a health bar that is filled to a share.</summary>
    public static Color OfHealth(float share, bool isDowned) =>
        colorDic[isDowned || share <= 0.25f ? colorEnum.hpColor3 : share <= 0.75f ? colorEnum.hpColor2 : colorEnum.hpColor1];
}
