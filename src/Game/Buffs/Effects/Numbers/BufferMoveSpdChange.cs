/*
 * Works out in OnAdd how much each base speed from the battle settings changes, and keeps the
 * amounts in fields. Apply adds them, times its sign, to the data of the holder, so a sign of -1
 * takes back just what a sign of 1 gave. OnAdd has to run first, or Apply adds only zeros.
 */
using System.Numerics;
using Tavrin.Character;
using Tavrin.Settings;

namespace Tavrin.Buffs;

/// <summary>Changes his speeds by the percentages of value1: running in any pose and in water, then walking, crawling and crouching.</summary>
public class BufferMoveSpdChange : LastingEffect
{
    /// <summary>
    /// Places in value1. A missing cell reads 0 and leaves its speed alone.
    /// </summary>
    const int Running = 0, Walking = 1, Crawling = 2, Crouching = 3;

    float standRunSpeedAdd, squatRunSpeedAdd, proneRunSpeedAdd, wadeSpeedAdd, swimSpeedAdd;
    Vector3 standMoveSpeedAdd, squatMoveSpeedAdd, proneMoveSpeedAdd;

    public override void OnAdd()
    {
        var settings = GameSettings.Instance.BattleSetting;
        var runShare = BuffValues.Share(value1, Running);
        // A cell of 20 is a share of 0.2, so a base speed of 5 gains 1.
        standRunSpeedAdd = settings.GetRunSpeed(eActorState.Stand) * runShare;
        squatRunSpeedAdd = settings.GetRunSpeed(eActorState.Squat) * runShare;
        proneRunSpeedAdd = settings.GetRunSpeed(eActorState.Prone) * runShare;
        wadeSpeedAdd = settings.GetWaterSpeed(swim: false) * runShare;
        swimSpeedAdd = settings.GetWaterSpeed(swim: true) * runShare;
        standMoveSpeedAdd = settings.GetMoveSpeed(eActorState.Stand) * BuffValues.Share(value1, Walking);
        // The cells name crawling before crouching: the squat reads place 3, the prone place 2.
        squatMoveSpeedAdd = settings.GetMoveSpeed(eActorState.Squat) * BuffValues.Share(value1, Crouching);
        proneMoveSpeedAdd = settings.GetMoveSpeed(eActorState.Prone) * BuffValues.Share(value1, Crawling);
    }

    protected override void Apply(int sign)
    {
        Change(eActorState.Stand, sign * standRunSpeedAdd, sign * standMoveSpeedAdd);
        Change(eActorState.Squat, sign * squatRunSpeedAdd, sign * squatMoveSpeedAdd);
        Change(eActorState.Prone, sign * proneRunSpeedAdd, sign * proneMoveSpeedAdd);
        Data.WaterSpeedChange(sign * wadeSpeedAdd, sign * swimSpeedAdd);
    }

    void Change(eActorState pose, float runSpeed, Vector3 moveSpeed)
    {
        Data.RunSpeedChange(pose, runSpeed);
        Data.MoveSpeedChange(pose, moveSpeed);
    }
}
