namespace Tavrin.Skills;

// The stages differ only in the columns that they read, which their type tells them.
sealed class ClientSkillCheckState : SkillBaseState;

sealed class ClientSkillOneState : ClientSkillStageState;

sealed class ClientSkillTwoState : ClientSkillStageState;

sealed class ClientSkillThreeState : ClientSkillStageState;

sealed class ClientSkillFourState : ClientSkillStageState;

sealed class ClientSkillFiveState : ClientSkillStageState;

sealed class ClientSkillNoUseingState : SkillBaseState;
