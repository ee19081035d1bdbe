using System.Numerics;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

// In a carriage of the ferris wheel. News of a rider's movements is older than that of his carriage, and would show him
// below its floor. So he tells where in it he stands, and the others put him there.
public sealed partial class SceneInteraction
{
    const float ReportSeconds = 0.1f, ReportMetres = 0.02f;
    /// <summary>To keep up with one who walks about in it.</summary>
    const float FollowMetresPerSecond = 6;
    /// <summary>So far behind his carriage a slow line may leave him. One who is farther off is not in it.</summary>
    const float MostLagMetres = 6;

    double nextReport;
    NetworkIdentity? shownCarriage;
    Vector3 shownPlace;

    /// <summary>Null outside, and on a client that does not see it.</summary>
    [Synced] public partial NetworkIdentity? Carriage { get; set; }

    /// <summary>In the carriage's own space.</summary>
    [Synced] public partial Vector3 PlaceInCarriage { get; set; }

    public override void onServerPlayerDisconnect() => Carriage = null;

    protected override void OnLateFrame()
    {
        if (IsServer && Carriage.IsAlive() && MetresFrom(Carriage, PlaceInCarriage) > MostLagMetres) Carriage = null;
        if (hasJumpedOff && Core.Actor.IsGrounded) hasJumpedOff = false;
        if (IsLocalPlayer) ReportCarriage();
        else if (!IsServer) ShowInCarriage(Carriage.IsAlive() ? Carriage : null);
    }

    float MetresFrom(NetworkIdentity carriage, Vector3 place) => Vector3.Distance(carriage.Transform.TransformPoint(place), Transform.Position);

    void ReportCarriage()
    {
        var carriage = Transform.Parent?.Get<FerrisCarriage>()?.Identity;
        if (carriage == Carriage && (carriage == null || Vector3.Distance(Transform.LocalPosition, PlaceInCarriage) < ReportMetres)) return;
        if (Time.Now < nextReport) return;
        nextReport = Time.Now + ReportSeconds;
        CmdStandInCarriage(carriage, Transform.LocalPosition);
    }

    void ShowInCarriage(NetworkIdentity? carriage)
    {
        if (carriage != shownCarriage)
        {
            shownCarriage = carriage;
            Get<NetworkTransform>()?.KeepsOwnPlace = carriage != null;
            if (carriage != null) shownPlace = carriage.Transform.InverseTransformPoint(Transform.Position);
        }
        if (carriage == null) return;
        shownPlace = Maths.MoveTowards(shownPlace, PlaceInCarriage, FollowMetresPerSecond * Time.Delta);
        Transform.Position = carriage.Transform.TransformPoint(shownPlace);
    }

    [Command]
    void OnCmdStandInCarriage(NetworkIdentity? carriage, Vector3 place)
    {
        var isInside = carriage.IsAlive() && carriage.Get<FerrisCarriage>() != null && MetresFrom(carriage, place) <= MostLagMetres;
        Carriage = isInside ? carriage : null;
        if (isInside) PlaceInCarriage = place;
    }
}
