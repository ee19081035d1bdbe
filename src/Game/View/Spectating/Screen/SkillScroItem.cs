/*
 * Draws one cell of the skill list in the spectator's info box and hands a click on to
 * WatchBattleView, which changes the marks in the data and has the list drawn again.
 */
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.View;

/// <summary>Shows one skill of the watched player. A click explains it.</summary>
public sealed class SkillScroItem : ScrollItemBase<MSkillData, int>
{
    WatchBattleView wbView = null!;
    Image img = null!;
    SceneObject imgSelect = null!;

    public override void Init(Component host, SceneObject sceneObject, int itemParam)
    {
        base.Init(host, sceneObject, itemParam);
        // The list must be made with a WatchBattleView as its host, as ShowSkills does; any other
        // fails at this cast.
        wbView = (WatchBattleView)host;
        img = sceneObject.Node<Image>("Image");
        imgSelect = sceneObject.Node("imgSelect");
        sceneObject.Node("Text").Active = false;
    }

    public override void Render(int canIndex, MSkillData canData)
    {
        var isFilled = canData.skillID != 0;
        img.SceneObject.Active = isFilled;
        imgSelect.Active = isFilled && canData.isSelect;
        // Cells with skillID 0 merely fill up the row, so no picture is looked up for them.
        if (isFilled) img.Show(HudPictures.Path("bufferIcon", canData.imgName));
    }

    public override void OnClick(int canIndex, MSkillData canData)
    {
        if (canData.skillID != 0) wbView.onSkillClick(canIndex);
    }
}
