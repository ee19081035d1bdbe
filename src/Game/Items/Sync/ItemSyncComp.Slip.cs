using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Settings;
using Tavrin.World;

namespace Tavrin.Items;

// A weapon flies out of the hands of a player who slips. Clients play the arc, and his own reports where it ended.
public sealed partial class ItemSyncComp
{
    /// <summary>The motion gives up after three seconds; a bot, or a client that is gone, never reports.</summary>
    const int LandingDeadlineMilliseconds = 4000;

    readonly List<WeaponFlight> flights = [];

    /// <summary>Server: like <see cref="UnEqpWeapon"/>, but the weapon flies away.</summary>
    public void UnEqpWeaponRandom(CharEqpItemType type)
    {
        if (ServerOff() || GiveUpWeapon(type) is not var (item, record)) return;
        // Its rounds lie on the ground, too. Who throws a gun away reads the same.
        if (MatchRules.IsSurvival && record.Bullet > 0) Core.SyncNetComp.Target_ShowWarnning(Core.PlayedBy);
        var origin = GetWeaponOriginPosition(type);
        var flight = new WeaponFlight(item, origin, GetWeaponDropPosition(type));
        flights.Add(flight);
        item.OnItemDropSpecial(record, origin);
        Rpc_DropWeaponMotion(NetId, new BoxData(item.NetId, flight.Destination, item.ItemId));
        TimerManager.instance.Once(LandingDeadlineMilliseconds, () => LandAsPlanned(flight));
    }

    Vector3 GetWeaponOriginPosition(CharEqpItemType type) =>
        Transform.Position + (type == CharEqpItemType.WeaponMain1 ? Const.LeftDummyOffset : Const.RightDummyOffset);

    public Vector3 GetWeaponDropPosition(CharEqpItemType type)
    {
        var ahead = Transform.Position + (Transform.Forward * GameSettings.Instance.BattleSetting.BananaPeelWeaponDis);
        return type == CharEqpItemType.WeaponMain1 ? ahead - Transform.Right : ahead + Transform.Right;
    }

    /// <summary>The player's own client: the weapon has landed.</summary>
    void OnMotionComplete(SceneObject weapon)
    {
        if (weapon.Get<Item>() is { } item) Cmd_DropWeaponComplete(item.NetId, weapon.Transform.Position, weapon.Transform.Rotation);
    }

    [ClientCall]
    void OnRpc_DropWeaponMotion(uint playerId, BoxData data)
    {
        if (CharacterManager.GetCharacterClient(playerId) is not { } player) return;
        CommonTool.AddMotionParabola(data, player.IsLocalPlayer ? OnMotionComplete : null, flag: false);
    }

    [Command]
    void OnCmd_DropWeaponComplete(uint itemNetId, Vector3 finalPos, Quaternion rot)
    {
        if (flights.Find(flight => flight.Item.NetId == itemNetId) is not { } flight) return;
        var isRotation = MathF.Abs(rot.Length() - 1) < 0.01f;
        if (flight.CouldEndAt(finalPos) && isRotation) Land(flight, finalPos, rot);
        else LandAsPlanned(flight);
    }

    void LandAsPlanned(WeaponFlight flight) => Land(flight, flight.Destination, Maths.Euler(flight.Item.offsetRot));

    void Land(WeaponFlight flight, Vector3 place, Quaternion rotation)
    {
        if (flights.Remove(flight) && flight.Item.IsAlive() && flight.Item.IsServer) flight.Item.OnItemDropSpecialComplete(place, rotation);
    }
}
