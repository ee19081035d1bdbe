using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Network.Tests;

/// <summary>How an observer's copy moves between the records that it gets.</summary>
public sealed class FollowingTests
{
    [Theory, InlineData(60, 1, 0), InlineData(144, 1, 0), InlineData(60, 3, 0), InlineData(60, 1, 10)]
    public void A_runner_advances_in_every_frame_at_about_his_speed(int framesASecond, byte stride, int lostOf)
    {
        const float Speed = 6;
        Time.FrameCap = framesASecond;
        var copy = new SceneObject("runner").Add<NetworkIdentity>().Add<NetworkTransform>();
        var start = Time.Now;
        var records = 0;

        for (var frame = 0; frame < 3 * framesASecond; frame++)
        {
            var before = copy.Transform.Position.X;
            if (MovementClock.IsDue && records++ % stride == 0 && (lostOf == 0 || records % lostOf != 0)) copy.ReadMovement(RecordAt(Speed * (float)(Time.Now - start), stride));
            GameWorld.RunFrames(1);
            if (frame > framesASecond) Assert.InRange((copy.Transform.Position.X - before) / Time.Delta, 0.8 * Speed, 1.2 * Speed);
        }
    }

    [Theory, InlineData(250, 12), InlineData(350, 4)]
    public void Who_is_far_away_gets_a_third_of_the_records_and_the_place_of_rest(float metres, int expected)
    {
        using var server = new TestServer();
        var observer = server.AddRecorder();
        var runner = server.Spawn(Templates.Hero);
        server.Frame();

        for (var records = 0; records < 12; records++)
        {
            runner.Transform.Position = new Vector3(metres, 0, records);
            FrameLoop.RunFrame(2 * MovementClock.Interval);
        }
        Assert.Equal(expected, observer.Take("MovementMessage").Length);
        FrameLoop.RunFrame(2 * MovementClock.Interval);
        Assert.Single(observer.Take("CallMessage"));
    }

    [Theory, InlineData(250, 1), InlineData(350, 0)]
    public void A_call_can_leave_out_who_is_far_away(float metres, int expected)
    {
        using var server = new TestServer();
        var observer = server.AddRecorder();
        var runner = server.Spawn(Templates.Hero);
        server.Frame();

        runner.Get<NetworkTransform>()!.CallsSkipFarObservers = true;
        runner.Transform.Position = new Vector3(metres, 0, 0);
        // He moves, and his coming to rest is a call.
        for (var i = 0; i < 2; i++) FrameLoop.RunFrame(2 * MovementClock.Interval);
        Assert.Equal(expected, observer.Take("CallMessage").Length);
    }

    [Fact]
    public void A_trigger_is_told_once_as_the_state_to_which_it_leads()
    {
        using var server = new TestServer();
        var observer = server.AddRecorder();
        var hero = server.Spawn(Templates.Hero);
        for (var i = 0; i < 3; i++) server.Frame();
        observer.Messages.Clear();

        hero.Get<NetworkAnimator>()!.SetTrigger("Jump");
        for (var i = 0; i < 3; i++) server.Frame();
        Assert.True(hero.Get<Animator>()!.IsInState("Wave"));
        Assert.Single(observer.Take("CallMessage"));
    }

    [Theory, InlineData(250, 10), InlineData(350, 4)]
    public void A_state_can_reach_who_is_far_away_less_often_but_always_at_last(float metres, int expected)
    {
        using var server = new TestServer();
        var observer = server.AddRecorder();
        var hero = server.Spawn(Templates.Hero).Get<Hero>()!;
        hero.Transform.Position = new Vector3(metres, 0, 0);
        hero.FarStateStride = 3;
        server.Frame();
        observer.Messages.Clear();

        foreach (var name in "abcdefgh")
        {
            hero.Nick = $"{name}";
            server.Frame();
        }
        for (var i = 0; i < 5; i++) server.Frame();
        var states = observer.Take("StateMessage");
        Assert.Equal(expected, states.Length);
        Assert.EndsWith("020068", states[^1]);
    }

    [Fact]
    public void Whom_his_owner_has_moved_stays_there_when_he_is_let_go()
    {
        var runner = new SceneObject("runner").Add<NetworkIdentity>();
        var copy = runner.Add<NetworkTransform>();
        copy.ReadMovement(RecordAt(1, stride: 1));
        copy.ClientAuthority = true;
        runner.SetFlags(isOwned: true, isLocalPlayer: true);
        copy.Transform.Position = new Vector3(9, 0, 0);
        GameWorld.RunFrames(1);

        runner.SetFlags(isOwned: false, isLocalPlayer: false);
        GameWorld.RunFrames(1);
        Assert.Equal(9, copy.Transform.Position.X);
    }

    static NetworkReader RecordAt(float x, byte stride)
    {
        var record = new NetworkWriter();
        record.WriteByte(MovementClock.Number);
        record.WritePlace(new Vector3(x, 0, 0));
        record.WriteTurn(Quaternion.Identity);
        if (stride > 1) record.WriteByte(stride);
        return new NetworkReader(record.Written.ToArray());
    }
}
