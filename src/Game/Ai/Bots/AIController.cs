using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>
/// A bot's hands and eyes: it turns decisions into what a player's input would do. It sits on the bot's object only on
/// the client that simulates it, and only for that time.
/// </summary>
public partial class AIController : Controller
{
    public delegate bool SearchCompareFunc(CharacterActor actor);

    /// <summary>How many times farther away an enemy seems who is in a fight with another bot. So of two who meet one, one fights the other.</summary>
    const float TakenFactor = 3;
    /// <summary>How many times nearer a player seems who fires at the bot. So he who joins a fight of bots is fought.</summary>
    const float ShooterFactor = 3;
    const float GrudgeSeconds = 4;

    /// <summary>They end when the bot is revoked.</summary>
    protected readonly Subscriptions listeners = new();
    protected CharacterActor actor = null!;
    bool isRevoked;
    /// <summary>The player who fired at the bot last, and until when it holds that against him.</summary>
    (CharacterActor? Player, double Until) shooter;
    /// <summary>The enemy before this one, and since when it fought him. Of two, it may turn back to the first.</summary>
    (CharacterActor? Enemy, double Start) former;

    public CharacterActor Actor => actor;

    /// <summary>Whom the bot strolls toward: in Survival, this client's own player.</summary>
    public CharacterActor? Target { get; set; }

    /// <summary>The enemy that it fights.</summary>
    public CharacterActor? AttackTarget
    {
        get;
        set
        {
            if (field == value) return;
            var start = value != null && value == former.Enemy ? former.Start : Time.Now;
            if (field != null) former = (field, AttackStartTime);
            (AttackStartTime, lastSightTime) = (start, Time.Now);
            field = value;
        }
    }

    public double AttackStartTime { get; private set; }

    /// <summary>It outlasts the many short walks of one errand.</summary>
    public BotDetour Detour { get; } = new();

    /// <summary>This client simulates the bot.</summary>
    public bool IsGranted { get; protected set; }

    /// <summary>A Survival bot has begun to decide.</summary>
    public bool Running { get; protected set; }

    /// <summary>The bot's controller, added unless it has one. One that was revoked in this frame is about to go, and is replaced.</summary>
    public static T Of<T>(SceneObject bot) where T : AIController, new()
    {
        if (bot.Get<T>() is AIController { isRevoked: true } revoked) revoked.DestroyNow();
        return bot.GetOrAdd<T>();
    }

    /// <summary>Pushes the stick, x to the bot's right and z ahead. It walks on until <see cref="StopMove"/>.</summary>
    public void Move(float x, float z, bool isRun)
    {
        if (actor.HasAuthority) actor.Move(x, z, isRun);
    }

    public void StopMove()
    {
        if (actor.IsAlive() && actor.HasAuthority) actor.ResetSpeed();
    }

    /// <summary>Turns the body at once, and aims the upper body up or down as well.</summary>
    public void LookDir(Vector3 dir)
    {
        var level = dir with { Y = 0 };
        if (level != Vector3.Zero) Transform.Rotation = Maths.LookRotation(level);
        actor.ikDirection = dir;
    }

    /// <summary>Makes this frame's or step's part of a turn. True when the bot then faces that way.</summary>
    /// <param name="degreesPerSecond">0 turns at once.</param>
    public bool TurnToward(Vector3 dir, float degreesPerSecond)
    {
        var left = dir.X == 0 && dir.Z == 0 ? 0 : Maths.DeltaAngle(Transform.Euler.Y, MathF.Atan2(dir.X, dir.Z) * Maths.ToDegrees);
        var most = degreesPerSecond > 0 ? degreesPerSecond * Time.Delta : 180;
        var behind = left - Math.Clamp(left, -most, most);
        LookDir(Vector3.Transform(dir, Maths.AngleAxis(-behind, Vector3.UnitY)));
        return behind == 0;
    }

    /// <summary>Fills the list with the corners of the way from here, both ends included. False, with an empty list, when there is none.</summary>
    public bool CalculatePath(Vector3 target, List<Vector3> list) => Navigation.CalculatePath(Transform.Position, target, Navigation.AllAreas, list);

    public virtual void OnGranted(int level)
    {
        IsGranted = true;
        // Its gun would seem as empty as when this client first saw it, and no reload fills a full one.
        actor.m_WeaponsManger?.SyncWeaponsController();
        OnRemoveListener();
        OnAddListener();
    }

    /// <summary>The controller destroys itself.</summary>
    public virtual void OnRevoked()
    {
        OnRemoveListener();
        EndBurst();
        IsGranted = false;
        isRevoked = true;
        Target = null;
        Destroy();
    }

    /// <summary>How far the bot looks for enemies, in metres.</summary>
    public virtual float GetAttackRange() => 0;

    /// <summary>An enemy in range and in sight that <paramref name="func"/> accepts, or null.</summary>
    public virtual CharacterActor? SearchTarget(SearchCompareFunc? func = null) => null;

    /// <summary>The nearest of the enemies that <see cref="SearchTarget"/> would accept. Who is in a fight with another bot counts as farther away.</summary>
    public CharacterActor? SearchNearest()
    {
        var nearest = SearchTarget();
        while (nearest != null && SearchTarget(other => Reluctance(other) < Reluctance(nearest)) is { } nearer) nearest = nearer;
        return nearest;
    }

    /// <summary>The enemy shoots, and another bot, of another team, fights him.</summary>
    protected virtual bool IsTaken(CharacterActor enemy) => false;

    /// <summary>He is the player who hit the bot or fired close past it just now.</summary>
    protected bool IsFiredAtBy(CharacterActor enemy) => enemy == shooter.Player && Time.Now < shooter.Until;

    void OnShotFired(uint shooterId)
    {
        if (CharacterManager.GetCharacterClient(shooterId)?.Actor is { IsRealPlayer: true } player && player.FacesNearly(actor)) shooter = (player, Time.Now + GrudgeSeconds);
    }

    float Reluctance(CharacterActor enemy) => MetresTo(enemy) * (IsTaken(enemy) ? TakenFactor : 1) / (IsFiredAtBy(enemy) ? ShooterFactor : 1);

    public float MetresTo(CharacterActor other) => Vector3.Distance(Transform.Position, other.Transform.Position);

    protected virtual void OnAddListener()
    {
        listeners.Add(actor, Events.ON_LOAD_OVER, OnLoadOver);
        listeners.Add(actor, Events.ON_DEAD, OnDead);
        listeners.Add(actor, Events.ON_SET_WEAPON, OnSetWeapon);
        listeners.Add(Events.SHOT_FIRED, OnShotFired);
    }

    protected virtual void OnRemoveListener() => listeners.Clear();

    protected virtual void OnLoadOver() { }

    /// <summary>Ends the burst, and every other routine.</summary>
    protected virtual void OnDead()
    {
        EndBurst();
        StopAllRoutines();
    }

    protected virtual void OnSetWeapon() { }

    protected override void OnCreated() => actor = Get<CharacterActor>()!;

    protected override void OnDestroyed()
    {
        OnRemoveListener();
        EndBurst();
    }
}
