using System.Collections;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Character;

// Energy runs out by itself, and gives one of four buffs while it lasts.
public sealed partial class CharacterDataOwner
{
    /// <summary>The seconds between two lost points, then the buffs of the bands.</summary>
    const int EnergyConfigRow = 39;

    readonly List<int> epBufferIds = [];
    int refreTimeUnit = 3;
    bool needRefreshEp;

    /// <summary>Server: the buff of his band; 0 for none.</summary>
    public int curBufferId { get; private set; }

    /// <summary>The one way by which energy changes.</summary>
    public void EneryModify(float delta)
    {
        if (ServerOff()) return;
        var before = curEnergy;
        curEnergy = Math.Clamp(before + delta, 0, maxEnery);
        if (curEnergy != before) onEneryRefresh();
        Core.CharData.curEnergy = curEnergy;
    }

    /// <summary>Energy stops running out, after the present period.</summary>
    public void endEneryRefresh()
    {
        if (!ServerOff()) needRefreshEp = false;
    }

    void beginRefreshEpWithTimer()
    {
        var numbers = BattleConfigUtils.GetConfigInt(EnergyConfigRow);
        if (numbers is not [var seconds, .. { Length: EnergyRules.Bands } buffs])
        {
            Log.logError(numbers == null ? "战斗配置错误" : "战斗配置错误, 长度!=5", EnergyConfigRow);
            return;
        }
        refreTimeUnit = seconds;
        epBufferIds.AddRange(buffs);
        StartRoutine(beginEneryRefresh());
    }

    IEnumerator beginEneryRefresh()
    {
        yield return Wait.Seconds(refreTimeUnit);
        needRefreshEp = true;
        StartRoutine(eneryRefreshTimer());
    }

    IEnumerator eneryRefreshTimer()
    {
        while (needRefreshEp)
        {
            yield return Wait.Seconds(refreTimeUnit);
            if (curEnergy > 0) EneryModify(-1);
        }
    }

    void onEneryRefresh()
    {
        if (epBufferIds.Count == EnergyRules.Bands) StartRoutine(checkEneryStateBuffer());
    }

    IEnumerator checkEneryStateBuffer()
    {
        // Several changes in one frame swap the buff once.
        yield return Wait.EndOfFrame;
        var former = curBufferId;
        curBufferId = !CheckIsDie() && EnergyRules.Band(curEnergy) is { } band ? epBufferIds[band] : 0;
        if (former != 0 && former != curBufferId) Core.Buffer.ServerDoRemoveBuffer(former);
        // Also within one band, since a death takes its buff away.
        if (curBufferId != 0 && !Core.Buffer.CheckHasBufferServer(curBufferId)) Core.Buffer.ServerDoAddBuffer(curBufferId);
    }
}
