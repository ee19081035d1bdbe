namespace Tavrin.View;

/// <summary>What makes a character speak.</summary>
public enum AudioTriggerType
{
    BREAK_UP_THE_JAR = 1,
    VICTORY_OVER = 2,
    BE_HIT = 3,
    IN_LINE = 4,
    ONLY_ME = 5,
    BE_DOWN = 6,
    DOWN_OTHER = 7,
    BE_SAVE = 8,
    SAVE_TEAM = 9,
    KILL_OTHER = 10,
    LOW_HP = 11,
    BE_KILL = 12,
    THINK_ALOUD = 13,
    PICK_UP_HIGH_WEAPON = 14,
    AGAINST_LEGENDARY = 15,
    AGAINST_KILLED = 16,
    AGAINST_KILL = 17,
    AGAINST_SETTLE = 18,
    NONE = 19,
}
