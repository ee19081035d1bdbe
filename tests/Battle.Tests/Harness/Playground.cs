using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Battle.Tests;

/// <summary>
/// A bare floor high above a battle's map, with the local player at its origin, facing along z. A test builds on it what
/// it needs, and steers by the events that the HUD's controls raise.
/// </summary>
public sealed class Playground
{
    public const int Rifle = 10101001;
    public const int RifleAmmo = 40100001;

    /// <summary>Where the camera is, from his head.</summary>
    public static readonly Vector3 Behind = new(CameraController.ThirdPerson.Right, CameraController.ThirdPerson.Up, -CameraController.ThirdPerson.Behind);

    static readonly Vector3 origin = new(100, 80, 100);

    readonly HeldStick stick;

    public Playground(TestBattle? battle = null, int framesASecond = 60)
    {
        Battle = battle ?? TestBattle.Training();
        Time.FrameCap = framesASecond;
        // A battle that has just begun still puts its players at their start.
        if (battle != null) Battle.Run(2);
        Floor = Box(new Vector3(0, -0.5f, 0), new Vector3(80, 1, 80));
        stick = Floor.Add<HeldStick>();
        Place(Vector3.Zero);
    }

    public TestBattle Battle { get; }

    public SceneObject Floor { get; }

    public CharacterActor Actor => Battle.Player.Actor;

    public CharaController Rig => Actor.playerController!;

    public CameraController Camera => Rig.m_CamControl!;

    /// <summary>Where the player stands, from the floor's origin.</summary>
    public Vector3 Feet => Actor.Transform.Position - origin;

    public Vector3 Eye => Camera.Transform.Position - origin;

    /// <summary>How far the player has turned to the right, from −180 to 180.</summary>
    public float Yaw => Maths.DeltaAngle(0, Actor.Transform.Euler.Y);

    public static Vector3 InWorld(Vector3 place) => origin + place;

    public static void AssertNear(Vector3 expected, Vector3 actual, float metres = 0.03f) =>
        Assert.True(Vector3.Distance(expected, actual) <= metres, $"Expected {expected}, found {actual}.");

    /// <summary>All that an event carries from now on.</summary>
    public static List<T> Record<T>(EventName<T> name)
    {
        var heard = new List<T>();
        EventCenter.register(name, heard.Add);
        return heard;
    }

    public static SceneObject Box(Vector3 center, Vector3 size, Vector3 euler = default)
    {
        var box = new SceneObject("box");
        box.Transform.SetPositionAndRotation(InWorld(center), Maths.Euler(euler));
        box.Add<BoxCollider>().Size = size;
        return box;
    }

    /// <summary>Puts the whole floor under water.</summary>
    public static SceneObject Flood(float depth)
    {
        const float Thickness = 0.02f;
        var water = Box(new Vector3(0, depth - Thickness / 2, 0), new Vector3(80, Thickness, 80));
        water.Layer = ELayer.Water;
        water.Get<BoxCollider>()!.IsTrigger = true;
        return water;
    }

    /// <summary>Puts the player down, and lets him and his camera settle.</summary>
    public void Place(Vector3 place, float yaw = 0)
    {
        Battle.Place(Battle.Player, InWorld(place + Vector3.UnitY * 0.02f), yaw);
        Battle.Run(0.7);
    }

    /// <summary>Holds the stick until <see cref="Stop"/>.</summary>
    public void Steer(float right, float ahead, bool run = false) => stick.Held = (new Vector2(right, ahead), run);

    public void Stop()
    {
        stick.Held = null;
        EventCenter.fire(Events.HUD_CONTROL_JOYSTICK_UP, false);
    }

    public void Press(EventName button, double thenSeconds = 0.5)
    {
        EventCenter.fire(button);
        Battle.Run(thenSeconds);
    }

    /// <summary>The aim follows the right mouse button, so it is held or let go as a player does it.</summary>
    public void Aim(bool isHeld = true)
    {
        Input.FeedKey(EKey.MouseRight, isHeld);
        Battle.Run(0.5);
        Assert.Equal(isHeld, Actor.IsAim);
    }

    /// <summary>Runs, and calls back after every frame.</summary>
    public static void Watch(double seconds, Action eachFrame)
    {
        for (var end = Time.Now + seconds; Time.Now < end; eachFrame()) GameWorld.RunFrames(1);
    }

    /// <summary>Gives the player a weapon and what goes with it, and waits until he holds it.</summary>
    public WeaponController Arm(int weaponId, params int[] others)
    {
        Battle.Give(Battle.Player, weaponId);
        TestBattle.RunUntil(() => Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId == weaponId, "the weapon in hand", seconds: 5);
        foreach (var id in others) Battle.Give(Battle.Player, id);
        Battle.Run(0.1);
        TestBattle.RunUntil(() => Actor.AgentState == AgentActionFactory.AgentState.Idle && !Actor.ChangeWeapon, "free hands", seconds: 10);
        Battle.Run(0.5);
        return Actor.m_WeaponsManger!.GetActiveWeapon()!;
    }

    /// <summary>Reports once a fixed step, as the HUD's stick does.</summary>
    internal sealed class HeldStick : Component
    {
        public (Vector2 Way, bool Run)? Held { get; set; }

        protected override void OnFixedStep()
        {
            if (Held is var (way, run)) EventCenter.fire(Events.HUD_CONTROL_JOYSTICK_MOVE, way, run);
        }
    }
}
