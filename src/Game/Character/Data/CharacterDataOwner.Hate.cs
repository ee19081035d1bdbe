/*
 * Remembers who hurt this player lately, which _CheckAssistant asks when he dies. RememberAttacker
 * queues a new attacker or renews the count of a known one. About once a second CountHateDown
 * moves the queue into the dictionary, takes one from each count and recycles the entries that
 * have run out.
 */
using Tavrin.Engine;

namespace Tavrin.Character;

// Who has hurt him within the last minute of this life.
public sealed partial class CharacterDataOwner
{
    const float HateTickSeconds = 1;

    readonly Dictionary<uint, HateCalculationClass> m_HateDic = [];
    readonly List<uint> m_HateAddList = [];
    readonly List<uint> m_HateRemoveList = [];
    readonly Queue<HateCalculationClass> m_HatePool = [];
    float m_HateTime = HateTickSeconds;

    /// <summary>
    /// Both are searched, since a new attacker waits in the list until the next tick and must
    /// already count for an assist.
    /// </summary>
    public bool CheckPlayerInHateDic(uint netId) => m_HateDic.ContainsKey(netId) || m_HateAddList.Contains(netId);

    void RememberAttacker(uint netId)
    {
        if (m_HateDic.TryGetValue(netId, out var known)) known.m_CountTime = HateCalculationClass.WindowSeconds;
        else if (!m_HateAddList.Contains(netId)) m_HateAddList.Add(netId);
    }

    void ForgetAttackers()
    {
        m_HateAddList.Clear();
        foreach (var entry in m_HateDic.Values) _RecycleHateCalculationToPool(entry);
        m_HateDic.Clear();
    }

    void CountHateDown()
    {
        m_HateTime -= Time.Delta;
        if (m_HateTime > 0) return;
        m_HateTime = HateTickSeconds;
        HateCalculationUpdate();
    }

    void HateCalculationUpdate()
    {
        foreach (var netId in m_HateAddList)
        {
            m_HateDic[netId] = _GetHateCalculationFromPool();
            m_HateDic[netId].m_NetId = netId;
        }
        m_HateAddList.Clear();

        foreach (var entry in m_HateDic.Values)
        {
            // Entries added just above lose their first point in this same pass.
            entry.m_CountTime--;
            if (entry.m_CountTime <= 0) m_HateRemoveList.Add(entry.m_NetId);
        }
        foreach (var netId in m_HateRemoveList)
        {
            if (m_HateDic.Remove(netId, out var entry)) _RecycleHateCalculationToPool(entry);
        }
        m_HateRemoveList.Clear();
    }

    HateCalculationClass _GetHateCalculationFromPool() => m_HatePool.TryDequeue(out var entry) ? entry : new();

    void _RecycleHateCalculationToPool(HateCalculationClass item)
    {
        item.m_NetId = 0;
        // Reset on the way in, so that an entry taken from the pool starts with a full window.
        item.m_CountTime = HateCalculationClass.WindowSeconds;
        m_HatePool.Enqueue(item);
    }
}
