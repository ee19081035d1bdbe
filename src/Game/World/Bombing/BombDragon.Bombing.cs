using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.World;

// The server's side of an area: where it lies, where the bombs fall and whom they hurt.
public sealed partial class BombDragon
{
    const float headOffst = 1.5f;
    const float bodyOffst = 0.7f;
    const int nearGroundDistance = 100;
    /// <summary>Bombs start this far below it, clear of its own hit boxes.</summary>
    const float DropMetres = 3;
    const int MostCentreDraws = 100;

    static readonly Vector2 mapSize = new(IslandSize.Side);

    BombingAreaConfig _bombingAreConfig;
    int _layer;

    /// <summary>On a host, the battles that its player has finished. No area is laid over a beginner.</summary>
    int runCount = -1;

    /// <summary>Announces a new area, and appears over it in full health.</summary>
    public void RecoverStartBomb()
    {
        // After a short pause, the leave-taking of its last death would end this area.
        StopAllRoutines();
        var centre = GetBombingCenterPoint();
        var hasGround = Physics.Raycast(centre.ToVector3(GroundSearchMetres), -Vector3.UnitY, out var ground, GroundSearchMetres, LayerHelper.GetLandLayerMask());
        isDead = false;
        CurrentHealth = MaxHealth;
        HitBoxes.Active = true;
        Transform.Position = centre.ToVector3((hasGround ? ground.Point.Y : 0) + nearGroundDistance);
        isReadyBomb = true;
        bombingPoint = Transform.Position;
    }

    /// <summary>A volley a second. A dead dragon drops nothing, but the area takes its time all the same.</summary>
    public IEnumerator Bombing()
    {
        StopAllRoutines();
        isBombing = true;
        if (!isDead) RpcStartBomb();
        for (var volley = 0; volley < _bombingAreConfig.BombedTime; volley++)
        {
            if (isBombing && !isDead)
            {
                LaunchBomb();
                RpcAttackEffect();
            }
            yield return Wait.Seconds(1);
        }
        StopBomb();
    }

    /// <summary>One explosion at a place.</summary>
    public void Bomb(Vector3 position)
    {
        RpcBombEffect(position);
        TakeDamage(position);
    }

    public void StopBomb()
    {
        isBombing = false;
        isReadyBomb = false;
        HitBoxes.Active = false;
    }

    Vector2 GetBombingCenterPoint()
    {
        var centre = RandomBombingCenterPoint();
        if (runCount is < 0 or >= CharacterDataManager.EasyBattles || CharacterManager.GetLocalCharacter() is not { } newcomer) return centre;
        var place = newcomer.Transform.Position.XZ();
        for (var draw = 1; draw < MostCentreDraws && Vector2.Distance(place, centre) < _bombingAreConfig.BombedRadius; draw++)
            centre = RandomBombingCenterPoint();
        return centre;
    }

    Vector2 RandomBombingCenterPoint()
    {
        float radius = _bombingAreConfig.BombedRadius;
        return new Vector2(Randoms.Range(radius, mapSize.X - radius), Randoms.Range(radius, mapSize.Y - radius));
    }

    void LaunchBomb()
    {
        var centre = bombingPoint.XZ();
        for (var bomb = 0; bomb < _bombingAreConfig.BombedDensity; bomb++)
        {
            var point = CircleUtils.PointOfRandomInCircle(centre, _bombingAreConfig.BombedRadius - _bombingAreConfig.BombedRange);
            if (Physics.Raycast(point.ToVector3(bombingPoint.Y - DropMetres), -Vector3.UnitY, out var hit, GroundSearchMetres, _layer)) Bomb(hit.Point);
        }
    }

    void TakeDamage(Vector3 hitPoint)
    {
        foreach (var character in CharacterManager.Players())
        {
            if (character.CharDataOwner.CheckIsDie()) continue;
            if (!CheckInjured(hitPoint, character, bodyOffst) && !CheckInjured(hitPoint, character, headOffst)) continue;
            character.CharDataOwner.TakeDamage(_bombingAreConfig.BombedDamage, BattleDamageType.BoomDamage, causerId: 0, DamagePart.Body);
        }
    }

    /// <summary>Whether he is the first thing that the blast meets at a height.</summary>
    bool CheckInjured(Vector3 hitPoint, CharacterNetCore character, float offset)
    {
        var direction = Maths.Normalize(character.Transform.Position - hitPoint);
        return Physics.Raycast(hitPoint + Vector3.UnitY * offset, direction, out var hit, _bombingAreConfig.BombedRange, _layer)
            && hit.Collider.Transform.IsBelow(character.Transform);
    }
}
