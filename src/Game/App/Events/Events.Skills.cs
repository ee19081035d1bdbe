/*
 * Holds the event keys for aiming and using skills and for the entities that skills create. The
 * type arguments form the contract between sender and listener, so changing them means changing
 * both sides. Keys without type arguments carry only the signal.
 */
using Tavrin.Network;
using Tavrin.Skills;

namespace Tavrin.App;

public static partial class Events
{
    public static readonly EventName CLIENT_AIM_STAR_EVENT = new();
    public static readonly EventName<SkillConjureAimData> CLIENT_CONTROL_AIM_RESULT_EVENT = new();
    public static readonly EventName CLIENT_CONTROL_USE_ACTIVE = new();
    /// <summary>SkillExpressionUseStateType, bool is the first cool-down.</summary>
    public static readonly EventName<SkillExpressionUseStateType, bool> CLIENT_USE_STATE_CHANGE = new();
    /// <summary>uint character.</summary>
    public static readonly EventName<uint> MSG_CYCLONE_JUMP_SKILL = new();
    public static readonly PlayerEventName MSG_GUIDE_ACTIVESKILL_USE = new();
    /// <summary>CreateSkillEntityData, Connection owner.</summary>
    public static readonly EventName<CreateSkillEntityData, Connection> SERVER_ADD_SKILL_ENTITY = new();
    /// <summary>
    /// Built with the name of SERVER_ADD_SKILL_ENTITY instead of its own, so the two fields carry
    /// one event name and must keep the same argument types. Using nameof makes a rename of that
    /// field carry over here.
    /// </summary>
    public static readonly EventName<CreateSkillEntityData, Connection> SERVER_CREARTE_SKILL_ENTITY = new(nameof(SERVER_ADD_SKILL_ENTITY));
    /// <summary>uint wearer.</summary>
    public static readonly EventName<uint> SERVER_SUMMON_DESTROY_ITEM = new();

    // Nobody fires or hears these: an entity comes and goes with its networked object.
    public static readonly EventName CLIENT_ADD_SKILL_ENTITY = new();
    public static readonly EventName CLIENT_CLEAR_SKILL_ENTITY = new();
    public static readonly EventName CLIENT_CREATE_SKILL_ENTITY = new();
    public static readonly EventName CLIENT_DESTROY_SKILL_ENTITY = new();
    /// <summary>
    /// Has no arguments, so unlike SERVER_ADD_SKILL_ENTITY it cannot tell which entity or owner is
    /// meant.
    /// </summary>
    public static readonly EventName SERVER_CLEAR_SKILL_ENTITY = new();
    public static readonly EventName SERVER_DESTROY_SKILL_ENTITY = new();
}
