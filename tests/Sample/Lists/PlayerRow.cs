/*
 * Shows one player in a row of the table: Init finds the image and the three texts by the names
 * that PlayerTable gave them, and Render writes into them.
 */
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.Sample.Lists;

/// <summary>Shows a player. A click marks the row.</summary>
sealed class PlayerRow : ScrollItemBase<PlayerRecord, int>
{
    Image face = null!;
    Text place = null!, name = null!, score = null!;

    public override void Init(Component host, SceneObject sceneObject, int itemParam)
    {
        base.Init(host, sceneObject, itemParam);
        face = sceneObject.Get<Image>()!;
        place = sceneObject.Find("place")!.Get<Text>()!;
        name = sceneObject.Find("name")!.Get<Text>()!;
        score = sceneObject.Find("score")!.Get<Text>()!;
    }

    public override void Render(int canIndex, PlayerRecord canData)
    {
        // Even rows are a little brighter. This also wipes the mark of OnClick when the row is
        // rendered again.
        face.Color = Color.White.WithAlpha(canIndex % 2 == 0 ? 0.1f : 0.04f);
        (place.Value, name.Value, score.Value) = (canData.Place, canData.Name, canData.Score);
    }

    public override void OnClick(int canIndex, PlayerRecord canData) => face.Color = UiLook.Accent;
}
