/*
 * Keys of color.colorDic, which holds a colour for each.
 */
namespace Tavrin.Ui;

public enum colorEnum
{
    hpColor1 = 0,
    hpColor2 = 1,
    hpColor3 = 2,
    signalColor1 = 3,
    signalColor2 = 4,
    signalColor3 = 5,
    signalColor4 = 6,
}
