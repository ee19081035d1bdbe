/*
 * Keeps one countdown per player, made when the server has finished adding him. Damage that he
 * survives starts the countdown with the configured wait, and full health or new damage stops it.
 * Its callbacks add the buff, fire the heal event and remove the buff again; the heal itself is
 * left to whoever listens to that event.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Social;

namespace Tavrin.Buffs;

/// <summary>Against: heals whoever has not been hurt for a while, once a second until he is well.</summary>
public sealed partial class BreatheAddHPManager : NetBehaviourSingleBase
{
    const int BreatheBuff = 30702007;

    /// <summary>In MPConfig: the milliseconds without damage.</summary>
    const int WaitRow = 11;

    readonly Dictionary<uint, TimerCallback> BreatheAddHPTimerMap = [];
    readonly Subscriptions listeners = new();
    int HealingWaiting;

    public override void onServerAddListener()
    {
        base.onServerAddListener();
        listeners.Add(Events.SERVER_ADD_PLAYER_FINISH, OnPlayerAdded);
        listeners.Add(Events.ON_HP_CHANGE, OnHealthChanged);
    }

    /// <summary>
    /// Whole seconds, rounded down: 5500 gives 5. An empty list gives 0.
    /// </summary>
    public override void onServerStart() => HealingWaiting = AgainstBattleConfigUtils.GetBattleConfigIntList(WaitRow).FirstOrDefault() / 1000;

    public override void onServerRemoveListener()
    {
        base.onServerRemoveListener();
        listeners.Clear();
    }

    public void AddBreatheBuff(uint playerId) => CharacterManager.GetCharacterServer(playerId)?.Buffer.ServerDoAddBuffer(BreatheBuff);

    public void RemoveBreatheBuff(uint playerId) => CharacterManager.GetCharacterServer(playerId)?.Buffer.ServerDoRemoveBuffer(BreatheBuff);

    void OnPlayerAdded(uint playerId)
    {
        // A player reported twice keeps his first countdown, which may be running.
        if (BreatheAddHPTimerMap.ContainsKey(playerId)) return;
        var countdown = BreatheAddHPTimerMap[playerId] = SceneObject.Add<TimerCallback>();
        countdown.StartCallback = () => AddBreatheBuff(playerId);
        countdown.StopCallback = () => RemoveBreatheBuff(playerId);
        countdown.IntervalCallback = () => Heal(playerId);
    }

    void Heal(uint playerId)
    {
        if (CharacterManager.GetCharacterServer(playerId) is not { } player) return;
        // The event returns no amount, so the heal is measured as the difference in health: from
        // 60 to 63 he is told 3, and without a gain nothing is sent.
        var before = player.CharDataOwner.currentHealth;
        EventCenter.fire(Events.BUFFER_TRIGGER_BREATHE_ADD_HP, playerId);
        var healed = player.CharDataOwner.currentHealth - before;
        if (healed > 0) TargetDotAddHp(player.PlayedBy, healed);
    }

    void OnHealthChanged(uint playerId, int change, int health, float maxHealth)
    {
        if (!BreatheAddHPTimerMap.TryGetValue(playerId, out var countdown))
        {
            Log.logError("不存在的玩家：" + playerId);
            return;
        }
        // Stopping comes before starting, so each hit begins the wait anew. A deadly hit only
        // stops it, and a heal short of the maximum leaves it running.
        if (change < 0 || health >= maxHealth) countdown.StopTimer();
        if (change < 0 && health > 0) countdown.StartTimer(HealingWaiting);
    }

    [TargetCall]
    void OnTargetDotAddHp(int addHp) => MatchReport.Send(eDotEvent.BreatheAddHp, ("addHp", addHp));
}
