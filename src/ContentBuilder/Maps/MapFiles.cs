/*
 * Turns the path of a map's text into the paths of what is built from it, using only the file's
 * name without folder or extension. Maps/Isle.map gets its client scene at
 * Assets/GameAssets/Maps/Isle.scene and its ground in the folder Isle beside it. MapSource
 * announces its outputs by these paths and later stores their bytes under them, so both sides must
 * ask here and not spell a path out.
 */
namespace Tavrin.ContentBuilder.Maps;

/// <summary>The paths of what is built from a map's text.</summary>
sealed class MapFiles(string source)
{
    public const string Folder = "Maps";
    public const string Extension = ".map";
    /// <summary>Of a list of objects that a map includes.</summary>
    public const string ListExtension = ".objects";
    public const string AssetFolder = "Assets/GameAssets/Maps/";
    public const string WaterMaterial = AssetFolder + "Water.mat", DeepWaterMaterial = AssetFolder + "DeepWater.mat";

    readonly string name = Path.GetFileNameWithoutExtension(source);

    public string ClientScene => $"{AssetFolder}{name}.scene";
    public string ColliderScene => BuiltInScene(name + "Colliders");
    public string Picture => $"Assets/GameAssets/UI/Texture/Map/{name}.png";
    public string Ground => Own("Ground.terrain");
    public string LowGround => Own("LowGround.model");
    public string LowPieces => Own("LowPieces.model");
    public string LowPicture => Own("LowGround.png");
    public string LowMaterial => Own("LowGround.mat");
    public string Props => Own("Scenery.props");
    public string Cover => Own("Cover.asset");
    public string Navigation => Own("Ways.navigation");
    public string WarmUpNavigation => Own("WarmUp.navigation");

    public static string BuiltInScene(string name) => $"BuiltIn/Scenes/{name}.scene";

    public string Included(string list) => $"{Folder}/{name}/{list}{ListExtension}";

    /// <summary>
    /// The name comes straight from the map's text, and LowGround.model lies in the same folder, so
    /// a water needs a name of its own there.
    /// </summary>
    public string Shallows(string water) => Own($"{water}.model");

    public string Deeps(string water) => Own($"{water}Deep.model");

    string Own(string file) => $"{AssetFolder}{name}/{file}";
}
