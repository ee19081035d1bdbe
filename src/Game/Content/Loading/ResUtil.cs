using Tavrin.App;

namespace Tavrin.Content;

public static class ResUtil
{
    /// <summary>A file's folder and name without extension, "UI/Row"; of a scene the name alone. Empty when there is no such file.</summary>
    public static string getReferceNameByAssetPath(string assetPath, bool isScene)
    {
        if (!File.Exists(assetPath))
        {
            Log.logError("资源不存在，请检查", assetPath);
            return "";
        }
        var name = Path.GetFileNameWithoutExtension(assetPath);
        return isScene ? name : $"{Path.GetFileName(Path.GetDirectoryName(Path.GetFullPath(assetPath)))}/{name}";
    }
}
