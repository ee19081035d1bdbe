using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Buffs;

/// <summary>One of the two things that a buff does, on the server.</summary>
public abstract class BufferEffectBase
{
    public BufferItemBase owner = null!;
    public BEffectType effectType;
    public string[] value1 = [];
    public string value2 = "";

    /// <summary>Begun and not yet stopped. A buff can end between the beginnings of its two effects.</summary>
    internal bool HasBegun { get; set; }

    protected BufferItemServer Buff => (BufferItemServer)owner;
    protected CharacterNetCore Core => owner.bufferMgr.core;
    protected CharacterDataOwner Data => Core.CharDataOwner;

    /// <summary><see cref="value2"/> as a list.</summary>
    protected string[] Values2 => field ??= value2 == "" ? [] : value2.Split('|');

    public void SetData(BufferItemBase owner) => this.owner = owner;

    public virtual bool CheckCanCover(BufferEffectBase newEffect) => true;

    public virtual void OnAdd() { }

    /// <summary>The arguments are what the trigger passes; null for most.</summary>
    public virtual void OnBeginExecute(List<object>? args) { }

    /// <summary>At every firing, also while the buff executes already.</summary>
    public virtual void OnAlwaysBeginExecute(List<object>? args) { }

    public virtual void OnIntervalExecute() { }

    public virtual void OnStopExecute(List<object>? args) { }

    /// <summary>Every frame while the buff executes.</summary>
    public virtual void OnUpdate() { }

    public virtual void OnRemove() { }

    /// <summary>The buff's holder, then his mates.</summary>
    protected List<CharacterNetCore> Team()
    {
        List<CharacterNetCore> team = [Core];
        if (Core.teamModel is { } model) team.AddRange(model.getTeamMembers().Values.Where(mate => mate != Core && mate.IsAlive()));
        return team;
    }
}
