/*
 * Builds the two templates that BattleServer spawns and registers them under their names. Register
 * has to run before the first Instantiate, or the copies would lack their components.
 */
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Bench;

static class Templates
{
    public static readonly SceneObject Player = SceneObject.NewTemplate("player");
    public static readonly SceneObject Thing = SceneObject.NewTemplate("thing");

    public static void Register()
    {
        // The order matters: BattleClient addresses the transform and the animator by their places
        // 1 and 2 after this one.
        Player.Add<Walker>();
        Player.Add<NetworkTransform>();
        Player.Add<Animator>().Controller = new AnimatorController
        {
            Parameters = [new("moveX", EParameterType.Float), new("moveZ", EParameterType.Float), new("IsRun", EParameterType.Bool)],
            Layers = [new AnimatorLayer { States = [new AnimatorState { Name = "Move" }] }],
        };
        Player.Add<NetworkAnimator>();
        // A player of the game has some twenty networked components.
        for (var i = 0; i < 17; i++) Player.Add<Trait>();
        NetworkTemplates.Register("bench/player", Player);

        Thing.Add<Trait>();
        NetworkTemplates.Register("bench/thing", Thing);
    }
}
