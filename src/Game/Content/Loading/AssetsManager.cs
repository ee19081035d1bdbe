using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>Lists of ready assets by the name of their owner.</summary>
public sealed class AssetsManager : Singleton<AssetsManager>
{
    public Dictionary<string, CommonAssetsData> assetDict { get; } = [];

    // Scripts may call it; there is nothing to do.
    public void loadAsset(string mgrName) { }

    public CommonAssetsData? GetScriptable(string mgrName) => assetDict.GetValueOrDefault(mgrName);

    public Asset? GetRes(string mgrName, string fileName) => GetScriptable(mgrName)?.GetRes(fileName);

    public T? GetRes<T>(string mgrName, string fileName) where T : Asset => GetRes(mgrName, fileName) as T;
}
