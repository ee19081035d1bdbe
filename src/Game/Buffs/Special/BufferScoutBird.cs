using System.Numerics;
using Tavrin.Character;

namespace Tavrin.Buffs;

/// <summary>
/// A bird shows the team the enemies within the metres of value2, at the beginning and at each interval. Its value1 is
/// the milliseconds for which they show, and a buff for each of them.
/// </summary>
public sealed class BufferScoutBird : BufferEffectBase
{
    const string scoutBirdPath = "Assets/GameAssets/Effect/Prefabs/Skill/ScoutBird.prefab";
    const int HiddenFromBirdsBuff = 60801502;

    int radiusSqr, perTime;

    public override void OnBeginExecute(List<object>? args)
    {
        var radius = BuffValues.Whole(value2);
        radiusSqr = radius * radius;
        perTime = BuffValues.Whole(value1, 0);
        Core.EffectComp.CharacterPlayEffect(scoutBirdPath);
        OnIntervalExecute();
    }

    public override void OnIntervalExecute()
    {
        var allOwner = Team();
        foreach (var enemy in CharacterManager.Players())
        {
            if (enemy.CharDataOwner.CheckIsDie() || allOwner.Contains(enemy)) continue;
            if (Vector3.DistanceSquared(enemy.Transform.Position, Core.Transform.Position) <= radiusSqr) Spot(enemy, allOwner);
        }
    }

    public override void OnStopExecute(List<object>? args) => Core.EffectComp.CharacterRemoveEffect(scoutBirdPath);

    void Spot(CharacterNetCore enemy, List<CharacterNetCore> allOwner)
    {
        var isHidden = enemy.Actor.Server_PoseState == eActorState.Prone || enemy.Buffer.CheckHasBufferServer(HiddenFromBirdsBuff);
        if (!isHidden) allOwner.ForEach(member => member.CharDataOwner.ChangePlayerSeeDic(enemy.NetId, perTime));
        if (value1 is [_, var mark, ..]) enemy.Buffer.ServerDoAddBuffer(BuffValues.Whole(mark), Core.NetId);
    }
}
