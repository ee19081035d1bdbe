using Tavrin.Character;
using Tavrin.Items;
using Tavrin.Net;

namespace Tavrin.Buffs;

/// <summary>The buffs on a player.</summary>
public partial class BufferSyncComp : CharacterNetCompoentBase
{
    // Shell: keeps no buffs yet.
    public void Init(CreatePlayerMessage data) { }

    public void ServerDoAddBuffer(int bid) { }

    public void ServerDoRemoveBuffer(int bid) { }

    public void resetActiveSkillTimeRefresh() { }

    /// <summary>Server: he drops a whole stack.</summary>
    public void OnItemDrop(Item item) { }
}
