using System.Globalization;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>On the client that simulates an Against bot: draws its difficulty, and lets it fight from the start to the end of the battle.</summary>
public sealed class AgainstAIController : AIController
{
    const int Section = 1, EasiestLevel = 1;
    const float UsualRangeMetres = 10;

    AgainstAIDancer? aiDancer;
    Configs.AIagainstItem? config;
    bool isInit;

    public override float GetAttackRange() => config?.AttackRange ?? UsualRangeMetres;

    public override void OnGranted(int level)
    {
        base.OnGranted(level);
        actor.IsLocalAI = true;
        Log.log("分配AI权限中------", actor.NetId);
        if (BattleHelper.GetNetManager<AIManager>() == null || BattleHelper.GetNetManager<BattleManager>()?.CurrState != eGameState.GameStateAgainstBattle) return;
        Log.log("检测到重新分配AI，当前已开始游戏", actor.NetId);
        BattleStart();
    }

    public override void OnRevoked()
    {
        StopMove();
        base.OnRevoked();
        DestoryAIDancer();
    }

    protected override void OnAddListener()
    {
        base.OnAddListener();
        listeners.Add(Events.AGAINST_BATTLE_START, BattleStart);
        listeners.Add(Events.CLIENT_END_BATTLE, OnRevoked);
        listeners.Add(actor, Events.ON_CLIENT_INVINCIBLE, OnEnterInvincible);
    }

    protected override void OnDead()
    {
        SetBehaviourTreeState(false);
        base.OnDead();
        aiDancer?.OnDie();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        DestoryAIDancer();
    }

    void BattleStart()
    {
        aiDancer ??= SceneObject.Add<AgainstAIDancer>();
        SetBehaviourTreeState(!actor.Died);
        if (!isInit) RandomAIConfig();
        isInit = true;
    }

    void RandomAIConfig()
    {
        var section = Configs.AIsection.GetValueOrDefault(Section);
        var levels = Numbers(section?.AILevel);
        var weights = Numbers(section?.AILevelWeight);
        if (levels.Length != weights.Length) Log.logError("AI分配数组长度不对应！请策划检查配置");
        var draw = Randoms.Range(0, 100);
        var level = AgainstBotRules.DrawLevel(levels, weights, draw);
        if (!Configs.AIagainst.ContainsKey(level))
        {
            Log.log("当前AI等级找不到配置::", level, "，当前权重：", draw);
            level = EasiestLevel;
        }
        config = Configs.AIagainst[level];
        aiDancer?.Init(config);

        static int[] Numbers(string? text) =>
            Array.ConvertAll(text?.Split('|', StringSplitOptions.RemoveEmptyEntries) ?? [], static number => int.Parse(number, CultureInfo.InvariantCulture));
    }

    void OnEnterInvincible()
    {
        aiDancer?.GetTarget();
        SetBehaviourTreeState(true);
    }

    void SetBehaviourTreeState(bool isOn) => aiDancer?.Enabled = isOn;

    void DestoryAIDancer()
    {
        SetBehaviourTreeState(false);
        if (aiDancer.IsAlive()) aiDancer.Destroy();
        aiDancer = null;
    }
}
