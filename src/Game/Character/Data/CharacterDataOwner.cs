/*
 * Holds the synced state of one player and ties it to the events of his life on the server. Init
 * takes over what the creation message brings, then onServerInit fills health, energy and speeds
 * from the battle settings, and onServerStart begins the energy refresh. Changes go through the
 * Synced properties, many of which name a hook that takes the old and the new value. OnFrame runs
 * the countdowns, while death and disconnection undo what must not go on. When a spectator joins,
 * the current state is copied to his soul.
 */
using System.Numerics;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Settings;

namespace Tavrin.Character;

/// <summary>
/// A player's health, energy, speeds, counters, bag and modifiers. The server writes them, and only his own client is
/// sent them: others see copies in <see cref="CharacterData"/>, spectators on their souls.
/// </summary>
public sealed partial class CharacterDataOwner : CharacterNetCompoentBase
{
    /// <summary>
    /// The collections are readonly, so they are filled and cleared in place. Replacing one would
    /// cut it off from whoever holds the instance.
    /// </summary>
    public readonly SyncedList<int> WeaponSkinList = new();
    public readonly SyncedList<int> motionShowLst = new();
    public readonly SyncListBagItem bagItemData = new();
    public readonly SyncDictionaryWeaponPrecision weaponPrecisionDict = new();
    public readonly SyncDictionaryWeaponRecoil weaponRecoilDict = new();
    public readonly SyncDictionaryWeaponReloadTime weaponReloadTimeDict = new();
    public readonly SyncDictionaryWeaponExtraClip weaponExtraClipDict = new();
    public readonly SyncDictionaryItemUseTime itemUseTimeDic = new();
    public readonly SyncListItemUseBoo itemUseBoolList = new();
    public readonly SyncDictionaryPlayerSee playerSeeDic = new();
    public readonly SyncListWeaponTypeUnuseBoo weaponUnuseList = new();

    /// <summary>For an item that a buff gave in place of another, that other's id.</summary>
    public readonly SyncDictionaryBufferPick BufferPickupDic = new();
    public readonly SyncListPerspectiveTypeBoo perspectiveTypeDic = new();

    [Synced] public partial string RoundId { get; set; } = "";
    [Synced(nameof(_KillNumChangeEvent))] public partial int KillNum { get; set; }
    [Synced] public partial int normalKillNum { get; set; }
    [Synced] public partial int headKillNum { get; set; }
    [Synced] public partial int AssistNum { get; set; }
    [Synced] public partial int DownNum { get; set; }
    [Synced(nameof(_CureHpChange))] public partial int CureVal { get; set; }
    [Synced] public partial int maxHealth { get; set; } = 100;
    /// <summary>
    /// The 20 here and the 100 of maxHealth last only until initAttribute puts the configured
    /// values in their place.
    /// </summary>
    [Synced(nameof(_HealthChangeEvent))] public partial int currentHealth { get; set; } = 20;

    /// <summary>How far health may rise above <see cref="maxHealth"/>.</summary>
    [Synced] public partial int extraHealth { get; set; }
    [Synced] public partial float maxEnery { get; set; } = 100;
    [Synced] public partial float curEnergy { get; set; }

    /// <summary>The part of his speed that charging or using an item takes.</summary>
    [Synced] public partial float SpeedReduceFactor { get; set; }

    // The speeds of walking are forward, sideways and backward.
    [Synced(nameof(_StandMoveSpeedChange))] public partial Vector3 StandMoveSpeed { get; set; }
    /// <summary>
    /// Running has a single speed, whereas walking has three, hence a float beside each Vector3.
    /// </summary>
    [Synced(nameof(_StandRunSpeedChange))] public partial float StandRunSpeed { get; set; }
    [Synced(nameof(_SquatMoveSpeedChange))] public partial Vector3 SquatMoveSpeed { get; set; }
    [Synced(nameof(_SquatRunSpeedChange))] public partial float SquatRunSpeed { get; set; }
    [Synced(nameof(_ProneMoveSpeedChange))] public partial Vector3 ProneMoveSpeed { get; set; }
    [Synced(nameof(_ProneRunSpeedChange))] public partial float ProneRunSpeed { get; set; }
    [Synced(nameof(_WaterMoveChange))] public partial float WaterMoveSpeed { get; set; }
    [Synced(nameof(_WaterRunChange))] public partial float WaterRunSpeed { get; set; }
    /// <summary>
    /// Shares its hook with WaterMoveSpeed, as SwimmingRunSpeed does with WaterRunSpeed, so a
    /// change to either hook affects both.
    /// </summary>
    [Synced(nameof(_WaterMoveChange))] public partial float SwimmingMoveSpeed { get; set; }
    [Synced(nameof(_WaterRunChange))] public partial float SwimmingRunSpeed { get; set; }
    [Synced(nameof(_WeakMoveSpeedChange))] public partial float WeakMoveSpeed { get; set; }
    [Synced(nameof(TellBag))] public partial int ExtraBagCapacity { get; set; }
    [Synced] public partial bool IsAim { get; set; }
    [Synced(nameof(OnMountStateChanged))] public partial bool isMounting { get; set; }
    [Synced] public partial bool disableMove { get; set; }
    [Synced] public partial float skillCDRate { get; set; } = 1;

