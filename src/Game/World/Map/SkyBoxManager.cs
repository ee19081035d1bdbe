using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Stands in a logic scene: makes it the active one, and gives players their sky.</summary>
public sealed class SkyBoxManager : Component
{
    public string skyBoxMatPath = "Assets/GameAssets/Effect/Materials/Sky/sky_circle.mat";

    /// <summary>Leaves a sky alone that is already there.</summary>
    public static void LoadSkyBox(string path) => Atmosphere.Sky ??= ResHelper.LoadMaterial(path);

    protected override void OnStart()
    {
        var logicMap = Path.GetFileNameWithoutExtension(MapModeHelper.GetLogicMap(MapModeHelper.CurrentMapMode));
        if (logicMap == "") return;
        if (Scenes.Find(logicMap) is { } scene) Scenes.Active = scene;
        if (NetworkClient.IsActive) LoadSkyBox(skyBoxMatPath);
    }
}
