using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>What an <see cref="InstancingMgrCom"/> draws.</summary>
[Saved]
public sealed class InstancingAllCfgInfo : Asset
{
    Dictionary<string, InstancingSingleBatchingInfos>? _instancingDict;

    /// <summary>In the order of drawing.</summary>
    public List<InstancingSingleBatchingInfos> list = [];
    /// <summary>The object of the camera to draw for while the battle has none.</summary>
    public string camPath = "";

    /// <summary>The batches by their keys; of equal ones, the last.</summary>
    public IReadOnlyDictionary<string, InstancingSingleBatchingInfos> instancingDict
    {
        get
        {
            if (_instancingDict == null) RefreshInstancingDict();
            return _instancingDict!;
        }
    }

    public void RefreshInstancingDict()
    {
        _instancingDict ??= [];
        _instancingDict.Clear();
        foreach (var batch in list) _instancingDict[batch.GetKey()] = batch;
    }
}
