using Tavrin.App;
using Tavrin.Character;

namespace Tavrin.Buffs;

/// <summary>Server: the buffs of one character, at most one of each id. Any of them may add and remove others at any time.</summary>
public sealed class BufferPartServer(BufferSyncComp comp, CharacterNetCore hub) : BufferPartBase(comp, hub)
{
    readonly List<BufferItemServer> bufferArr = [];
    readonly HashSet<int> immuteBufferList = [];

    /// <summary>The ids whose adding is under way. None may nest in itself, which limits the depth of buffs that give each other.</summary>
    readonly HashSet<int> beingAdded = [];

    public IReadOnlyList<BufferItemServer> TotalBuffer => bufferArr;

    /// <summary>One that he holds already only gets its time anew, and belongs to who gave it last.</summary>
    public void AddBuffer(int bid, uint giver = 0)
    {
        if (!beingAdded.Add(bid))
        {
            Log.logError("Buffs give each other in a circle, which ends at", bid);
            return;
        }
        try
        {
            EventCenter.fire(Events.BUFFER_TRIGGER_ON_BE_ADD_BUFFER, core.NetId, bid);
            if (checkBufferIsImmute(bid)) return;
            if (FindBufferItem(bid) is { } held)
            {
                held.GiverNetId = giver;
                held.OnCover();
            }
            else
            {
                Create(bid, giver);
            }
        }
        finally
        {
            beingAdded.Remove(bid);
        }
    }

    public BufferItemServer? FindBufferItem(int bufferId) => bufferArr.Find(buff => buff.bufferId == bufferId);

    public override void RemoveBuffer(int bufferId) => RemoveBuffer(FindBufferItem(bufferId));

    public override void RemoveBuffer(BufferItemBase? item)
    {
        if (item is not BufferItemServer buff) return;
        buff.OnRemove();
        bufferArr.Remove(buff);
    }

    public void RemoveAllBuffer()
    {
        foreach (var buff in bufferArr.ToArray()) RemoveBuffer(buff);
    }

    // By index, since the list may change. The buff after one that goes waits a frame.
    public override void OnUpdate()
    {
        for (var i = 0; i < bufferArr.Count; i++) bufferArr[i].OnUpdate();
    }

    public override void ResetAllBufferActive()
    {
        var all = bufferArr.ToArray();
        foreach (var buff in all) buff.ResetActive();
        foreach (var buff in all.Where(static buff => buff.CheckLiftTimeBuff())) buff.RemoveSelfByReset();
    }

    public override void OnDestory() => RemoveAllBuffer();

    public void AddBufferToImmute(int bufferId) => immuteBufferList.Add(bufferId);

    public void RemoveBufferFromImmute(int bufferId) => immuteBufferList.Remove(bufferId);

    public bool checkBufferIsImmute(int bufferId) => immuteBufferList.Contains(bufferId);

    void Create(int bid, uint giver)
    {
        var buff = new BufferItemServer { GiverNetId = giver };
        if (!buff.Init(bid, this)) return;
        buff.OnAdd();
        if (buff.finished) return;
        bufferArr.Add(buff);
        buff.CheckExecuteFirst();
    }
}
