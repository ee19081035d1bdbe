namespace Tavrin.View;

public enum AudioEffectType
{
    NONE = 0,
    BATTLE_FATE_OUT = 1,
    BATTLE_FATE_IN = 2,
}
