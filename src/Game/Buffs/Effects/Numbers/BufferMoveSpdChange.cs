using Tavrin.Character;
using Tavrin.Settings;

namespace Tavrin.Buffs;

/// <summary>Changes his speeds by the percentages of value1: running in any pose, then walking, crawling and crouching.</summary>
public class BufferMoveSpdChange : LastingEffect
{
    const int Running = 0, Walking = 1, Crawling = 2, Crouching = 3;

    protected override void Apply(int sign)
    {
        Change(eActorState.Stand, Walking, sign);
        Change(eActorState.Squat, Crouching, sign);
        Change(eActorState.Prone, Crawling, sign);
    }

    void Change(eActorState pose, int index, int sign)
    {
        var settings = GameSettings.Instance.BattleSetting;
        Data.RunSpeedChange(pose, sign * BuffValues.Share(value1, Running) * settings.GetRunSpeed(pose));
        Data.MoveSpeedChange(pose, sign * BuffValues.Share(value1, index) * settings.GetMoveSpeed(pose));
    }
}
