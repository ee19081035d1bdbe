using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.View;

/// <summary>What a dead player watches the battle through. It carries copies of what only the watched player's own client is sent.</summary>
public sealed partial class CharacterSoul : NetWorkBehaviourBase
{
    public readonly SyncListBagItem bagItemData = new();
    public readonly SyncedList<int> bufferList = new();
    public readonly SyncedList<int> activeBufferList = new();

    [Synced] public partial string? playerUID { get; set; }

    /// <summary>The dead player's character.</summary>
    [Synced] public partial uint ownerPlayerNetId { get; set; }
    [Synced] public partial string ownerTeamId { get; set; } = "";

    /// <summary>The watched character; 0 for nobody.</summary>
    [Synced] public partial uint curWatchNetId { get; set; }
    [Synced] public partial bool isAimState { get; set; }
    [Synced] public partial bool IsInRoomBoo { get; set; }
    [Synced] public partial bool OnBarrier { get; set; }
    [Synced] public partial int killNum { get; set; }
    [Synced] public partial int normalKillNum { get; set; }
    [Synced] public partial int headKillNum { get; set; }
    [Synced] public partial int AssistNum { get; set; }
    [Synced] public partial int DownNum { get; set; }
    [Synced] public partial bool isFirstDataSetBoo { get; set; } = true;

    public void SetAimStateData(bool flag) => isAimState = flag;

    public void SetIsInRoomBoo(bool flag) => IsInRoomBoo = flag;

    public void SetBarrierData(bool flag) => OnBarrier = flag;

    // Shell: nobody spectates yet, so these tell the client nothing.
    public void SetBagDataFirst(SyncListBagItem otherItemData) { }

    public void SyncBufferDataFirst(SyncedList<int> held, SyncedList<int> active) { }

    public void SyncCardSkillDataFirst(List<int> skills) { }

    public void OnPlayerReconnectServer() { }

    public void OnPlayerDisconnectServer() { }

    public void SyncBagItemData(CharItemBase data) { }

    public void KillNumChange(BattleInfoEffectType type, int num) { }

    public void SyncBeHitInfoMsg(uint causerId) { }

    public void SyncTakeDamageMsg(float damage, bool crit, DamagePart part, bool isDie) { }
}
