/*
 * Checks two recoil models by the view movement that their steps return: `BurstRecoil`, part of
 * whose rise comes back after the burst, and `HipKick`, which keeps a pitch offset of its own. X
 * is yaw and Y is pitch, and a negative pitch raises the view. `Sum` drives a model frame by frame
 * and adds up the movement, while one test fires a whole rifle through `Playground` and reads the
 * camera.
 */
using System.Numerics;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Battle.Tests.Cameras;

public sealed class RecoilTests
{
    static readonly Vector2 shot = new(0.5f, -1);

    [Theory, InlineData(20), InlineData(50), InlineData(60), InlineData(240)]
    public void A_shot_kicks_equally_far_at_every_frame_rate(int rate)
    {
        var tapped = new BurstRecoil();
        tapped.Add(shot);
        Assert.Equal(shot, tapped.Step(1f / rate));

        var held = new BurstRecoil();
        held.Add(shot);
        var total = Sum(held.Step, seconds: 0.2f, rate);
        // The first step hands out the whole shot of (0.5, -1). Holding on for 0.2 s adds another
        // 1/6 of yaw and another -1 of pitch.
        Assert.Equal(0.5 + 1 / 6.0, total.X, tolerance: 0.001);
        Assert.Equal(-2, total.Y, tolerance: 0.001);
    }

    [Theory, InlineData(10, ScopeType.Scope4x, 1.05), InlineData(1, ScopeType.None, 0.09)]
    public void After_each_burst_a_share_of_it_comes_back(int shots, ScopeType scope, double seconds)
    {
        var recoil = new BurstRecoil();
        var total = Vector2.Zero;
        for (var burst = 1; burst <= 2; burst++)
        {
            recoil.IsReleased = false;
            for (var i = 0; i < shots; i++)
            {
                recoil.Add(shot);
                recoil.CountShot();
                total += Sum(recoil.Step, seconds: 0.1f, rate: 60);
            }
            recoil.IsReleased = true;
            // All of the yaw and half of the pitch return. Ten shots raise the view by 20, so -10
            // is left after the first burst and -20 after the second, which gives back only from
            // its own rise.
            recoil.Recover(new Vector2(1, 0.5f), speed: 1, scope);
            Assert.Equal(seconds, recoil.RecoverSeconds, tolerance: 1e-4);

            total += Sum(recoil.Step, seconds: 2, rate: 60);
            Assert.Equal(0, total.X, tolerance: 0.001);
            Assert.Equal(-shots * burst, total.Y, tolerance: 0.001);
        }
    }

    [Fact]
    public void Once_the_trigger_is_let_go_a_part_of_what_the_burst_has_raised_the_view_comes_back()
    {
        var ground = new Playground();
        ground.Arm(Playground.Rifle);
        for (var burst = 0; burst < 2; burst++)
        {
            HudRig.Hold(EKey.MouseLeft);
            ground.Battle.Run(0.8);
            HudRig.Hold(EKey.MouseLeft, isDown: false);
            var raised = ground.Camera.m_CurPitch;
            ground.Battle.Run(1);
            Assert.InRange(ground.Camera.m_CurPitch - raised, 0.2f, 10);
        }
    }

    [Fact]
    public void A_hip_kick_peaks_at_five_times_its_capped_recoil_and_the_next_takes_its_yaw_back()
    {
        var kick = new HipKick();
        kick.Start(new Vector2(2, -3), Vector2.One);
        var total = kick.Step(0.2f);
        // Five times the capped recoil of (0.8, -1) is 4 and -5. The pitch sits in the offset, so
        // Y is still 0.
        Assert.Equal((4, 0, -5), (total.X, total.Y, kick.PitchOffset));

        total += Sum(kick.Step, seconds: 0.3f, rate: 60);
        Assert.Equal(0.8, total.X, tolerance: 0.001);
        Assert.Equal((-1, 0, true), (total.Y, kick.PitchOffset, kick.IsOver));

        kick.Start(new Vector2(-0.3f, -0.5f), Vector2.One);
        total += Sum(kick.Step, seconds: 0.5f, rate: 60);
        // The old 0.8 of yaw is taken back and only the new -0.3 stays, while the pitch adds up:
        // -1 - 0.5 = -1.5.
        Assert.Equal(-0.3, total.X, tolerance: 0.001);
        Assert.Equal(-1.5, total.Y, tolerance: 0.001);
    }

    [Fact]
    public void What_lessens_recoil_lessens_the_strongest_hip_kick_too()
    {
        var kick = new HipKick();
        kick.Start(new Vector2(2, -3), new Vector2(1, 0.8f));
        kick.Step(0.2f);
        // The cap itself is lessened: -1 * 0.8 * 5 = -4. Lessening before the cap would give -2.4,
        // capped to -1, and so -5.
        Assert.Equal(-4, kick.PitchOffset, tolerance: 0.001);
    }

    static Vector2 Sum(Func<float, Vector2> step, float seconds, int rate) =>
        Enumerable.Range(0, (int)MathF.Round(seconds * rate)).Aggregate(Vector2.Zero, (sum, _) => sum + step(1f / rate));
}
