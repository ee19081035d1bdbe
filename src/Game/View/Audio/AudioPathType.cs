namespace Tavrin.View;

public enum AudioPathType
{
    ROLE_PATH = 0,
    COMMON_PATH = 1,
    EFFECT_PATH = 2,
    BGM_PATH = 3,
    ITEM_PATH = 4,
    WEAPON_PATH = 5,
    BULLET_PATH = 6,
    MELEE_PATH = 7,
}
