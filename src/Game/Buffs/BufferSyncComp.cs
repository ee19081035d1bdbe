using Tavrin.Character;
using Tavrin.Network;

namespace Tavrin.Buffs;

/// <summary>The buffs on a player. They live on the server; his own client, and whoever watches him, know their ids.</summary>
public partial class BufferSyncComp : CharacterNetCompoentBase
{
    /// <summary>All that he holds, oldest first.</summary>
    public readonly SyncedList<int> bufferList = new();

    /// <summary>Those of them that are lit.</summary>
    public readonly SyncedList<int> activeBufferList = new();

    /// <summary>The buff whose cooldowns the active buff skill has. A use executes every buff that waits for one.</summary>
    [Synced] public partial int activeSkillBufferId { get; set; }

    /// <summary>Milliseconds after the first use in a battle.</summary>
    [Synced] public partial int activeSkillFirstCoolTime { get; set; }

    /// <summary>Milliseconds after any other use.</summary>
    [Synced] public partial int activeSkillCoolTime { get; set; }
}
