/*
 * Draws one outfit's tab: Init writes its name, render sets the worn, locked and selected marks,
 * and setSelect changes the last of these alone when another tab is clicked.
 */
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The tab of one outfit.</summary>
sealed class ClothesProjectItem(SceneObject tab)
{
    /// <summary>The numbers of the next three outfits follow the first.</summary>
    const int OutfitText = 102, FirstNumberText = 105;

    readonly SceneObject _UseHightObj = tab.Node("UseHight"), _SelectHightObj = tab.Node("Hight"), _LockBoxObj = tab.Node("Box/LockBox");
    readonly SceneObject _UseDescObj = tab.Node("Box/DescBox/UseDesc"), _NoUseDescObj = tab.Node("Box/DescBox/Desc");

    public void Init(ClothesProjectType index)
    {
        // The four named outfits use texts 105 to 108. A fifth has index 4, which the enum does
        // not define, so its number is written as a plain 5.
        var name = LanguageUtil.GetDescTextByKey(OutfitText) + (Enum.IsDefined(index) ? LanguageUtil.GetDescTextByKey(FirstNumberText + (int)index) : $"{(int)index + 1}");
        _UseDescObj.Node<Text>("Text").Value = name;
        _NoUseDescObj.Node<Text>("Text").Value = name;
    }

    public void render(bool locked, bool inUse, bool selected)
    {
        // A locked outfit is never marked as in use. The two conditions are exact opposites, so
        // one of the two name labels is shown at a time.
        _UseHightObj.Active = _UseDescObj.Active = inUse && !locked;
        _NoUseDescObj.Active = !inUse || locked;
        _LockBoxObj.Active = locked;
        setSelect(selected);
    }

    public void setSelect(bool selected) => _SelectHightObj.Active = selected;
}
