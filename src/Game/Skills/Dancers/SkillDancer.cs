using System.Numerics;

namespace Tavrin.Skills;

/// <summary>Gives a skill entity its course in time, from a row of its own table. The frame times are milliseconds.</summary>
public abstract class SkillDancer : SkillPool
{
    /// <summary>Only on the server.</summary>
    public SkillEntityComp? entityComp { get; private set; }

    /// <summary>Only on a client.</summary>
    public SkillEntitySyncComp? syncComp { get; private set; }

    public abstract SkillPoolType PoolType { get; }

    public virtual void Reset()
    {
        entityComp = null;
        syncComp = null;
    }

    public virtual void S_Init(int rowId, SkillEntityComp entity) => entityComp = entity;

    public virtual void S_Update(float milliseconds) { }

    /// <summary>The entity ends, whichever way.</summary>
    public virtual void S_Destroy() { }

    public virtual void C_Init(int rowId, SkillEntitySyncComp entity) => syncComp = entity;

    public virtual void C_Update(float milliseconds) { }

    /// <summary>Moves this side's object.</summary>
    public void MoveSkillEntity(Vector3 position) => (entityComp?.SyncComp ?? syncComp)?.Transform.Position = position;

    /// <summary>Client: plays a row's effects for some time, and its sounds.</summary>
    protected void Show(string[] effects, int milliseconds, string[] sounds, int[] soundIds, List<int>? playIds = null)
    {
        if (syncComp == null) return;
        foreach (var path in effects) syncComp.ClientPlayEffect(path, milliseconds);
        foreach (var (path, settingId) in sounds.Zip(soundIds))
        {
            var playId = syncComp.playAudio(path, settingId);
            playIds?.Add(playId);
        }
    }
}