    /// <summary>A buff confuses his controls.</summary>
    [Synced(nameof(_ChangeBaffleState))] public partial bool isBaffleControl { get; set; }

    public string PlayerId { get; private set; } = "";
    public int Level { get; private set; }
    public int JoinTime { get; private set; }

    /// <summary>Server, before the spawn.</summary>
    public void Init(CreatePlayerMessage data)
    {
        // Set first, so that the values below are written when the mode already limits them to the
        // owner.
        SyncMode = ESyncMode.Owner;
        RoundId = data.RoundId ?? "";
        Level = data.Level;
        PlayerId = data.PlayerID ?? "";
        JoinTime = data.joinTime;
        // A missing array counts as empty. Entries are appended without clearing, so a second Init
        // would list them twice.
        foreach (var action in data.MotionShowArr ?? []) motionShowLst.Add(action);
        foreach (var skin in data.WeaponSkinArray ?? []) WeaponSkinList.Add(skin);
    }

    public override void onServerInit() => initAttribute();

    public override void onServerStart() => beginRefreshEpWithTimer();

    /// <summary>
    /// Ends what would otherwise outlast his life: the mounting state, the item replacements given
    /// by buffs, and the record of those who hurt him.
    /// </summary>
    public override void onServerPlayerDied()
    {
        LetGo();
        isMounting = false;
        BufferPickupDic.Clear();
        ForgetAttackers();
    }

    /// <summary>
    /// Only LetGo runs here. The item replacements and attackers stay, as a lost line is not a
    /// death.
    /// </summary>
    public override void onServerPlayerDisconnect() => LetGo();

    public override void onServerWatchSelfPlayerAdd(uint soulNetId)
    {
        // The soul may not be found under this id, and then nothing is copied.
        if (CharacterManager.GetCharacterSoulServer(soulNetId) is not { } soul) return;
        CopyCountersTo(soul);
        soul.SetAimStateData(IsAim);
        soul.SetBarrierData(OnBarrier);
        soul.SetBagDataFirst(bagItemData);
        // Cleared last, once the counters, aim, barrier and whole bag have been handed over.
        soul.isFirstDataSetBoo = false;
    }

    protected override void OnFrame()
    {
        // The two checks are independent, so a process that is server and local player at once
        // does both kinds of work every frame.
        if (IsServer)
        {
            CountHateDown();
            Core.ItemNetComp.GiveBackWhenFree();
        }
        if (IsLocalPlayer) CountExposuresDown();
    }

    void initAttribute()
    {
        // The settings are applied on the server alone. Elsewhere the method leaves the values as
        // they are.
        if (ServerOff()) return;
        var settings = GameSettings.Instance.BattleSetting;
        currentHealth = settings.Health;
        maxHealth = settings.MaxHealth;
        curEnergy = settings.Enery;
        maxEnery = settings.MaxEnery;

        StandMoveSpeed = settings.GetMoveSpeed(eActorState.Stand);
        StandRunSpeed = settings.GetRunSpeed(eActorState.Stand);
        SquatMoveSpeed = settings.GetMoveSpeed(eActorState.Squat);
        SquatRunSpeed = settings.GetRunSpeed(eActorState.Squat);
        ProneMoveSpeed = settings.GetMoveSpeed(eActorState.Prone);
        ProneRunSpeed = settings.GetRunSpeed(eActorState.Prone);
        // In water, walking and running start equally fast, and only wading and swimming differ.
        // They remain separate properties, so each can be changed alone later.
        WaterMoveSpeed = WaterRunSpeed = settings.GetWaterSpeed(swim: false);
        SwimmingMoveSpeed = SwimmingRunSpeed = settings.GetWaterSpeed(swim: true);

        // Others read health and energy from CharData, so the copies must follow the assignments
        // above. Copied earlier, they would carry the initial values, such as health 20. A new
        // starting value that others should see needs its copy here too.
        Core.CharData.maxHealth = maxHealth;
        Core.CharData.currentHealth = currentHealth;
        Core.CharData.extraHealth = extraHealth;
        Core.CharData.curEnergy = curEnergy;
    }
}
