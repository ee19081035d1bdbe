/*
 * Builds the object templates of the tests and registers each under a fixed name. Register has to
 * run in every process that takes part, before networking starts there, as TestServer and
 * ClientProcess do. Each call builds new templates and replaces those in the fields.
 */
using Tavrin.Engine;

namespace Tavrin.Network.Tests;

static class Templates
{
    /// <summary>
    /// These are null until Register has run.
    /// </summary>
    public static SceneObject Hero = null!, Lantern = null!, Chest = null!, Nest = null!, Prey = null!;

    /// <summary>The same on server and clients.</summary>
    public static void Register()
    {
        Hero = SceneObject.NewTemplate("hero");
        Hero.Add<Hero>();
        Hero.Add<NetworkTransform>();
        Hero.Add<Animator>().Controller = NewController();
        Hero.Add<NetworkAnimator>();
        NetworkTemplates.Register("test/hero", Hero);

        Lantern = SceneObject.NewTemplate("lantern");
        Lantern.Add<Lantern>();
        NetworkTemplates.Register("test/lantern", Lantern);

        Nest = SceneObject.NewTemplate("nest");
        Nest.Add<Nest>();
        NetworkTemplates.Register("test/nest", Nest);

        Prey = SceneObject.NewTemplate("prey");
        Prey.Add<Prey>();
        NetworkTemplates.Register("test/prey", Prey);

        // One object with state for all, state for its owner and a rule for who sees it.
        Chest = SceneObject.NewTemplate("chest");
        Chest.Add<Lamp>();
        Chest.Add<Purse>();
        Chest.Add<OnlyFor>();
        NetworkTemplates.Register("test/chest", Chest);
    }

    static AnimatorController NewController() => new()
    {
        Parameters = [new("Speed", EParameterType.Float), new("Up", EParameterType.Bool), new("Jump", EParameterType.Trigger)],
        Layers =
        [
            new AnimatorLayer
            {
                // Only the trigger "Jump" leads from "Idle" to "Wave", and no transition leads
                // back. "Speed" and "Up" steer nothing here; they are values to be set and read.
                Name = "Base",
                States = [new AnimatorState { Name = "Idle", Transitions = [new() { To = "Wave", Conditions = [new("Jump", ECondition.If)] }] }, new AnimatorState { Name = "Wave" }],
            },
        ],
    };
}
