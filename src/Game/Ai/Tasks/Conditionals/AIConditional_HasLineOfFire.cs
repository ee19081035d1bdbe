namespace Tavrin.Ai;

/// <summary>The bot's chest sees the target's, be it over low cover, and its muzzle does not stick through a wall.</summary>
public sealed class AIConditional_HasLineOfFire : AIConditionalBase
{
    public SharedActor Actor = new();

    protected override bool Holds() =>
        controller.CanSee(Actor.Present) && !(controller.TryGetFirePos(out var muzzle) && controller.SticksThroughWall(muzzle));
}
