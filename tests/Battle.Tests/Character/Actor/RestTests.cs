using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests.Actor;

/// <summary>Bodies that nobody moves any more: those of the dead, and of whoever has lost his line.</summary>
public sealed class RestTests
{
    readonly TestBattle battle = TestBattle.Survival();

    /// <summary>Somebody who makes the battle go on.</summary>
    readonly CharacterNetCore other;

    readonly Playground ground;

    public RestTests()
    {
        other = battle.AddPlayer("other");
        battle.AddPlayer("third");
        ground = new Playground(battle.Begin());
    }

    [Fact]
    public void Who_is_killed_in_a_jump_falls_to_the_ground()
    {
        HudRig.Tap(EKey.Space, thenSeconds: 0.2);
        Assert.True(ground.Feet.Y > 0.8f);
        battle.Player.CharDataOwner.Suicide();
        battle.Run(0.5);
        AssertNear(Vector3.Zero, ground.Feet, metres: 0.1f);
    }

    [Theory]
    [InlineData(eActorState.Prone, 0.95f)]
    [InlineData(eActorState.Weak, 1.1f)]
    [InlineData(eActorState.Squat, 1.25f)]
    [InlineData(eActorState.Stand, 0.6f, "Move_SlipUp")]
    [InlineData(eActorState.Stand, 3)]
    public void Nobody_rises_to_die(eActorState pose, float highest, string mishap = AnimHelper.Empty)
    {
        ground.Actor.ChangePoseState(pose);
        battle.Run(1.5);
        ground.Actor.PlayAnimation(mishap, AnimHelper.OverrideLayer);
        battle.Run(0.7);
        battle.Player.CharDataOwner.Suicide();
        var head = ground.Actor.CharBone.GetBone(CharacterBonePartType.Head)!;
        var height = 0f;
        Watch(1.2, () => height = MathF.Max(height, head.Position.Y - ground.Actor.Transform.Position.Y));
        Assert.InRange(height, 0, highest);
        Assert.InRange(head.Position.Y - ground.Actor.Transform.Position.Y, 0, 0.5f);
    }

    [Theory, InlineData(eActorState.Stand, "Move_Idle"), InlineData(eActorState.Squat, "Squat_Idle"), InlineData(eActorState.Swimming, "Tread")]
    public void Whose_line_breaks_ends_what_he_does_and_comes_down(eActorState pose, string rest)
    {
        const float Height = 2;
        battle.Place(other, InWorld(new Vector3(3, Height, 0)));
        var body = other.Actor.m_Animator!;
        foreach (var (name, value) in ((string, float)[])[("Speed", 6), ("IsRun", 1), ("moveZ", 1), ("Rescuing", 1), ("poseState", (int)pose)]) body.SetFloat(name, value);
        battle.Run(0.5);
        Assert.False(body.IsInState(rest));

        battle.GuestOf(other).Disconnect();
        battle.Run(1);
        Assert.True(body.IsInState(rest));
        Assert.False(body.GetBool("Rescuing"));
        Assert.Equal(pose == eActorState.Swimming ? Height : 0, other.Transform.Position.Y - InWorld(Vector3.Zero).Y, tolerance: 0.05f);
    }

    /// <summary>He was doing something, by a parameter or a state of his arms or his whole body, when his client fell silent.</summary>
    [Theory]
    [InlineData("Speed", 6, eActorState.Stand, "Move_Idle")]
    [InlineData("Speed", 2, eActorState.Squat, "Squat_Idle")]
    [InlineData("Speed", 2, eActorState.Swimming, "Tread")]
    [InlineData("ProneArms", 1, eActorState.Prone, "Prone_Idle")]
    [InlineData("IsJump", 1, eActorState.Stand, "Move_Idle")]
    [InlineData("Reload_Single_Keep", AnimHelper.UpperLayer, eActorState.Stand, "Empty")]
    [InlineData("Charge", AnimHelper.UpperLayer, eActorState.Stand, "Empty")]
    [InlineData("Display", AnimHelper.OverrideLayer, eActorState.Stand, "Empty")]
    public void Who_has_not_been_heard_for_two_seconds_rests(string deed, int value, eActorState pose, string rest)
    {
        const float Height = 2;
        var (body, isState, jumps) = (other.Actor.m_Animator!, rest == "Empty", deed == "IsJump");
        other.Identity.ForgetOwner();
        var client = SilentClient.Play(other.Identity);
        battle.Place(other, InWorld(new Vector3(3, Height, 0)));
        body.SetInt("poseState", (int)pose);
        if (isState) body.Play(deed, value);
        else body.SetFloat(deed, value);
        client.SecondsUnheard = 1.9f;
        battle.Run(0.5);
        var layer = isState ? value : 0;
        Assert.False(body.IsInState(rest, layer));

        client.SecondsUnheard = 2.1f;
        battle.Run(1);
        Assert.True(body.IsInState(rest, layer));
        // What he stands on, only his client knows.
        Assert.Equal(jumps ? 0 : Height, other.Transform.Position.Y - InWorld(Vector3.Zero).Y, tolerance: 0.05f);
    }
}
