using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Ui;

/// <summary>A row of the chat panel: somebody who watches the player.</summary>
public sealed class ControlWatchScroItem : ScrollItemBase<CharacterSoul, int>
{
    const int Man = 1, Woman = 2;

    public override void Render(int canIndex, CharacterSoul canData)
    {
        _Obj.Node("Man").Active = canData.curSex == Man;
        _Obj.Node("Male").Active = canData.curSex == Woman;
        _Obj.Node<Text>("Name").Value = canData.curName;
    }
}
