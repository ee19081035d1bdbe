namespace Tavrin.Skills;

// The stages differ only in the columns that they read, which their type tells them.
sealed class ServerSkillCheckState : SkillBaseState;

sealed class ServerSkillOneState : ServerSkillStageState;

sealed class ServerSkillTwoState : ServerSkillStageState;

sealed class ServerSkillThreeState : ServerSkillStageState;

sealed class ServerSkillFourState : ServerSkillStageState;

sealed class ServerSkillFiveState : ServerSkillStageState;

sealed class ServerSkillNoUseingState : SkillBaseState;
