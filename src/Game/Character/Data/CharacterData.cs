using Tavrin.App;
using Tavrin.Config;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>What everybody who sees a player knows of him: who he is, what he wears and carries, his health. The server writes it.</summary>
public sealed partial class CharacterData : CharacterNetCompoentBase
{
    public readonly SyncDictionaryAvatartLock avatartProjectLockDic = new();
    public readonly SyncDictionaryAvatartProject avatartProjectDic = new();
    public readonly SyncDictionaryAvatartItem avatartProjectItemDic = new();
    public readonly SyncDictEqpItem eqpItemData = new();

    /// <summary>The souls that watch this player.</summary>
    public readonly SyncedList<uint> watchedPlayerList = new();

    [Synced] public partial string playerUID { get; set; } = "";
    [Synced] public partial int curSex { get; set; } = 1;
    [Synced] public partial string curName { get; set; } = "";
    [Synced] public partial string headImg { get; set; } = "";
    [Synced] public partial int lvRankId { get; set; }
    [Synced] public partial int level { get; set; }
    [Synced] public partial int completeRoundNum { get; set; }
    /// <summary>This battle's, for whoever reads his profile.</summary>
    [Synced] public partial int totalKillNum { get; set; }

    // Copies: CharacterDataOwner keeps the originals.
    [Synced] public partial float maxHealth { get; set; } = 100;
    [Synced] public partial float currentHealth { get; set; }
    [Synced] public partial float extraHealth { get; set; }
    [Synced] public partial float curEnergy { get; set; }

    /// <summary>The appearance plan in use.</summary>
    [Synced(nameof(_UpdateUseIndex))] public partial int curUseIndex { get; set; }
    [Synced] public partial bool IsInConcealState { get; set; }
    [Synced] public partial bool isReconnect { get; set; }
    [Synced] public partial bool isOffline { get; set; } = true;
    [Synced] public partial bool isSoulState { get; set; }
    [Synced] public partial bool canBeWatchBattle { get; set; }
    [Synced] public partial bool showRankOnWatchBattle { get; set; } = true;
    [Synced] public partial bool showAvatarWatchBattle { get; set; } = true;

    /// <summary>How often he was downed in this battle.</summary>
    [Synced] public partial int WeakCount { get; set; }
    [Synced] public partial bool IsRealPlayer { get; set; }
    [Synced] public partial string TeamId { get; set; } = "";
    [Synced] public partial string LobbyTeamID { get; set; } = "";
    [Synced(nameof(_InRoomChange))] public partial bool IsInRoomBoo { get; set; } = true;
    [Synced(nameof(_InPoisonAreaChange))] public partial bool inPoisonArea { get; set; }

    /// <summary>Server: his client has connected at least once.</summary>
    public bool hasConnectClient { get; private set; }

    /// <summary>Server. The clients know only whether he is offline.</summary>
    public EPresence Presence
    {
        get;
        set
        {
            field = value;
            isOffline = value != EPresence.Plays;
        }
    }

    public bool InPoisonArea => inPoisonArea;

    /// <summary>Server, before the spawn.</summary>
    public void Init(CreatePlayerMessage data)
    {
        IsRealPlayer = data.IsRealPlayer;
        SyncMode = ESyncMode.Observers;
        curUseIndex = data.curUseIndex;
        playerUID = data.PlayerID ?? "";
        curSex = data.Sex;
        curName = data.RoleName ?? "";
        headImg = data.HeadImg ?? "";
        lvRankId = data.LvRankId;
        level = data.Level;
        completeRoundNum = data.CompleteRoundNum;
        totalKillNum = 0;
        TeamId = data.TeamId ?? "";
        LobbyTeamID = data.CustomTeamId ?? "";
        canBeWatchBattle = data.canBeWatchBattle;
        showRankOnWatchBattle = data.showRankOnWatchBattle;
        showAvatarWatchBattle = data.showAvatarWatchBattle;
        Presence = data.IsRealPlayer ? EPresence.Loading : EPresence.Bot;
        foreach (var plan in data.avatartProjectData ?? [])
        {
            // The backend leaves the places of unused plans empty.
            if (plan == null || avatartProjectLockDic.ContainsKey(plan.index)) continue;
            avatartProjectLockDic.Add(plan.index, plan.status);
            avatartProjectDic.Add(plan.index, plan.avatarIDArr ?? []);
        }
    }

    public void SetReconnectState(bool reconnected) => isReconnect = reconnected;

    public void SetConcealState(bool concealed) => IsInConcealState = concealed;

    public void ConnectClient() => hasConnectClient = true;

    public void ChangeIsInRoomState(bool flag)
    {
        if (flag == IsInRoomBoo) return;
        IsInRoomBoo = flag;
        ForeachAllWatchSelfPlayer(flag, static (soul, indoors) => soul.SetIsInRoomBoo(indoors));
    }

    public void SetPoisonState(bool inPoison)
    {
        if (ServerOff() || inPoison == inPoisonArea) return;
        inPoisonArea = inPoison;
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_POISON_AREA, NetId, inPoison);
    }

    /// <summary>The rules of his present downing; the last row holds for all further ones. Null before the first.</summary>
    public Configs.Fall_RescueItem? GetCurRescueCfg() => HealthRules.RescueRow(Configs.Fall_Rescue, WeakCount);

    /// <summary>False for medicine and food that cannot raise his health any further. Their limits are percentages, as are those of their buffs.</summary>
    public bool CanUseHpItem(int itemId) =>
        Configs.Battle_Bag.GetValueOrDefault(itemId) is not { } row
        || (BattleItemType)row.Type is not (BattleItemType.Drug or BattleItemType.Food)
        || currentHealth < row.UseLifeLimit * (maxHealth + extraHealth) / 100;

    /// <summary>His health after a healing buff.</summary>
    public int GetCurHealValue(int canItemID, int canBuffId) =>
        (int)currentHealth + HealthRules.ChangeByBuff(currentHealth, maxHealth + extraHealth, Configs.Buff_Data.GetValueOrDefault(canBuffId)?.Value1_1);
}
