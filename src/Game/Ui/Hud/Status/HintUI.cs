using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A marker that turns about the middle of the screen toward whoever hit the local player, and fades.</summary>
public sealed class HintUI(Image hitHint)
{
    const float keepTime = 1.1f, fadeTime = 0.9f, TurnSeconds = 0.15f;

    CharacterNetCore? causer;
    float lastHintAngle, syncInterval;

    public uint CauserId { get; private set; }
    public bool showHint { get; private set; }
    /// <summary>Seconds that it has left.</summary>
    public float currentTime { get; private set; }

    /// <summary>Degrees by which the marker turns from the top: negative, or clockwise, for somebody on the right.</summary>
    public static float AngleTo(Vector3 forward, Vector3 toCauser)
    {
        toCauser.Y = 0;
        var angle = Maths.Angle(forward, toCauser);
        return Vector3.Cross(forward, toCauser).Y > 0 ? -angle : angle;
    }

    public void SetCauser(CharacterNetCore character)
    {
        causer = character;
        CauserId = character.NetId;
        showHint = hitHint.SceneObject.Active = true;
        hitHint.SetAlpha(1);
        currentTime = keepTime + fadeTime;
        RefreshHitHint();
    }

    public void OnUpdate(float deltaTime)
    {
        if (!showHint) return;
        currentTime -= deltaTime;
        hitHint.SetAlpha(Maths.Clamp01(currentTime / fadeTime));
        showHint = currentTime > 0;
        syncInterval -= deltaTime;
        if (syncInterval > 0) return;
        syncInterval = TurnSeconds;
        RefreshHitHint();
    }

    public void RefreshHitHint()
    {
        if (!causer.IsAlive() || CharacterManager.GetLocalIdentity() is not { } local) return;
        var angle = AngleTo(local.Transform.Forward, causer.Transform.Position - local.Transform.Position);
        hitHint.Transform.RotateAround(hitHint.Transform.Parent!.Position, Vector3.UnitZ, angle - lastHintAngle);
        lastHintAngle = angle;
    }
}
