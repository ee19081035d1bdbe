/*
 * Moves and draws one faller by plain arithmetic, without asking physics or the network. Jump sets
 * his start and goal; while IsInAir holds, Strangers calls Fly and then Draw each frame. Fly lets
 * Sink and Steer update speed, bank and yaw before it moves him, and clears figure at the goal's
 * height, which frees him for another Jump.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>One of the <see cref="Strangers"/>: he falls, opens his wings, and glides to his goal, as fast as a player.</summary>
public sealed class Stranger(Mesh wings, TrailRenderer trail)
{
    /// <summary>The player never comes nearer to him, whatever he does: he would find out that there is nobody.</summary>
    public const float AwayMetres = 150;

    const float ShyMetres = 220, Shyness = 2;
    const float SlowingDown = 7, BankDegrees = 25, BankSeconds = 0.5f;
    const float OpeningSeconds = 0.35f, DivingPitch = 65, TrailMetres = 35;

    static readonly (Vector3 Place, Vector3 Size) folded = (new(0, 0.9f, -0.2f), new(0.6f, 0.8f, 0.45f)), spread = (new(0, 1.55f, 0), Vector3.One);

    Mesh? figure;
    Vector3 goal;
    float yaw, bank, ahead, sinking, opening, openingMetres;

    public bool IsInAir => figure != null;

    public Vector3 Place { get; private set; }

    /// <param name="speed">Ahead, in the first moment.</param>
    /// <param name="opensBelow">So high above his goal he opens his wings.</param>
    public void Jump(Mesh looks, Vector3 from, float heading, float speed, Vector3 to, float opensBelow)
    {
        (figure, Place, yaw, ahead, goal, openingMetres) = (looks, from, heading, speed, to, opensBelow);
        bank = sinking = 0;
        // One who starts less than opensBelow above his goal has his wings open from the first
        // frame; otherwise Sink opens them on the way.
        opening = from.Y - to.Y < opensBelow ? 1 : 0;
        trail.Enabled = false;
    }

    /// <param name="player">Whom he keeps away from.</param>
    public void Fly(Vector3? player, float seconds)
    {
        Sink(AirshipConfigCache.Instace, seconds);
        Steer(player, AirshipConfigCache.Instace.decelerationAngularVelocity, seconds);
        var (east, north) = MathF.SinCos(yaw * Maths.ToRadians);
        Place += new Vector3(east * ahead, -sinking, north * ahead) * seconds;
        // Steering may turn him too late, so he is also pushed out level to the limit: at 140 m he
        // is moved by 10 m.
        if (player is { } near && Maths.LevelDistance(Place, near) is var metres and < AwayMetres)
            Place += Maths.Normalize((Place - near) with { Y = 0 }) * (AwayMetres - metres);
        if (Place.Y <= goal.Y) figure = null;

        trail.Transform.Position = Place + spread.Place;
        // Keeps the trail about 35 m long at any pace: at 70 m/s it lasts half a second.
        trail.Seconds = TrailMetres / MathF.Max(ahead, sinking);
        trail.Enabled = true;
    }

    public void Draw()
    {
        if (figure == null) return;
        var body = Maths.Matrix(Vector3.Zero, Maths.Euler(DivingPitch * (1 - opening), 0, 0), Vector3.One)
            * Maths.Matrix(Place, Maths.Euler(0, yaw, -bank * BankDegrees), Vector3.One);
        var kite = Maths.Matrix(Vector3.Lerp(folded.Place, spread.Place, opening), Quaternion.Identity, Vector3.Lerp(folded.Size, spread.Size, opening));
        Graphics.DrawMesh(figure, body, null, castsShadows: false);
        Graphics.DrawMesh(wings, kite * body, null, castsShadows: false);
    }

    void Sink(AirshipConfigCache speeds, float seconds)
    {
        var isGliding = Place.Y - goal.Y < openingMetres;
        if (isGliding) opening = MathF.Min(opening + seconds / OpeningSeconds, 1);
        ahead = Maths.MoveTowards(ahead, isGliding ? speeds.decelerationSpeed : speeds.flightSpeed, SlowingDown * seconds);
        // downAccMin is a floor while gliding, so one who starts low with sinking at 0 has that
        // speed at once; downAccMax is a ceiling while falling.
        sinking = isGliding
            ? MathF.Max(sinking + speeds.decelerationDownAcc * seconds, speeds.downAccMin)
            : MathF.Min(sinking + speeds.flightDownAcc * seconds, speeds.downAccMax);
    }

    void Steer(Vector3? player, float degreesPerSecond, float seconds)
    {
        var way = Maths.Normalize((goal - Place).XZ());
        // The push grows from 0 at 220 m to 2 at 150 m; at 185 m it is 1 and equals the pull of
        // the goal.
        if (player is { } shunned)
            way += Maths.Normalize((Place - shunned).XZ()) * Shyness * Maths.InverseLerp(ShyMetres, AwayMetres, Maths.LevelDistance(Place, shunned));
        var turn = Maths.DeltaAngle(yaw, MathF.Atan2(way.X, way.Y) * Maths.ToDegrees);
        // A turn of 25 degrees or more asks for full bank, one of 10 for 0.4. Yaw follows the
        // bank, at half of degreesPerSecond at most.
        bank = Maths.Lerp(bank, Math.Clamp(turn / BankDegrees, -1, 1), seconds / BankSeconds);
        yaw += bank * degreesPerSecond / 2 * seconds;
    }
}
