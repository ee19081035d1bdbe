/*
 * Lets testers change a character's health by command, and writes changes of his state to the log.
 * The commands do nothing unless MatchRules.TakesTestCommands is set, and they go through the same
 * damage and healing methods that the rest of the class offers. The log methods depend on
 * AppConst.DebugModelBoo instead. Those that take an old and a new value are named as hooks by the
 * Synced properties, and the speed hooks end in LogChange.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Network;

namespace Tavrin.Character;

// For testers: commands that a server takes only where it is set to, and lines that only the debug switch writes.
public sealed partial class CharacterDataOwner
{
    const int TestExtraHealth = 1_000_000;

    static void LogChange(string label, float old, float now)
    {
        if (AppConst.DebugModelBoo) Log.log($"测试LOG：当前{label}速度：{now}，加减速度：{now - old}");
    }

    static void LogChange(string label, Vector3 old, Vector3 now)
    {
        // The difference is taken for each component, so forward, sideways and backward changes
        // show separately.
        if (AppConst.DebugModelBoo) Log.log($"测试LOG：当前{label}速度：{now}，加减速度：{now - old}");
    }

    [Command]
    void OnCmd_testChangeHp(int val)
    {
        if (!MatchRules.TakesTestCommands) return;
        // Zero and below count as damage with causer id 0: -30 becomes 30 points. The cast comes
        // before the minus because negating int.MinValue as an int would overflow.
        if (val < 1) TakeDamage(-(float)val, BattleDamageType.PoisonDamage, 0, DamagePart.Body);
        else HPModify(val, 0, BattleDamageType.None, DamagePart.Body);
    }

    [Command]
    void OnCmd_testChangeHpMax()
    {
        // Subtracting from int.MaxValue keeps the test itself from overflowing. A cap of
        // 2,146,483,647 or more is refused.
        var fits = HealthCap < int.MaxValue - TestExtraHealth;
        if (MatchRules.TakesTestCommands && fits) ChangeExtraHealth(TestExtraHealth);
    }

    [ClientCall]
    void OnRpc_LogDemage(float damage, int type, uint causerId, uint victimNetId)
    {
        if (AppConst.DebugModelBoo) Log.log($"测试LOG：造成伤害数据来源：{causerId}，  伤害数值：{damage}， 伤害类型:{type}, 被伤害对象：{victimNetId}");
    }

    [ClientCall]
    void OnRpc_LogChangeBulletDamageRate(WeaponType type, float value)
    {
        if (AppConst.DebugModelBoo) Log.log($"测试LOG：受到武器子弹伤害变化百分比：{type}，  改变数值：{value}");
    }

    void _CureHpChange(int old, int now)
    {
        // The total and the latest step: going from 30 to 45 logs 45 and 15.
        if (AppConst.DebugModelBoo) Log.log($"测试LOG：总治疗量：{now}，回复治疗量：{now - old}");
    }

    void _StandMoveSpeedChange(Vector3 old, Vector3 now) => LogChange("站立", old, now);

    void _StandRunSpeedChange(float old, float now) => LogChange("站立跑", old, now);

    void _SquatMoveSpeedChange(Vector3 old, Vector3 now) => LogChange("蹲", old, now);

    void _SquatRunSpeedChange(float old, float now) => LogChange("蹲跑", old, now);

    void _ProneMoveSpeedChange(Vector3 old, Vector3 now) => LogChange("爬", old, now);

    void _ProneRunSpeedChange(float old, float now) => LogChange("爬跑", old, now);

    /// <summary>
    /// Hook of both WaterMoveSpeed and SwimmingMoveSpeed, so the label is the same for either.
    /// </summary>
    void _WaterMoveChange(float old, float now) => LogChange("游泳", old, now);

    void _WaterRunChange(float old, float now) => LogChange("游泳跑", old, now);

    void _WeakMoveSpeedChange(float old, float now) => LogChange("倒地", old, now);

    void _ShowPlayerInfoLog()
    {
        if (!AppConst.DebugModelBoo) return;
        Log.log($"测试LOG：角色信息，血量：{currentHealth}，能量：{curEnergy}，速度影响系数：{SpeedReduceFactor}，"
            + $"站移：{StandMoveSpeed}，站跑{StandRunSpeed}蹲移：{SquatMoveSpeed}，蹲跑：{SquatRunSpeed}，爬移：{ProneMoveSpeed}，爬跑{ProneRunSpeed}，"
            + $"浅水移：{WaterMoveSpeed}，浅水跑：{WaterRunSpeed}，游泳：{SwimmingMoveSpeed}，游泳跑：{SwimmingRunSpeed}，状态：{Core.Actor.PoseState}");
    }
}
