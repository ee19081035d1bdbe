using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.World;

/// <summary>Gives an item the grid handler of the mode that is played.</summary>
public static class PickDropHandlerCreator
{
    public static IPickDropGirdHandler GetPickDropHandler(SceneObject obj) => TavrinNetworkManager.Instance?.curPlayMode == EPlayMode.AgainstMode
        ? obj.Add<AgainstPickGirdDropHandler>()
        : obj.Add<SurvivalPickDropHandler>();
}
