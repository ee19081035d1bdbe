using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Ui;

/// <summary>A row of the chat panel: somebody who watches the player.</summary>
public sealed class ControlWatchScroItem : ScrollItemBase<CharacterSoul, int>
{
    const int Man = 1, Woman = 2;

    SceneObject manImg = null!, maleImg = null!;
    Text name = null!;

    public override void Init(Component host, SceneObject sceneObject, int itemParam)
    {
        base.Init(host, sceneObject, itemParam);
        manImg = sceneObject.Node("Man");
        maleImg = sceneObject.Node("Male");
        name = sceneObject.Node<Text>("Name");
    }

    public override void Render(int canIndex, CharacterSoul canData)
    {
        manImg.Active = canData.curSex == Man;
        maleImg.Active = canData.curSex == Woman;
        name.Value = canData.curName;
    }
}
