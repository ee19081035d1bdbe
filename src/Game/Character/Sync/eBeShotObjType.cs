namespace Tavrin.Character;

/// <summary>What a shot has met.</summary>
public enum eBeShotObjType
{
    None = 0,
    PenetrateObj = 1,
    SceneObj = 2,
    CanBeDamageObj = 3,
    Shield = 4,
    Water = 5,
    Character = 6,
}
