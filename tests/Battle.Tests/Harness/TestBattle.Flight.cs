using Tavrin.Character;
using Tavrin.World;

namespace Tavrin.Battle.Tests;

// Survival that begins on the airship.
public sealed partial class TestBattle
{
    /// <summary>In its warm-up. Add the others, then call <see cref="FlyUntil"/>.</summary>
    public static TestBattle SurvivalByAirship(int teamSize = 1) =>
        new("SingleTest", 1001, [$"mathCode=1001-{matches[teamSize]}", "aiPlayerCount=0", "enableParachuting=true", "enableTestCommands=true"], null);

    public TestBattle FlyUntil(ParachutingState state)
    {
        RunUntil(() => BattleHelper.GetNetManager<ParachutingManager>()!.parachutingState == state, $"the airship to be {state}", seconds: 120);
        return this;
    }

    public static void RunUntilLanded(CharacterNetCore player) => RunUntil(() => player.Get<AirshipInteraction>()!.IsToGround, "the landing");
}
