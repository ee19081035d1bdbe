using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.World;

namespace Tavrin.Ai;

// What a bot sees, and what it remembers of an enemy who has hidden.
public partial class AIController
{
    /// <summary>From nearer than this, neither leaves nor smoke hide anybody.</summary>
    const float NearMetres = 2.5f;
    /// <summary>An enemy who is nearer than this comes before everything else.</summary>
    const float CloseMetres = 6;
    /// <summary>A shot gives away who fires from among leaves, or over a sill.</summary>
    const float FlashSeconds = 2;
    /// <summary>So long after it saw or heard him, a bot still guesses right where its enemy is.</summary>
    const float GuessSeconds = 2;

    const float HuntSeconds = 15;
    const float StepsHeardMetres = 40;
    /// <summary>At the place where the enemy was.</summary>
    const float ArrivedMetres = 2;
    /// <summary>A leaf may tremble.</summary>
    const float PlantSpeed = 0.1f;

    double lastSightTime;

    /// <summary>Where the bot believes the enemy that it fights.</summary>
    public Vector3 EnemyPlace
    {
        get
        {
            if (SecondsWithoutSign < GuessSeconds) field = AttackTarget!.Transform.Position;
            return field;
        }
    }

    /// <summary>It is where it believed its enemy, and does not find him, or has looked for him long enough.</summary>
    public bool HasLostEnemy =>
        SecondsWithoutSign > HuntSeconds || (SecondsWithoutSign > GuessSeconds && Maths.LevelDistance(Transform.Position, EnemyPlace) < ArrivedMetres);

    /// <summary>Since it last saw its enemy or heard him shoot or run.</summary>
    double SecondsWithoutSign => !AttackTarget.IsAlive() ? double.PositiveInfinity
        : AttackTarget.m_Animator?.GetBool(AnimHelper.runningHashId) == true && MetresTo(AttackTarget) < StepsHeardMetres ? 0
        : Time.Now - Math.Max(lastSightTime, AttackTarget.Core.SyncNetComp.LastShotTime);

    /// <summary>While the bot fights somebody farther away, another has come close, or fires at it.</summary>
    public bool HasUrgentEnemy => !(AttackTarget.IsAlive() && IsClose(AttackTarget)) && SearchNearest() is { } nearest && nearest != AttackTarget && IsUrgent(nearest);

    public bool IsUrgent(CharacterActor other) => IsClose(other) || IsFiredAtBy(other);

    public bool IsClose(CharacterActor other) => MetresTo(other) < CloseMetres;

    /// <summary>
    /// Nothing hides the other's chest from the bot's, or his head from its own: over a fence they look at each other. From afar
    /// it notices a head, as at an upper window, only when he fires, and then keeps an eye on it.
    /// </summary>
    public bool CanSee(CharacterActor? other)
    {
        var isSeen = CanSeeFrom(Transform.Position, other);
        if (isSeen && other == AttackTarget) lastSightTime = Time.Now;
        return isSeen;
    }

    /// <summary>The same, if the bot stood at another place.</summary>
    public bool CanSeeFrom(Vector3 place, CharacterActor? other) =>
        other.IsAlive()
        && (SeesFrom(place, other, CharacterBonePartType.Spine1)
            || (Vector3.Distance(place, other.Transform.Position) < FenceMetres(other) && SeesFrom(place, other, CharacterBonePartType.Head)));

    /// <summary>Of who stands close behind a fence, only the head can be hit.</summary>
    public bool HidesBehindFence(CharacterActor other, Vector3 muzzle, Vector3 part) => MetresTo(other) < FenceMetres(other) && !IsClear(muzzle, part);

    /// <summary>Up to here it sees him by his head alone.</summary>
    float FenceMetres(CharacterActor other) => other == AttackTarget || IsFlashing(other) ? float.PositiveInfinity : CloseMetres;

    static bool IsFlashing(CharacterActor other) => Time.Now - other.Core.SyncNetComp.LastShotTime < FlashSeconds;

    bool SeesFrom(Vector3 place, CharacterActor other, CharacterBonePartType part) =>
        actor.CharBone.GetBone(part) is { } own
        && other.CharBone.GetBone(part) is { } theirs
        && Sees(own.Position - Transform.Position + place, theirs.Position, other);

    /// <summary>Whether one who looks from a point sees a part of somebody's body.</summary>
    public static bool Sees(Vector3 eye, Vector3 part, CharacterActor other)
    {
        if (Vector3.Distance(eye, part) > NearMetres)
        {
            var isFlashing = IsFlashing(other);
            if (SightCover.Hides(eye, part, onlySmoke: isFlashing) || (!isFlashing && IsPlant(other))) return false;
        }
        return IsClear(eye, part);
    }

    /// <summary>Nothing of the map lies between two points.</summary>
    public static bool IsClear(Vector3 from, Vector3 to) =>
        !Physics.Raycast(from, Maths.Normalize(to - from), out _, Vector3.Distance(from, to), LayerHelper.GetEnviromentLayerMask(), triggers: false);

    /// <summary>He wears a bush, and stands still.</summary>
    static bool IsPlant(CharacterActor other) =>
        other.Core.CharData.GetEqpDataOrin(CharEqpItemType.Special) != null && other.m_Animator?.GetFloat(AnimHelper.speedAnimHashId) < PlantSpeed;
}
