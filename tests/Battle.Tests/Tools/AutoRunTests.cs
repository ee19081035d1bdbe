/*
 * Checks how the player moves by himself when automatic running is switched on. The constructor
 * opens the lobby and sets the switch; each test then starts a battle, and Watch measures the
 * distance covered and counts the jumps.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Battle.Tests;

public sealed class AutoRunTests
{
    public AutoRunTests()
    {
        TestBattle.OpenLobby();
        ClientConst.isAutoRun = true;
    }

    [Fact]
    public void In_Survival_he_runs_toward_the_safe_area_whichever_way_he_faces_and_jumps()
    {
        var battle = TestBattle.Survival();
        battle.AddBot("enemy");
        battle.Begin().Run(1);
        var centre = BattleHelper.GetNetManager<PoisonCircle>()!.SafeArea.Position with { Y = 0 };
        // He starts 100 metres from the centre, so the way there is (60, 0, -80) / 100 = (0.6, 0,
        // -0.8). The yaw of 20 points elsewhere, which shows that his facing does not decide the
        // course.
        battle.Place(battle.Player, centre + new Vector3(-60, 0, 80), yaw: 20);
        var (way, jumps) = Watch(battle);
        Assert.True(battle.Player.Actor.Running);
        Assert.True(way.Length() > 20 && Vector3.Dot(Vector3.Normalize(way), new(0.6f, 0, -0.8f)) > 0.99f, $"He went {way}.");
        Assert.InRange(jumps, 2, 5);
    }

    [Theory, InlineData(EPlayMode.AgainstMode, true), InlineData(EPlayMode.TrainingMode, false)]
    public void Elsewhere_he_stays_and_jumps_only_in_Against(EPlayMode mode, bool jumpsThere)
    {
        var (way, jumps) = Watch(mode == EPlayMode.AgainstMode ? TestBattle.Against() : TestBattle.Training());
        Assert.Equal((true, jumpsThere), (way.Length() < 0.1f, jumps > 0));
    }

    /// <summary>How far he gets over the ground in seven seconds, and how often he leaves it.</summary>
    static (Vector3 Way, int Jumps) Watch(TestBattle battle)
    {
        var actor = battle.Player.Actor;
        var start = actor.Transform.Position;
        var jumps = 0;
        for (var end = Time.Now + 7; Time.Now < end;)
        {
            // Comparing with the frame before counts a jump once, when it begins, however many
            // frames it lasts.
            var wasJumping = actor.IsJumping;
            GameWorld.RunFrames(1);
            if (actor.IsJumping && !wasJumping) jumps++;
        }
        return ((actor.Transform.Position - start) with { Y = 0 }, jumps);
    }
}
