using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Net;

namespace Tavrin.World;

/// <summary>A table. The food on it is ordinary goods, and does not come back.</summary>
public sealed class SceneFoodsGroup : NetWorkBehaviourBase
{
    const string ModelUrl = "Assets/GameAssets/Env/BattleScene/FoodsGroupTable/FoodsGroupTableModel.prefab";

    /// <summary>Server: lays food on some places of a layout. A layout with too few places for the drawn number stays empty.</summary>
    public void SetLayout(string layout)
    {
        var path = $"{RESOURCES_RES_NAME.COMMON_FOODS_GROUP_LAYOUT}/{Path.GetFileNameWithoutExtension(layout)}";
        if (BattleHelper.LoadResourcesPrefab(path) is not { } template) return;
        var places = Placement.OfChildren(template);
        var count = FoodsConfigCache.Instace.tableFoodCount.RandomPick();
        if (count < 1 || count > places.Count) return;
        foreach (var index in RandomExtention.RandomDifferent(count, 0, places.Count))
        {
            var place = Placement.Of(Transform).Apply(places[index]);
            FoodsCreator.CreateTableFood(place.Position, place.Euler);
        }
    }

    public override void onClientInit() => Add<ClientModelDisplay>().Display(ModelUrl);
}
