using Tavrin.Character;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.View;

/// <summary>What a dead player watches the battle through. It carries copies of what only the watched player's own client is sent.</summary>
public sealed partial class CharacterSoul : NetWorkBehaviourBase
{
    /// <summary>The buffs that the watched player has, and those of them that are running.</summary>
    public readonly SyncedList<int> bufferList = new();
    public readonly SyncedList<int> activeBufferList = new();
    /// <summary>His guns, ammunition and gear.</summary>
    public readonly SyncListBagItem bagItemData = new();
    /// <summary>His rows of <c>RoleSkills</c>.</summary>
    public readonly SyncedList<int> cardPropertyList = new();

    [Synced] public partial string? playerUID { get; set; }

    /// <summary>The dead player's character.</summary>
    [Synced] public partial uint ownerPlayerNetId { get; set; }
    [Synced] public partial string ownerTeamId { get; set; } = "";
    [Synced] public partial string curName { get; set; } = "";
    [Synced] public partial int curSex { get; set; } = 1;

    /// <summary>The watched character; 0 for nobody.</summary>
    [Synced(nameof(onCurWatchNetIdChange))] public partial uint curWatchNetId { get; set; }
    [Synced(nameof(onAimStateChange))] public partial bool isAimState { get; set; }
    [Synced] public partial bool IsInRoomBoo { get; set; }
    [Synced(nameof(onBarrierChange))] public partial bool OnBarrier { get; set; }
    [Synced(nameof(onKillNumChange))] public partial int killNum { get; set; }
    [Synced] public partial int normalKillNum { get; set; }
    [Synced] public partial int headKillNum { get; set; }
    [Synced] public partial int AssistNum { get; set; }
    [Synced] public partial int DownNum { get; set; }

    /// <summary>The watched player's state has not been copied in yet.</summary>
    [Synced] public partial bool isFirstDataSetBoo { get; set; } = true;

    void TakeName() => name = $"player_soul_{NetId}";
}
