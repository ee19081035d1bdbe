namespace Tavrin.App;

public static partial class Events
{
    /// <summary>No arguments.</summary>
    public const string CLIENT_AIM_STAR_EVENT = nameof(CLIENT_AIM_STAR_EVENT);
    /// <summary>SkillConjureAimData.</summary>
    public const string CLIENT_CONTROL_AIM_RESULT_EVENT = nameof(CLIENT_CONTROL_AIM_RESULT_EVENT);
    /// <summary>No arguments.</summary>
    public const string CLIENT_CONTROL_USE_ACTIVE = nameof(CLIENT_CONTROL_USE_ACTIVE);
    /// <summary>SkillExpressionUseStateType, bool is the first cool-down.</summary>
    public const string CLIENT_USE_STATE_CHANGE = nameof(CLIENT_USE_STATE_CHANGE);
    /// <summary>uint character.</summary>
    public const string MSG_CYCLONE_JUMP_SKILL = nameof(MSG_CYCLONE_JUMP_SKILL);
    /// <summary>No arguments.</summary>
    public const string MSG_GUIDE_ACTIVESKILL_USE = nameof(MSG_GUIDE_ACTIVESKILL_USE);
    /// <summary>CreateSkillEntityData, Connection owner.</summary>
    public const string SERVER_ADD_SKILL_ENTITY = nameof(SERVER_ADD_SKILL_ENTITY);
    /// <summary>uint wearer.</summary>
    public const string SERVER_SUMMON_DESTROY_ITEM = nameof(SERVER_SUMMON_DESTROY_ITEM);
}
