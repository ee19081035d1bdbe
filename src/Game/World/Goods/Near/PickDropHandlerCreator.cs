using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Gives an item the grid handler of the mode that is played.</summary>
public static class PickDropHandlerCreator
{
    public static IPickDropGirdHandler GetPickDropHandler(SceneObject obj) => MatchRules.IsTeamBattle
        ? obj.Add<AgainstPickGirdDropHandler>()
        : obj.Add<SurvivalPickDropHandler>();
}
