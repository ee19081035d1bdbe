using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Ui;
using static Tavrin.Battle.Tests.HudRig;

namespace Tavrin.Battle.Tests.Monkeys;

/// <summary>What is wrong with a player who rests.</summary>
static class Verdict
{
    /// <summary>In other words: what his client, the server, the HUD and the picture say of him doesn't agree.</summary>
    public static IEnumerable<string> Contradictions(HudRig hud)
    {
        var (me, actor) = (hud.Player, hud.Actor);
        var (data, rig, weapons) = (me.CharDataOwner, actor.playerController!, actor.m_WeaponsManger!);
        var (gun, camera) = (weapons.GetActiveWeapon(), rig.m_FpCamera!);
        var (hasGun, isLow) = (gun is { IsGun: true }, actor.PoseState is eActorState.Squat or eActorState.Prone);
        var crosshair = hud["MidArea/Crosshair"].Get<CrossHairUI>()!.CurType;
        (bool IsRight, string Text)[] facts =
        [
            (!actor.IsAim && !data.IsAim, "he aims"),
            (!rig.AimState, "he will aim by himself"),
            (actor.clientAvatarRenderable, "his body is hidden"),
            (MathF.Abs(camera.FieldOfView - rig.defaultFOV) < 0.1f, "the view is zoomed"),
            (float.IsFinite(camera.Transform.Forward.Y) && float.IsFinite(rig.m_CamControl!.m_CurPitch), "the camera points nowhere"),
            (!rig.LooksAside, "he still looks aside"),
            (actor.AgentState == AgentActionFactory.AgentState.Idle, $"he is busy: {actor.AgentState}"),
            (me.StateComp.CurSubStateType == ESubStateType.Normal, $"the server thinks that he is busy: {me.StateComp.CurSubStateType}"),
            (actor.PoseState == actor.Server_PoseState, $"others see him in another pose: {actor.Server_PoseState}"),
            (data.IsOnSneak == isLow, isLow ? "the server thinks that he stands" : "the server thinks that he crouches"),
            (data.SpeedReduceFactor == 0, "he is slowed"),
            (gun?.NetId == me.ItemNetComp.GetActiveWeapon()?.NetId, "the server has another weapon in his hand"),
            (gun == null || (gun.WeaponActivate() && !gun.IsBeforeEye), "the weapon in his hand is hidden"),
            (weapons.m_WeaponSlots.All(static slot => slot is not { isActive: false, weaponPos: WeaponPos.Main } || slot.WeaponActivate()), "a gun on his back is hidden"),
            (crosshair == (hasGun ? CrossHairType.Gun : CrossHairType.Melee), $"the crosshair is that of {crosshair}"),
            (hud.Shows("ActionGroup/ReloadBtn") == hasGun, hasGun ? "R does nothing" : "there is a button to reload bare hands"),
            (hud["ActionGroup/FireBtn"].Get<Button>()!.IsUsable, "the fire button is off"),
            (!hud.Shows("TimeBox") && !hud.Shows("ActionGroup/ReloadBtn/Mask"), "the HUD counts down"),
        ];
        return facts.Where(static fact => !fact.IsRight).Select(static fact => fact.Text);
    }

    /// <summary>What his keys do, with the rifle in hand.</summary>
    public static Dictionary<string, string> Abilities(HudRig hud)
    {
        var can = new Dictionary<string, string>();
        var (actor, weapons) = (hud.Actor, hud.Actor.m_WeaponsManger!);
        can["stands still"] = Metres(0.5);
        can["walks"] = With(() => Metres(1), EKey.W);
        can["runs"] = With(() => Metres(1), EKey.W, EKey.LeftShift);
        GameWorld.Run(0.3);
        var (yaw, pitch) = (actor.Transform.Euler.Y, Pitch());
        Look(500, 200);
        can["turns"] = $"{Maths.DeltaAngle(yaw, actor.Transform.Euler.Y):0}° aside, {Pitch() - pitch:0}° up";
        Look(0, -200);
        var ground = hud.Player.Transform.Position.Y;
        Tap(EKey.Space, 0.2);
        can["jumps"] = $"{hud.Player.Transform.Position.Y > ground + 0.3f}";
        GameWorld.Run(1.2);
        can["aims"] = With(Sight, EKey.MouseRight);
        can["ends his aim"] = With(Sight);
        var rounds = Rounds();
        can["fires"] = With(() => { GameWorld.Run(0.5); return $"{Rounds() < rounds}"; }, EKey.MouseLeft);
        rounds = Rounds();
        GameWorld.Run(0.5);
        can["ceases fire"] = $"{Rounds() == rounds}";
        Tap(EKey.R, 4);
        can["reloads"] = $"{Rounds() > rounds}";
        foreach (var key in new[] { EKey.D2, EKey.D3, EKey.X, EKey.D1 })
        {
            Tap(key, 1.5);
            can[$"has in hand after {key}"] = $"{weapons.GetActiveWeapon()?.ConfigId ?? 0}";
        }
        foreach (var key in new[] { EKey.I, EKey.M, EKey.Enter, EKey.J, EKey.Escape })
        {
            Tap(key, 0.4);
            can[$"sees after {key}"] = Dialog.Newest?.SceneObject.Name ?? "no screen";
            Tap(EKey.Escape, 0.4);
            can[$"sees after {key} and Escape"] = Dialog.Newest?.SceneObject.Name ?? "no screen";
        }
        foreach (var key in new[] { EKey.C, EKey.Z, EKey.Space })
        {
            Tap(key, 0.9);
            can[$"is after {key}"] = $"{actor.PoseState}";
        }
        Tap(EKey.H, 0.8);
        can["heals"] = $"{actor.AgentState}";
        Tap(EKey.X, 1.5);
        can["stops healing"] = $"{actor.AgentState}, {weapons.GetActiveWeapon()?.ConfigId ?? 0} in hand";
        return can;

        string Metres(double seconds) => $"{hud.MetresIn(seconds):0} m";

        float Pitch() => MathF.Asin(Math.Clamp(actor.playerController!.m_FpCamera!.Transform.Forward.Y, -1, 1)) * Maths.ToDegrees;

        int Rounds() => weapons.GetActiveWeapon()?.CurAmmo ?? 0;

        string Sight()
        {
            GameWorld.Run(0.5);
            return actor.IsAim ? "through the sights" : "from behind";
        }

        static void Look(float right, float up)
        {
            Input.FeedLook(new(right, up));
            GameWorld.Run(0.3);
        }

        string With(Func<string> measure, params EKey[] keys)
        {
            foreach (var key in keys) Feed(key, true);
            var found = measure();
            foreach (var key in keys) Feed(key, false);
            GameWorld.RunFrames(3);
            return found;
        }

        void Feed(EKey key, bool isDown)
        {
            if (key == EKey.MouseLeft && !Input.IsMouseCaptured) Input.FeedPointer(0, hud.PixelOf("ActionGroup/FireBtn"), isDown);
            else Input.FeedKey(key, isDown);
        }
    }
}
