namespace Tavrin.Engine;

/// <summary>The 32 layers of scene objects; numbers that are missing here have no name.</summary>
public enum ELayer
{
    Default = 0,
    TransparentFX = 1,
    IgonreRaycast = 2,
    Water = 4,
    UI = 5,
    FPS = 8,
    Damageable = 9,
    Scope = 11,
    PoisonCircle = 12,
    RollerCoaster = 13,
    Cableway = 14,
    Carriage = 15,
    FerrisWheel = 16,
    GoodsTrigger = 17,
    IgnoreShoot = 18,
    UIModel = 19,
    Goods = 20,
    Terrain = 21,
    PostProcessing = 26,
}
