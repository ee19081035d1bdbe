using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.World;

public sealed class FerrisCarriage : NetWorkBehaviourBase
{
    static readonly Vector3 OutOfSight = new(0, 10000, 0);

    public override void onClientInit()
    {
        SceneObject.GetOrAdd<ClientModelDisplay>().Display(BATTLE_RES_NAME.RES_FERRIS_CARRIAGE);
        // Until the wheel says where it hangs.
        if (!IsServer) Transform.Position = OutOfSight;
    }
}
