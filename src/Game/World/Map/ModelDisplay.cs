using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.World;

/// <summary>Gives a networked object its model on clients, from the pool.</summary>
public sealed class ModelDisplay : NetWorkBehaviourBase
{
    public string modelUrl = "";

    public SceneObject? modelObj { get; private set; }

    public override void onClientStart() => modelObj = ClientModelDisplay.Load(modelUrl, Transform);

    public override void onClientClear()
    {
        if (modelObj.IsAlive()) PoolHelper.RecylePrefabToPool(modelUrl, modelObj);
        modelObj = null;
    }
}
