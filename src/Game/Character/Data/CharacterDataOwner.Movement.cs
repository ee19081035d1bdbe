/*
 * Holds this player's speeds by pose and the server's flags for how he moves. Speeds change by
 * added amounts, which the opposite amount undoes, while SetSpeedRate and disableMove keep the
 * last value given. Most flag setters return early when nothing changes, then store the flag and
 * tell the buffs by an event or the watching players by a call. LetGo clears the flags through the
 * same setters.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Network;

namespace Tavrin.Character;

public sealed partial class CharacterDataOwner
{
    // The server's picture of how he moves, as his client reports it.
    public bool IsOnSneak { get; private set; }
    public bool IsMove { get; private set; }
    public bool IsOnSprint { get; private set; }
    public bool IsOnSky { get; private set; }

    /// <summary>A wall blocks his weapon.</summary>
    public bool OnBarrier { get; private set; }

    /// <summary>Metres a second at a walk; 0 in a pose that is not standing, crouching or lying.</summary>
    public float GetMoveSpeed(eActorState pose, MoveDirection direction)
    {
        // Each vector packs three directions: with (4, 3, 2) for standing, Forward gives 4, Flank
        // 3 and Back 2.
        var speeds = pose switch
        {
            eActorState.Stand => StandMoveSpeed,
            eActorState.Squat => SquatMoveSpeed,
            eActorState.Prone => ProneMoveSpeed,
            _ => Vector3.Zero,
        };
        return direction switch
        {
            MoveDirection.Forward => speeds.X,
            MoveDirection.Flank => speeds.Y,
            MoveDirection.Back => speeds.Z,
            _ => 0,
        };
    }

    public void MoveSpeedChange(eActorState pose, Vector3 change)
    {
        if (ServerOff()) return;
        // Any other pose is left without effect, in keeping with GetMoveSpeed, which gives 0 for
        // it.
        switch (pose)
        {
            case eActorState.Stand: StandMoveSpeed += change; break;
            case eActorState.Squat: SquatMoveSpeed += change; break;
            case eActorState.Prone: ProneMoveSpeed += change; break;
        }
    }

    public void RunSpeedChange(eActorState pose, float change)
    {
        switch (pose)
        {
            case eActorState.Stand: StandRunSpeed += change; break;
            case eActorState.Squat: SquatRunSpeed += change; break;
            case eActorState.Prone: ProneRunSpeed += change; break;
        }
    }

    /// <summary>Nobody runs in water, so both of its speeds change alike.</summary>
    public void WaterSpeedChange(float wading, float swimming)
    {
        WaterMoveSpeed += wading;
        WaterRunSpeed += wading;
        SwimmingMoveSpeed += swimming;
        SwimmingRunSpeed += swimming;
    }

    public void SetSpeedRate(float rate)
    {
        if (!ServerOff()) SpeedReduceFactor = rate;
    }

    /// <summary>
    /// One flag, not a count: two calls to disable are undone by a single call to enable.
    /// </summary>
    public void DisablePlayerMove() => disableMove = true;

    public void EnablePlayerMove() => disableMove = false;

    public void ChangeSprintState(bool sprinting)
    {
        if (sprinting == IsOnSprint) return;
        IsOnSprint = sprinting;
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_SPRINT, NetId, sprinting);
    }

    /// <summary>Tells the buffs at every call, changed or not.</summary>
    public void ChangeSneakState(bool sneaking)
    {
        // Fired before the flag is stored, the reverse of ChangeSprintState, so the argument and
        // not IsOnSneak carries the new state.
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_SNEAK, NetId, sneaking);
        IsOnSneak = sneaking;
    }

    public void ChangeMoveState(bool moving)
    {
        if (moving == IsMove) return;
        IsMove = moving;
        var weaponType = Core.ItemNetComp.GetActiveWeapon()?.weaponType ?? WeaponType.None;
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_USE_WEAPON_NO_AIM_MOVE, NetId, moving, IsAim, weaponType);
    }

    public void ChangeIsAimState(bool aiming)
    {
        if (aiming == IsAim) return;
        IsAim = aiming;
        // The value is handed over as an argument because a static lambda cannot capture it.
        ForeachAllWatchSelfPlayer(aiming, static (soul, value) => soul.SetAimStateData(value));
    }

    public void ChangeBarrierState(bool blocked)
    {
        if (blocked == OnBarrier) return;
        OnBarrier = blocked;
        ForeachAllWatchSelfPlayer(blocked, static (soul, value) => soul.SetBarrierData(value));
    }

    /// <summary>Server: his client will not say that he has stopped, since he is dead or his line is lost.</summary>
    void LetGo()
    {
        // Checked here because ChangeSneakState fires at every call and would report the end of a
        // sneak that never began.
        if (IsOnSneak) ChangeSneakState(false);
        ChangeSprintState(false);
        // Runs before the aim is cleared, so the event for stopping still carries IsAim as it was.
        ChangeMoveState(false);
        ChangeIsAimState(false);
        ChangeBarrierState(false);
        SetIsOnSky(false);
    }

    void SetIsOnSky(bool inSky)
    {
        if (inSky == IsOnSky) return;
        IsOnSky = inSky;
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_SKY, NetId, inSky);
    }

    /// <summary>
    /// The client's report takes the same path as LetGo, so a repeated value fires nothing.
    /// </summary>
    [Command]
    void OnCmd_changeOnSkyState(bool inSky) => SetIsOnSky(inSky);
}
