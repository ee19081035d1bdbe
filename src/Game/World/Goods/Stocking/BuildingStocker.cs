using System.Numerics;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>
/// Server: puts one sort of loot into every building whose kind has a group. A dedicated server does it at once, a
/// host building by building as its player comes near.
/// </summary>
public abstract class BuildingStocker<TGroup> : Component where TGroup : BuildingKindSetting
{
    Dictionary<string, TGroup> groupsByKind = [];

    protected static SurvivalGoodsConfigCache Config => SurvivalGoodsConfigCache.Instace;

    /// <summary>Stocks all buildings of these kinds.</summary>
    public void CreateGoods(IEnumerable<TGroup> settings)
    {
        foreach (var (group, building) in BuildingsOf(settings)) CalcEnableCount(group, building);
    }

    /// <summary>Stocks one building, if its kind has a group.</summary>
    public void CreateGoods(BuildingSetting buildingSetting)
    {
        if (groupsByKind.TryGetValue(buildingSetting.Name, out var group)) CalcEnableCount(group, buildingSetting);
    }

    /// <summary>Draws which points of a building open, and fills them.</summary>
    public abstract void CalcEnableCount(TGroup setting, BuildingSetting buildingSetting);

    protected static IEnumerable<(TGroup Group, BuildingSetting Building)> BuildingsOf(IEnumerable<TGroup> settings) =>
        settings.SelectMany(static group => Config.BuildingSettingDict.GetValueOrDefault(group.Name) ?? [], static (group, building) => (group, building));

    protected static Placement InWorld(BuildingSetting building, Vector3 position, Vector3 euler) =>
        Placement.FromEuler(building.Position, building.Rotation).Apply(Placement.FromEuler(position, euler));

    protected void Stock(IReadOnlyList<TGroup> settings)
    {
        groupsByKind = settings.ToDictionary(static group => group.Name);
        if (NetworkClient.IsActive) SceneObject.GetOrAdd<HostSurvivalGoodsCreateHelper>().CreateHandle += CreateGoods;
        else CreateGoods(settings);
    }
}
