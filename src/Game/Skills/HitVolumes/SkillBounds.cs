using System.Globalization;
using System.Numerics;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Skills;

/// <summary>Server: the room about a skill entity in which it acts. It tells the entity of every player inside, at every check.</summary>
public abstract class SkillBounds : SkillPool
{
    /// <summary>Nobody is hit from this far on, however large the volume is.</summary>
    const float ReachMetres = 10;

    /// <summary>Who has been found inside, with his box as it was then.</summary>
    readonly Dictionary<uint, BoxBounds> allColliders = [];
    SkillEntityComp? target;
    bool isStart;
    // In milliseconds.
    float intervalTime, intervalTimer, delayTime, delayTimer;
    /// <summary>Of the centre from the entity, along the world's axes.</summary>
    Vector3 offset;

    public abstract SkillPoolType PoolType { get; }

    /// <summary>How many of a row's numbers give the size. Three more may follow, for the offset.</summary>
    protected abstract int SizeCount { get; }

    public void Reset()
    {
        target = null;
        isStart = false;
        intervalTime = intervalTimer = delayTime = delayTimer = 0;
        offset = Vector3.Zero;
        allColliders.Clear();
    }

    /// <returns>False if the numbers are too few, or none.</returns>
    public bool Init(SkillEntityComp entity, string[] parameters)
    {
        var numbers = new float[parameters.Length];
        for (var i = 0; i < numbers.Length; i++)
            if (!float.TryParse(parameters[i], CultureInfo.InvariantCulture, out numbers[i])) return false;
        if (numbers.Length < SizeCount) return false;
        target = entity;
        SetSize(numbers);
        if (numbers.Length >= SizeCount + 3) offset = new Vector3(numbers.AsSpan(SizeCount));
        return true;
    }

    /// <summary>Once started, it waits, checks, and checks again after each interval.</summary>
    public void SetActiveTime(float delayMilliseconds, float intervalMilliseconds)
    {
        delayTime = delayMilliseconds;
        delayTimer = 0;
        intervalTimer = intervalTime = intervalMilliseconds;
    }

    public void Start() => isStart = true;

    /// <summary>Whether a player is near enough to be tested against the volume.</summary>
    public bool CheckIsCanCollide(Transform player) =>
        target != null && Vector3.DistanceSquared(target.SyncComp.Transform.Position, player.Position) < ReachMetres * ReachMetres;

    public void Update(float milliseconds)
    {
        if (!isStart || target is not { } entity || !IsCheckDue(milliseconds)) return;
        var place = entity.SyncComp.Transform;
        UpdateTransform(place.Position + offset, place.Rotation);
        foreach (var (id, box) in allColliders)
        {
            if (IsIntersect(box)) continue;
            entity.ExitSkill(id);
            allColliders.Remove(id);
        }
        if (CharacterManager.GetAllPlayersServer() is not { } players) return;
        foreach (var (id, player) in players)
        {
            if (!player.CharCore.IsAlive()) continue;
            var actor = player.CharCore.Actor;
            if (!CheckIsCanCollide(actor.Transform) || !IsIntersect(actor.SkillBounds)) continue;
            entity.TakeSkillEffect(id);
            allColliders.TryAdd(id, actor.SkillBounds);
        }
    }

    protected abstract void SetSize(ReadOnlySpan<float> numbers);

    protected abstract void UpdateTransform(Vector3 centre, Quaternion rotation);

    protected abstract bool IsIntersect(in BoxBounds box);

    bool IsCheckDue(float milliseconds)
    {
        if (delayTimer < delayTime)
        {
            delayTimer += milliseconds;
            return false;
        }
        intervalTimer += milliseconds;
        if (intervalTimer < intervalTime) return false;
        intervalTimer = 0;
        return true;
    }
}
