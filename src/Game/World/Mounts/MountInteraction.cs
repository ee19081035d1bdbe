using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Render;
using Tavrin.View;

namespace Tavrin.World;

/// <summary>Summons a player's flying mount, and puts him off it again.</summary>
public sealed partial class MountInteraction : CharacterNetCompoentBase
{
    public const int FlightSound = 131, TakeOffSound = 134, GetOffSound = 135;

    const string MountFolder = "Common/Prefabs/battle/mounts/";
    const int AlreadyMountedText = 1050, NoRoomText = 1052;
    const int KeysPerItemKind = 10000;

    int flySound;

    /// <summary>The row of <c>MountConfig</c>; 0 on foot.</summary>
    [Synced] public partial int mountId { get; set; }

    /// <summary>Where his mount is, for a client that has missed some of the flight. Zero on foot.</summary>
    [Synced] public partial Vector3 syncPos { get; set; }

    /// <summary>Server: the last mount that he has summoned.</summary>
    public BaseMount? curMount { get; private set; }

    public static int PraseId(int vehicleId)
    {
        var key = vehicleId > KeysPerItemKind ? vehicleId % KeysPerItemKind : vehicleId;
        Log.log("坐骑真实id:", key);
        return key;
    }

    /// <summary>The text that says why the player cannot take off; -1 if he can.</summary>
    public int CheckCanFly()
    {
        if (Physics.Raycast(Transform.Position, Vector3.UnitY, layers: LayerHelper.GetEnviromentLayerMask(), triggers: false)) return NoRoomText;
        return Core.Actor.IsOnMount ? AlreadyMountedText : -1;
    }

    /// <summary>Server: summons the mount of an item.</summary>
    public void Mount(int id)
    {
        if (ServerOff() || Core.CharDataOwner.isMounting) return;
        var key = PraseId(id);
        if (!Configs.MountConfig.TryGetValue(key, out var row))
        {
            Log.logError("找不到坐骑配置,id:", key);
            return;
        }
        var path = MountFolder + row.MountPrefab;
        if (BattleHelper.CreateResourcePrefab(path)?.Get<BaseMount>() is not { } mount)
        {
            Log.logError("找不到坐骑预制:", path);
            return;
        }

        Core.CharDataOwner.isMounting = true;
        mount.Player = Identity;
        mount.Id = mountId = key;
        curMount = mount;
        RpcPlayEffectMount();
        NetworkServer.Spawn(mount.SceneObject, Core.SimulatedBy);
    }

    /// <summary>Server: his mount is gone, for whatever reason.</summary>
    public void ServerGetOff()
    {
        Core.CharDataOwner.isMounting = false;
        RpcPlayEffectMount();
        TargetRpcLandClearPos(Core.SimulatedBy);
        RpcPlaySound(GetOffSound, NetId);
        mountId = 0;
        // He may have no client to ask for it.
        syncPos = Vector3.Zero;
    }

    /// <summary>Client: the wings beat, for one too who sees him only in mid-flight.</summary>
    public void HearFlight(bool flies)
    {
        AudioMgr.instance?.StopAudio(flySound);
        flySound = flies ? Core.Actor.PlaySound(FlightSound) : 0;
    }

    public void SyncPosition(Vector3 pos) => syncPos = pos;

    public void CheckSyncPos()
    {
        if (syncPos != Vector3.Zero && Vector3.DistanceSquared(Transform.Position, syncPos) >= 1) Transform.Position = syncPos;
        if (HasAuthority) CmdClearPos();
    }

    public override void onClientAddListenerLocal() => EventCenter.register(Events.CMD_GETOFF_MOUNT, Cmd_Land);

    public override void onClientRemoveListenerLocal() => EventCenter.unRegister(Events.CMD_GETOFF_MOUNT, Cmd_Land);

    public override void onClientStart()
    {
        if (!IsLocalPlayer) return;
        Log.log("====================>初始化组件=======================", Core.CharDataOwner.isMounting);
        Core.TellPlayer(Events.MOUNT_STATE_CHANGE, Core.CharDataOwner.isMounting);
    }

    public override void onClientCreateOver()
    {
        CheckSyncPos();
        if (mountId == 0 || !IsLocalPlayer) return;
        // He has come back in mid-flight. The flag arrived before he had a controller, and perhaps before the HUD.
        Core.Actor.Controller?.Enabled = false;
        Core.TellPlayer(Events.MOUNT_STATE_CHANGE, true);
    }

    protected override void OnApplicationFocus(bool hasFocus)
    {
        if (hasFocus && !IsServer) CheckSyncPos();
    }

    [Command] void OnCmd_Land() => EventCenter.fire(Events.SERVER_GETOFF_MOUNT, NetId);

    [Command] void OnCmdClearPos() => syncPos = Vector3.Zero;

    [TargetCall] void OnTargetRpcLandClearPos() => CmdClearPos();

    [ClientCall] void OnRpcPlayEffectMount() => BattleResManager.PlayEffectMount(Transform.Position);

    [ClientCall]
    void OnRpcPlaySound(int audioConst, uint playerId)
    {
        if (audioConst is TakeOffSound or GetOffSound) Core.Actor.PlaySound(audioConst);
    }
}
