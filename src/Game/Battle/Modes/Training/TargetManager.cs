using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Battle;

/// <summary>Stands in the range's logic map, beside its targets: sets them moving and gives them their models.</summary>
public sealed class TargetManager : NetWorkBehaviourBase
{
    public List<TargetSetting> TargetSettings = [];

    public override void onServerInit()
    {
        foreach (var setting in TargetSettings)
            if (setting.IsAlive() && setting.IsMove) setting.Add<TargetMovement>();
    }

    public override void onClientInit()
    {
        foreach (var setting in TargetSettings)
            if (setting.IsAlive()) setting.ClientStart();
    }
}
