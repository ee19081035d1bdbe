using Tavrin.App;
using Tavrin.Character;
using Tavrin.Net;

namespace Tavrin.Battle;

/// <summary>On a client: counts the local player's kills in a row. His death ends a streak, and so does a pause.</summary>
public sealed class ContinuousKillManager : NetBehaviourSingleBase
{
    const int StreakPauseRow = 15;

    readonly Subscriptions listeners = new();

    /// <summary>The milliseconds that a streak lasts without a new kill.</summary>
    int KillstreakRefresh;

    int num;

    public static bool IsKill(BattleInfoEffectType type) => type is BattleInfoEffectType.NormalKill or BattleInfoEffectType.HeadKill;

    public override void onClientAddListener()
    {
        listeners.Add(Events.CLIENT_BATTLE_INFO_EFFECT, AddBattleKillTypeInfo);
        listeners.Add(Events.ON_CLIENT_PLAYER_DIT, OnClientDead);
    }

    public override void onClientStart() => KillstreakRefresh = AgainstBattleConfigUtils.GetFirstInt(StreakPauseRow);

    public override void onClientRemoveListener() => listeners.Clear();

    public override void onClientClear() => TimerManager.instance.ClearTimer(Reset);

    void AddBattleKillTypeInfo(BattleInfoEffectType type, int count)
    {
        if (!IsKill(type)) return;
        EventCenter.fire(Events.CLIENT_CONTINUOUS_KILL, ++num);
        TimerManager.instance.Once(KillstreakRefresh, Reset, coverBefore: true);
    }

    void OnClientDead(uint netId)
    {
        if (CharacterManager.GetLocalCharacter()?.NetId == netId) Reset();
    }

    void Reset()
    {
        num = 0;
        EventCenter.fire(Events.CLIENT_CONTINUOUS_KILL, 0);
    }
}
