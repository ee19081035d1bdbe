using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Settings;
using Tavrin.World;

namespace Tavrin.View;

public sealed partial class CameraController
{
    const float FarthestLockPixels = 1000;
    /// <summary>In fixed steps, whose number does not depend on the frame rate.</summary>
    const int StepsBetweenNames = 4;

    /// <summary>While aiming, the lock reaches this many pixels beyond a target's top.</summary>
    public float autoAimScopeCheckVal = 200;
    /// <summary>The height of a target's low point above its feet.</summary>
    public float autoAimHeightOffset = 0.26f;
    /// <summary>Pulls the view on every step that has a lock.</summary>
    public bool IsDebug;

    readonly List<IAimed> aimeds = [];
    AimAssistConfig aimConfig = new();
    bool autoAimFlag;
    int steps;

    /// <summary>The target that is locked.</summary>
    public IAimed? curCheckAimTarget { get; private set; }

    static Vector2 screenCenter => new(Screen.Width / 2, Screen.Height / 2);

    /// <summary>Where a point of the battle's world shows in the world of the UI.</summary>
    public static Vector3 changeWorldPosToScreen(Vector3 position, Camera battleCamera, Camera uiCamera) =>
        uiCamera.ScreenToWorld(battleCamera.WorldToScreen(position));

    /// <summary>A shot begins. From the hip it is assisted; returns the locked target, or 0.</summary>
    public uint WeaponCallOnFire() => m_Actor is { IsAim: false } ? adjustAimStatues(adjustForAim: false) : 0;

    /// <summary>A shot is out. An aimed one is assisted afterwards.</summary>
    public void WeaponCallOnFireEnd()
    {
        if (m_Actor is { IsAim: true }) adjustAimStatues(adjustForAim: false);
    }

    public void OnAimStateChange(bool oldAimState, bool newAimState)
    {
        if (!oldAimState && newAimState) adjustAimStatues(adjustForAim: true);
    }

    /// <summary>Turns the view part of the way to the locked target, and returns that target, or 0. A captured mouse is not pulled.</summary>
    public uint adjustAimStatues(bool adjustForAim)
    {
        if (!m_Actor.IsAlive() || curCheckAimTarget is not { } target || !target.AutoAimAnchor.IsAlive()) return 0;
        if (!Input.IsMouseCaptured) PullView(m_Actor, target.AutoAimAnchor.Position, target.height, adjustForAim ? aimConfig.Strength : updateAimStrength());
        m_Actor.playerController?.ComputerShootDirection();
        return target.playerNetID;
    }

    /// <summary>Aiming adds the weapon's own share of what is missing to full strength.</summary>
    public float updateAimStrength()
    {
        var aimed = m_Actor is { IsAim: true } ? m_Actor.m_WeaponsManger?.GetActiveWeapon() : null;
        return aimConfig.Strength + (1 - aimConfig.Strength) * (aimed?.Row.AimLockTrim ?? 0);
    }

    /// <summary>Whether an enemy in plain sight shows in a part of the picture, in pixels.</summary>
    public bool ShowsEnemyIn(Rect area)
    {
        if (m_Actor is not { } actor || FPCamera is not { } camera) return false;
        ListCandidates(actor);
        var isShown = false;
        foreach (var enemy in aimeds)
        {
            if (isShown || enemy.Over || !enemy.AutoAimAnchor.IsAlive()) continue;
            var feet = enemy.AutoAimAnchor.Position;
            var (low, top) = (camera.WorldToScreen(feet), camera.WorldToScreen(feet + Vector3.UnitY * enemy.height));
            var height = top.Y - low.Y;
            var shared = area.Intersect(new(low.X - height / 4, low.Y, height / 2, height));
            isShown = low.Z > 0 && shared is { Width: > 0, Height: > 0 } && !IsHidden(camera.SightStart, feet + Vector3.UnitY * (enemy.height / 2));
        }
        aimeds.Clear();
        return isShown;
    }

    void PullView(CharacterActor actor, Vector3 feet, float height, float strength)
    {
        var eye = Transform.Position;
        var forward = Transform.Forward;
        var middle = feet + Vector3.UnitY * (height / 2);
        actor.Turnaround(strength * AimAssistRules.YawTo(eye, forward, middle));
        if (actor.IsAim) return;
        var pitch = AimAssistRules.PitchTo(eye, forward, feet + Vector3.UnitY * autoAimHeightOffset, middle, feet + Vector3.UnitY * height);
        if (pitch != 0) PitchArround(actor.GetCameraFolloPoint(), strength * pitch);
    }

