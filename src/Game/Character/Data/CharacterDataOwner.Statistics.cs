using System.Numerics;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Character;

// What the server counts for the battle's report.
public sealed partial class CharacterDataOwner
{
    readonly HashSet<int> hasGetItemList = [];
    int headShotFrame;

    public int MaxConsecutiveKillNum { get; set; }

    /// <summary>Damage dealt to other teams.</summary>
    public float HurtVal { get; private set; }
    public int RescueVal { get; private set; }

    /// <summary>Damage taken.</summary>
    public int GetHurtVal { get; private set; }

    /// <summary>The scores of all the different items that he has picked up.</summary>
    public int DiscoveryVal { get; private set; }
    public int MoveDistance { get; private set; }
    public int HeadShotCount { get; private set; }
    public int BrokeCarCount { get; private set; }

    /// <summary>Metres of his farthest kill.</summary>
    public int EliminateDistance { get; private set; }
    public int BulletHitAllCount { get; private set; }
    public int BulletHitPlayerCount { get; private set; }
    public int BulletsTotal { get; private set; }

    /// <summary>The poison circle's level at his death.</summary>
    public int EscapePoisonNum { get; private set; }
    public int DiedCount { get; private set; }
    public int BeginTime { get; set; }

    /// <summary>His final death, in seconds since 1970.</summary>
    public int EndTimeStamp { get; set; }

    public void OnCostBullet(int count) => BulletsTotal += count;

    public void OnHitAll() => BulletHitAllCount++;

    public void OnHitAllPlayer() => BulletHitPlayerCount++;

    /// <summary>Where he stood when his walked distance was last measured; zero before that.</summary>
    public Vector3 LastPosition { get; set; }

    public void OnMove(float distance) => MoveDistance += (int)distance;

    public void OnBrokeCar() => BrokeCarCount++;

    /// <summary>The pellets of one shot strike together, and are one.</summary>
    public void MakeHeadShot()
    {
        if (headShotFrame == Time.Frame) return;
        headShotFrame = Time.Frame;
        HeadShotCount++;
    }

    /// <summary>After a bad moment of his line the next shot may come in the same frame.</summary>
    public void EndShot() => headShotFrame = 0;

    public void RecureOther() => RescueVal++;

    public void AddPlayerDiedCount() => DiedCount++;

    void UpdateEliminateDistance(int metres) => EliminateDistance = Math.Max(EliminateDistance, metres);

    /// <summary>Counts damage that he dealt, unless to himself or his team.</summary>
    void MakeDamage(float damage, uint victimNetId)
    {
        var isFriend = victimNetId == NetId || CharacterManager.GetPlayerDataServer(victimNetId)?.TeamID == Core.CharData.TeamId;
        if (!isFriend) HurtVal += damage;
    }

    /// <summary>Scores an item the first time that he gets one of its kind.</summary>
    public void OnGetItem(int itemId)
    {
        if (hasGetItemList.Add(itemId) && Configs.BattleItemRefresh.TryGetValue(itemId, out var row)) DiscoveryVal += row.Score;
    }
}
