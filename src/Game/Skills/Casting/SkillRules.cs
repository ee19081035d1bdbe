using System.Numerics;
using Tavrin.Character;
using Tavrin.Config;

namespace Tavrin.Skills;

/// <summary>What a row of <c>ActiveSkill</c> says about a use.</summary>
public static class SkillRules
{
    /// <summary>How far an aim may begin from the hand that the server sees: an arm's swing, and a sprint over a slow line.</summary>
    const float MostMetresFromHand = 3;

    /// <summary>The cooldown before the character's own rate.</summary>
    public static int CooldownMilliseconds(this Configs.ActiveSkillItem skill, bool isFirst) =>
        isFirst ? skill.StartSkillCD : skill.SkillCD.ElementAtOrDefault(0);

    public static SkillExpressionCDType CooldownStart(this Configs.ActiveSkillItem skill) => (SkillExpressionCDType)skill.SkillCD.ElementAtOrDefault(1);

    /// <summary>Its button is held, and the stages wait for the release.</summary>
    public static bool IsAimed(this Configs.ActiveSkillItem skill) => skill.ReleaseMethod > 0;

    public static bool IsThrown(this Configs.ActiveSkillItem skill) => skill.SkillConjureType == (int)SkillConjureAimType.Parabolic;

    public static bool IsPortal(this Configs.ActiveSkillItem skill) => skill is { SkillType: (int)SkillEntityType.RANGE, SkillEntityID: SkillPortal.RangeId };

    public static bool Allows(this Configs.ActiveSkillItem skill, SkillUseConditionType situation) => skill.UseCondition.ElementAtOrDefault((int)situation) == 1;

    /// <summary>Whether a caster who enters this state loses his use.</summary>
    public static bool IsBrokenBy(this Configs.ActiveSkillItem skill, EStateType state) => state switch
    {
        EStateType.FallDown => skill.BreakCondition.ElementAtOrDefault((int)SkillBreakConditionType.DOWN_TYPE) == 1,
        EStateType.Died => skill.BreakCondition.ElementAtOrDefault((int)SkillBreakConditionType.DIE_TYPE) == 1,
        _ => false,
    };

    /// <summary>The server judges by the pose alone.</summary>
    public static SkillUseConditionType ServerSituation(eActorState pose) => pose switch
    {
        eActorState.Stand or eActorState.Squat => SkillUseConditionType.STAND_TYPE,
        eActorState.Swimming => SkillUseConditionType.SWIMMING_TYPE,
        eActorState.Drive => SkillUseConditionType.DRIVE_TYPE,
        _ => SkillUseConditionType.DOWN_TYPE,
    };

    public static bool ButtonAllows(this Configs.ActiveSkillItem skill, CharacterActor actor) =>
        skill.ButtonAllows(actor.PoseState, actor.IsOnSky, actor.IsOnMount, isOnRide: actor.IsOnRoller || actor.IsOnCableway);

    /// <summary>The button's own check. To it, every pose but standing, crouching and swimming counts as driving.</summary>
    public static bool ButtonAllows(this Configs.ActiveSkillItem skill, eActorState pose, bool isInAir, bool isMounted, bool isOnRide)
    {
        var situation = ServerSituation(pose);
        if (situation == SkillUseConditionType.DOWN_TYPE) situation = SkillUseConditionType.DRIVE_TYPE;
        return skill.Allows(situation)
            && (!isInAir || skill.Allows(SkillUseConditionType.AIR_TYPE))
            && (!isMounted || skill.Allows(SkillUseConditionType.TENMA_TYPE))
            && (!isOnRide || (skill.Allows(SkillUseConditionType.STROP_TYPE) && skill.Allows(SkillUseConditionType.ROLLER_COASTER_TYPE)));
    }

    /// <summary>A client's throw as far as the server believes it; the rest comes from the caster as the server sees him.</summary>
    public static SkillConjureAimData CheckedThrow(SkillConjureAimData aim, Vector3 hand, Vector3 forward, float speed)
    {
        var length = aim.m_SendDirection.Length();
        var direction = float.IsNormal(length) ? aim.m_SendDirection / length : forward;
        var isNearHand = Vector3.Distance(aim.m_SendPosition, hand) <= MostMetresFromHand;
        return new((int)SkillConjureAimType.Parabolic, direction, isNearHand ? aim.m_SendPosition : hand, speed);
    }
}
