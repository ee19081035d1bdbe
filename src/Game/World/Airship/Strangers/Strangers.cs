using System.Numerics;
using Tavrin.Ai;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>
/// People who are seen to jump from the airship, since the bots come into the world only later. They are scenery of this
/// client: nobody meets them, and they are gone once they have landed.
/// </summary>
public sealed class Strangers : Component
{
    const int MostAtOnce = 18, MostFriends = 3, Crowd = 5;
    const float CrowdChance = 0.2f, FriendsApartMetres = 30;
    const float NearestGoalMetres = 180, FarthestGoalMetres = 400, WayMetres = 100, LeastHeight = 50, MostHeight = 200;
    /// <summary>So far ahead the player opens his wings.</summary>
    const float FallMetres = 150;
    const float DoorMetres = 4, DoorDegrees = 60;
    const float FarLevelMetres = 100;

    public Mesh Wings = null!;
    public Mesh[] People = [];
    public Material Trail = null!;

    readonly List<Vector3> goals = [];
    AircraftSetup ship;
    Stranger[] strangers = [];
    Vector3 goal;
    int jumped, friends;
    float pause;
    bool isOnBoard;

    /// <summary>The airship.</summary>
    public Transform? Ship { get; set; }

    public IEnumerable<Vector3> InAir => strangers.Where(static stranger => stranger.IsInAir).Select(static stranger => stranger.Place);

    protected override void OnCreated()
    {
        ship = AircraftSetup.Read();
        Wings = Wings.At(FarLevelMetres);
        strangers = [.. Enumerable.Range(0, MostAtOnce).Select(_ => new Stranger(Wings, NewTrail()))];
    }

    protected override void OnFrame()
    {
        if (BattleHelper.GetNetManager<ParachutingManager>() is not { parachutingState: > ParachutingState.Parachuting } flight) return;
        var player = CharacterManager.GetLocalCharacter();
        var wasOnBoard = isOnBoard;
        isOnBoard = player?.StateComp.CheckCurSubState(ESubStateType.Airplane) == true;
        pause -= Time.Delta;
        if (isOnBoard && pause < 0 && jumped < flight.Bots && Ship.IsAlive()) LetJump(Ship);
        else if (wasOnBoard && !isOnBoard && player != null) PutBefore(player.Transform, flight.Bots);

        // On board he cannot follow them, so there he sees them from near.
        Vector3? shunned = isOnBoard ? null : player?.Transform.Position;
        var isAnybodyInAir = false;
        foreach (var stranger in strangers)
        {
            if (!stranger.IsInAir) continue;
            isAnybodyInAir = true;
            stranger.Fly(shunned, Time.Delta);
            stranger.Draw();
        }
        if (!isAnybodyInAir && !isOnBoard) SceneObject.Destroy();
    }

    /// <summary>Alone, in twos or threes, or as a crowd, each soon after the other.</summary>
    void LetJump(Transform door)
    {
        if (Array.Find(strangers, static stranger => !stranger.IsInAir) is not { } next) return;
        if (friends == 0)
        {
            FindGoals(door.Position);
            if (goals.Count == 0) return;
            goal = goals[Randoms.Range(0, goals.Count)];
            friends = Randoms.Value < CrowdChance ? Crowd : Randoms.Range(1, MostFriends + 1);
        }
        var aside = Randoms.InsideCircle();
        Start(next, door.Position + new Vector3(aside.X, 0, aside.Y) * DoorMetres, door.Euler.Y + aside.X * DoorDegrees, ship.Speed,
            goal + new Vector3(aside.Y, 0, aside.X) * FriendsApartMetres);
        jumped++;
        friends--;
        pause = friends > 0 ? Randoms.Range(0.3f, 0.9f) : Randoms.Range(0.8f, 2.5f);
    }

    /// <summary>
    /// The player's view changes as he jumps, and those who jumped before him would all be behind it. So they are then put before
    /// him, on their way down, to the left and right of where he will land.
    /// </summary>
    void PutBefore(Transform player, int bots)
    {
        FindGoals(player.Position + player.Forward * FallMetres);
        goals.RemoveAll(place => player.InverseTransformPoint(place) is var seen && (seen.Z < FallMetres || MathF.Abs(seen.X) < Stranger.AwayMetres));
        if (goals.Count == 0) return;
        foreach (var stranger in strangers.AsSpan(0, Math.Min(bots, MostAtOnce)))
        {
            var to = goals[Randoms.Range(0, goals.Count)];
            var aside = Randoms.InsideCircle() * WayMetres;
            Start(stranger, to + new Vector3(aside.X, Randoms.Range(LeastHeight, MostHeight), aside.Y), Randoms.Range(0f, 360f), 0, to);
        }
    }

    /// <summary>Where bots may appear, one can land, and be out of sight at once.</summary>
    void FindGoals(Vector3 from)
    {
        goals.Clear();
        AISpawnPosition.GetPoints(from, NearestGoalMetres, FarthestGoalMetres, goals);
    }

    void Start(Stranger stranger, Vector3 from, float heading, float speed, Vector3 to) =>
        stranger.Jump(People[Randoms.Range(0, People.Length)], from, heading, speed, to, Randoms.Range(ship.ForceOpenMetres, ship.AllowOpenMetres));

    /// <summary>Wider than a player's, since it is seen from afar.</summary>
    TrailRenderer NewTrail()
    {
        var trail = new SceneObject("trail", SceneObject).Add<TrailRenderer>();
        (trail.Enabled, trail.SharedMaterial, trail.MinStep, trail.StartWidth) = (false, Trail, 2, 0.6f);
        return trail;
    }
}
