using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Battle;

/// <summary>Takes a target round its way points for ever, at an even speed.</summary>
public sealed class TargetMovement : Component
{
    TargetSetting setting = null!;
    Tween? tween;
    int index;

    public void Play() => tween?.Resume();

    public void Pause() => tween?.Pause();

    protected override void OnStart()
    {
        if (Get<TargetSetting>() is not { IsMove: true, Speed: > 0, WayTransforms.Length: > 0 } found)
        {
            Destroy();
            return;
        }
        setting = found;
        Move();
    }

    protected override void OnDestroyed() => tween?.ClearComplete();

    void Move()
    {
        var wayPoint = setting.WayTransforms[index].Position;
        var seconds = Vector3.Distance(Transform.Position, wayPoint) / setting.Speed;
        tween = Tweens.Move(Transform, wayPoint, seconds).SetEase(EEase.Linear).OnComplete(OnArrived);
        index = (index + 1) % setting.WayTransforms.Length;
    }

    void OnArrived() => Move();
}
