using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Skills;

/// <summary>Carries a character toward the safe area. The server picks the place; every client shows the way there.</summary>
public sealed class SkillTransferHandler : HandlerBase
{
    /// <summary>How long he is away.</summary>
    public const float Seconds = 2;
    const float DisplayLingerSeconds = 1;
    /// <summary>News of his arrival reach a spectator that much later.</summary>
    const float NewsSeconds = 0.3f;
    const float SearchFromMetres = 500;
    const float SearchDownMetres = 1000;
    const float StepAsideMetres = 1, MostStepMetres = 0.5f;
    const string ViewName = "ViewType.TransferSkillView";

    static readonly Vector3 tailLift = new(0, 0.9f, 0);
    static readonly Vector3 outOfTheWorld = new(0, 10_000, 0);

    /// <summary>Without a poison circle there is no safe area to be sent to.</summary>
    public static bool HasGoal => BattleHelper.GetNetManager<PoisonCircle>() != null;

    /// <summary>Server: marks him as on his way; false if he is already.</summary>
    public static bool ServerTransfer(CharacterNetCore character) =>
        character.IsAlive() && BattleHelper.GetNetManager<SkillMgr>()?.InTransfer.Add(character.NetId) == true;

    public static void ServerExitTransfer(CharacterNetCore character) => BattleHelper.GetNetManager<SkillMgr>()?.InTransfer.Remove(character.NetId);

    /// <summary>Server: draws a place, on the first surface from above. False without a poison circle, or with nothing there.</summary>
    public static bool GetTransferPoint(Vector3 current, out Vector3 point)
    {
        point = current;
        if (BattleHelper.GetNetManager<PoisonCircle>() is not { } circle) return false;
        var above = SkillTransferSetting.Read().Draw(current with { Y = SearchFromMetres }, circle.SafeArea.Position);
        if (!SceneRaycastHelper.GetGroundPoint(above, out var ground, SearchDownMetres)) return false;
        point = ground;
        return true;
    }

    /// <summary>Server: a step aside, for who comes after somebody, unless that is off a roof or up a wall.</summary>
    public static Vector3 Beside(Vector3 point)
    {
        var above = new Vector3(point.X + StepAsideMetres, SearchFromMetres, point.Z);
        return SceneRaycastHelper.GetGroundPoint(above, out var ground, SearchDownMetres) && MathF.Abs(ground.Y - point.Y) < MostStepMetres ? ground : point;
    }

    /// <summary>Client: all that this client has to do when somebody is sent from one place to another.</summary>
    public static void Show(uint playerNetId, Vector3 from, Vector3 target)
    {
        if (CharacterManager.GetCharacterClient(playerNetId) is not { } character) return;
        Trasnfer(from, target, Seconds);
        if (character.HasAuthority) AuthorityTransfer(character.Transform, target);
        // A spectator would see him hang in the sky.
        if (character == CharacterManager.GetLocalCharacter()) Cover(character.IsLocalPlayer ? Seconds : Seconds + NewsSeconds);
        if (!character.IsLocalPlayer) return;
        var actor = character.Actor;
        if (actor.IsOnRoller) EventCenter.fire(Events.GO_DOWN_ROLLER);
        if (actor.IsOnCableway) EventCenter.fire(Events.GO_DOWN_CABLEWAY);
        actor.playerController?.PauseAim(Seconds);
        LocalTransferShow(character, target);
    }

    /// <summary>Shows or hides every particle system below a component.</summary>
    public static void SwitchParticleSystem(Component root, bool isOn)
    {
        foreach (var particles in root.SceneObject.GetAllInChildren<ParticleSystem>(hidden: true)) particles.SceneObject.Active = isOn;
    }

    /// <summary>Nothing raises this hook: the portal and the GM command call the operations.</summary>
    public override void Execute(object? data) { }

    /// <summary>A light flies to the target, which shines a little longer.</summary>
    static void Trasnfer(Vector3 from, Vector3 target, float seconds)
    {
        BattleEffectManager.PlayBattleEffect(BATTLE_RES_NAME.RES_FX_SKILL_TRANSFER_DISPLAY, target, Milliseconds(seconds + DisplayLingerSeconds));
        var tail = BattleEffectManager.PlayBattleEffect(BATTLE_RES_NAME.RES_FX_SKILL_TRANSFER_TAIL, from + tailLift, Milliseconds(seconds));
        if (tail != null) Tweens.Move(tail.Transform, target + tailLift, seconds);
    }

    static void AuthorityTransfer(Transform player, Vector3 target)
    {
        player.Position = target + outOfTheWorld;
        player.After(Seconds, () => player.Position = target);
    }

    /// <summary>On the game's own timers, which outlive the character.</summary>
    static void Cover(float seconds)
    {
        LuaHelper.CallOpenView(ViewName);
        TimerManager.instance.After(seconds, static () => LuaHelper.CallCloseView(ViewName));
    }

    /// <summary>Only the cameras that were on come on again: those of scope and first person must stay off.</summary>
    static void LocalTransferShow(CharacterNetCore character, Vector3 target)
    {
        character.Actor.IsCarriedOff = true;
        var cameras = character.SceneObject.GetAllInChildren<Camera>().FindAll(static camera => camera.Enabled);
        SetCameraOn(cameras, isOn: false);
        TimerManager.instance.After(Seconds, () => ExitLocalTransferShow(character.Actor, target, cameras));
    }

    static void ExitLocalTransferShow(CharacterActor actor, Vector3 target, List<Camera> cameras)
    {
        actor.IsCarriedOff = false;
        // If he has died on the way, his camera has let go of him, and does not come down with the body.
        if (actor.playerController.IsAlive() && actor.playerController.Transform.Parent == null) actor.playerController.Transform.Position = target;
        SetCameraOn(cameras, isOn: true);
        // It has broken off his reload.
        if (actor is { Died: false } && actor.IsAlive()) actor.Core.TellPlayer(Events.ReloadAction);
    }

    static void SetCameraOn(List<Camera> cameras, bool isOn)
    {
        foreach (var camera in cameras)
            if (camera.IsAlive()) camera.Enabled = isOn;
    }

    static int Milliseconds(float seconds) => (int)(seconds * 1000);
}
