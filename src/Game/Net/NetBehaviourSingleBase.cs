using Tavrin.App;
using Tavrin.Battle;

namespace Tavrin.Net;

/// <summary>
/// The base of the battle-wide managers. From its common init to its common clear, any code finds the manager with
/// <see cref="BattleHelper.GetNetManager{T}"/>.
/// </summary>
public abstract class NetBehaviourSingleBase : NetWorkBehaviourBase
{
    public override void onCommonInit()
    {
        BattleHelper.RegisterSingle(this);
        Log.log("管理类创建", SceneObject.Name, Util.getCurTimeStr());
    }

    public override void onCommonClear()
    {
        BattleHelper.UnRegisterSingle(this);
        Log.log("管理类销毁", SceneObject.Name, Util.getCurTimeStr());
    }
}
