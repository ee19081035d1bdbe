/*
 * Names the leg of the egg's flight, which picks its goal and speed.
 */
namespace Tavrin.World;

public enum FlyEggStatus
{
    TakeOff = 0,
    Move = 1,
    Land = 2,
}
