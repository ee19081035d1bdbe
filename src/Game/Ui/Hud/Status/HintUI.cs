using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>An arc that turns about the middle of the screen toward whoever hit the local player, and fades. The worse the hit, the larger it is.</summary>
public sealed class HintUI(Image hitHint)
{
    const float keepTime = 0.5f, fadeTime = 0.6f, TurnSeconds = 0.15f;
    /// <summary>For a scratch, and for a wound that takes <see cref="FullShare"/> of his health.</summary>
    const float SmallScale = 0.6f, FullScale = 1.7f, FullShare = 0.6f;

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

    /// <summary>Where on the screen the marker points: up for somebody straight ahead.</summary>
    public static Vector2 DirectionTo(Transform player, Transform causer)
    {
        var angle = float.DegreesToRadians(AngleTo(player.Forward, causer.Position - player.Position));
        return new(-MathF.Sin(angle), MathF.Cos(angle));
    }

    /// <param name="character">Who hit him.</param>
    /// <param name="share">How much of all his health it took.</param>
    public void SetCauser(CharacterNetCore character, float share)
    {
        hitHint.Transform.LocalScale = new(Maths.Lerp(SmallScale, FullScale, Maths.Clamp01(share / FullShare)));
        causer = character;
        CauserId = character.NetId;
        showHint = hitHint.SceneObject.Active = true;
        hitHint.SetAlpha(1);
        currentTime = keepTime + fadeTime;
        RefreshHitHint();
    }

    public void Hide()
    {
        showHint = false;
        currentTime = 0;
        hitHint.SetAlpha(0);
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
