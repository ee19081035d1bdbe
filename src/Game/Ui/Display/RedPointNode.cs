using System.Globalization;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The red dot that tells of something new, with its number or a mark.</summary>
public sealed class RedPointNode : Component
{
    public RedPointType rpType = RedPointType.normal;
    /// <summary>The scripts find it by this.</summary>
    public string markTag = "";
    public bool hasNew;
    public int rpCount;

    Image? imgBg, imgMark;
    Text? labNum;

    public void RefreshState(bool hasNew, int num)
    {
        this.hasNew = hasNew;
        rpCount = num;
        FindParts();
        if (!imgBg.IsAlive())
        {
            Log.logError("RedPointNode imgBG is null");
            return;
        }
        imgBg.SceneObject.Active = hasNew;
        var isCounted = hasNew && rpType == RedPointType.withNum;
        if (isCounted && labNum.IsAlive()) labNum.Value = num.ToString(CultureInfo.InvariantCulture);
        if (imgMark.IsAlive()) imgMark.SceneObject.Active = !isCounted;
    }

    protected override void OnCreated() => FindParts();

    void FindParts()
    {
        if (imgBg.IsAlive()) return;
        imgBg = SceneObject.Find("imgBg")?.Get<Image>();
        imgMark = SceneObject.Find("imgBg/imgMark")?.Get<Image>();
        labNum = SceneObject.Find("imgBg/labNum")?.Get<Text>();
        if (labNum.IsAlive()) labNum.SceneObject.Active = rpType == RedPointType.withNum;
        if (imgMark.IsAlive()) imgMark.SceneObject.Active = false;
        if (imgBg.IsAlive()) imgBg.SceneObject.Active = false;
    }
}
