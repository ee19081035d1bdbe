using Tavrin.Character;
using Tavrin.Net;

namespace Tavrin.Skills;

/// <summary>The active skill of a player's role.</summary>
public sealed partial class SkillRoleSyncComp : CharacterNetCompoentBase
{
    // Shell: casts nothing yet.
    public void initSkillData(CreatePlayerMessage data) { }

    public void serverChangeSkillUseState(SkillExpressionUseStateType state) { }

    // Shell: no skill forbids anything.
    public bool clientGetOpenrationLimitDicByType(SkillOperationLimitConditionType type) => false;
}