    void updateCheckAim(CharacterActor actor)
    {
        if (FPCamera == null) return;
        ListCandidates(actor);
        SetLock(FindLock(actor, FPCamera));
        if (IsDebug) adjustAimStatues(adjustForAim: false);
        if (++steps % StepsBetweenNames == 0 && MatchRules.IsTeamBattle)
            EventCenter.fire(Events.HUD_AGAINST_AIM_UPDATE, FindEnemyToName(FPCamera));
        aimeds.Clear();
    }

    void SetLock(IAimed? target)
    {
        curCheckAimTarget = target;
        var isLocked = target != null;
        if (isLocked == autoAimFlag) return;
        autoAimFlag = isLocked;
        EventCenter.fire(Events.AUTO_AIM_FLAG_UPDATE, isLocked);
    }

    /// <summary>Nobody is in the sights of a dead player, and the HUD must not go on naming the last one.</summary>
    void ForgetTarget()
    {
        SetLock(null);
        EventCenter.fire(Events.HUD_AGAINST_AIM_UPDATE, 0u);
    }

    void ListCandidates(CharacterActor actor)
    {
        if (CharacterManager.GetVisibleCharactersClient() is { } characters)
        {
            foreach (var other in characters.Values)
            {
                if (!IsEnemy(actor, other)) continue;
                var isDisguised = other.CharData.GetEqpDataOrin(CharEqpItemType.Special) != null;
                if (!isDisguised && !other.StateComp.CheckCurState(EStateType.Died)) aimeds.Add(other.Actor);
            }
        }
        aimeds.AddRange(EnemyManager.GetEnemies());
    }

    static bool IsEnemy(CharacterActor actor, CharacterNetCore other) =>
        other.IsAlive() && other.Actor != actor && other.CharData.TeamId != actor.Core.CharData.TeamId;

    /// <summary>The candidate nearest to the crosshair that is inside its radius and in plain sight.</summary>
    IAimed? FindLock(CharacterActor actor, Camera camera)
    {
        if (!GameSettings.Instance.SwitchSetting.AimAssist || actor.Died || actor.m_WeaponsManger is not { } weapons || !weapons.CurrentCanAim()) return null;
        var reach = aimConfig.Reach(actor.IsAim, weapons.GetCurWeaponScope());
        var eye = Transform.Position;
        var best = FarthestLockPixels;
        IAimed? locked = null;
        foreach (var candidate in aimeds)
        {
            if (!candidate.AutoAimAnchor.IsAlive() || candidate.Over) continue;
            var low = candidate.AutoAimAnchor.Position + Vector3.UnitY * autoAimHeightOffset;
            var metres = Vector3.Distance(eye, low);
            if (metres > reach) continue;

            var middle = low + Vector3.UnitY * (candidate.height / 2);
            var onScreen = camera.WorldToScreen(middle);
            var radius = aimConfig.Radius(metres, reach);
            if (actor.IsAim)
            {
                var top = camera.WorldToScreen(low + Vector3.UnitY * candidate.height);
                radius = MathF.Max(radius, Vector3.Distance(onScreen, top) + autoAimScopeCheckVal);
            }
            var pixels = PixelsFromCrosshair(onScreen);
            if (pixels > radius || pixels >= best || IsHidden(camera.SightStart, middle)) continue;
            best = pixels;
            locked = candidate;
        }
        return locked;
    }

    uint FindEnemyToName(Camera camera)
    {
        var best = float.MaxValue;
        var netId = 0u;
        foreach (var candidate in aimeds)
        {
            if (!candidate.AutoAimAnchor.IsAlive()) continue;
            var top = candidate.AutoAimAnchor.Position + Vector3.UnitY * candidate.height;
            var units = PixelsFromCrosshair(camera.WorldToScreen(top)) * Canvas.UnitsPerPixel;
            if (units > aimConfig.NameTagRadius || units >= best || IsHidden(camera.SightStart, top)) continue;
            best = units;
            netId = candidate.playerNetID;
        }
        return netId;
    }

    /// <summary>What lies behind the camera is endlessly far from it.</summary>
    static float PixelsFromCrosshair(Vector3 onScreen) =>
        onScreen.Z < 0 ? float.PositiveInfinity : Vector2.Distance(new Vector2(onScreen.X, onScreen.Y), screenCenter);

    /// <summary>Smoke and leaves hide people, too: a red crosshair or a name must not find them.</summary>
    static bool IsHidden(Vector3 eye, Vector3 point) =>
        Physics.LineTest(eye, point, LayerHelper.GetAutoAimLayerMask(), triggers: false) || SightCover.Hides(eye, point, onlySmoke: false);
}
