using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>One thing on the way of a shot.</summary>
/// <param name="beShotObjDist">Metres from the shot's origin.</param>
/// <param name="beShotObjDumpingDist">The metres that the shot flies on behind it; at 0 it ends here.</param>
public readonly record struct BeShotObj(
    eBeShotObjType beShotObjType,
    SceneObject beShotObj,
    float beShotObjDist,
    float beShotObjDumpingDist,
    RayHit beShotRayCastHit);
