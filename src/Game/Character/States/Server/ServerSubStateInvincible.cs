using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Items;
using Tavrin.World;

namespace Tavrin.Character;

/// <summary>Just reborn: healed, armed and safe, until he shoots or throws, walks off or has waited long enough. Who is away stays safe.</summary>
public sealed class ServerSubStateInvincible : ServerSubStateBase
{
    ServerInvincibleChecker? checker;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        charCore.CharDataOwner.SetCurrentHealth((int)charCore.CharData.maxHealth);
        if (!charCore.CharData.HasGun) BattleHelper.GetNetManager<AgainstGoodsManager>()?.IssueGun(charCore);
        DrawGun();
        charCore.ItemNetComp.OnReloaded();
        if (charCore.CharData.IsRealPlayer)
        {
            foreach (var configId in AgainstGoodsConfigCache.Instance.RespawnArmor) Reissue(configId);
        }
        charCore.OnServerPlayerReborn();
        if (BattleHelper.GetNetManager<AgainstMapBornPointManager>() is { } points)
        {
            var (position, euler) = points.GetBornPoint(charCore.CharData.TeamId, isRandom: true);
            charCore.Actor.ServerSetPoint(position, euler);
            charCore.Actor.RpcSetPoint(position, euler);
        }
        StartCheck();
    }

    /// <summary>He has his safe moments when he can see them.</summary>
    public override void onCharacterReconnect() => StartCheck();

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        checker?.Abort();
        checker = null;
    }

    void StartCheck()
    {
        checker?.Abort();
        checker = null;
        if (charCore.CharData.Presence is EPresence.Loading or EPresence.LineLost) return;
        checker = charCore.Add<ServerInvincibleChecker>();
        checker.StartCheck(AgainstGoodsConfigCache.Instance.InvulnerableDuration, AgainstGoodsConfigCache.Instance.MoveInterupt, Cancel);
    }

    /// <summary>
    /// He has no weapon in hand if he died with a high-end one, which stays behind. With the grenade that he held then, his
    /// first shot would pull its pin.
    /// </summary>
    void DrawGun()
    {
        var inventory = charCore.ItemNetComp;
        if (inventory.GetActiveWeapon() != null) return;
        var guns = Enumerable.Range(0, Const.Weapon_Count).Select(inventory.GetWeaponByIndex).Where(static weapon => weapon is { IsGun: true });
        if (guns.MinBy(static gun => gun!.weaponPos) is { } gun) charCore.SyncNetComp.SwitchWeapon(gun.WeaponIndex);
    }

    /// <summary>Gives him a piece of armour. If he still wears one of its kind, that is as good as new.</summary>
    void Reissue(int configId)
    {
        if (configId == 0) Log.logError("下发防具配置错误");
        if (!Configs.Battle_Bag.TryGetValue(configId, out var row)) return;
        var slot = (BattleItemType)row.Type switch
        {
            BattleItemType.Armor => CharEqpItemType.Armor,
            BattleItemType.Bag => CharEqpItemType.Bag,
            BattleItemType.Helmet => CharEqpItemType.Helmet,
            _ => CharEqpItemType.None,
        };
        if (slot == CharEqpItemType.None)
        {
            Log.logError("穿戴类型配置获取错误");
        }
        else if (charCore.CharData.GetEqpData<CharEqpItemArmor>(slot) is { } worn)
        {
            worn.Durability = Configs.Battle_Bag.GetValueOrDefault(worn.ItemID)?.Durability ?? worn.Durability;
            charCore.CharData.SyncEqpData(slot);
        }
        else if (GoodsCreator.SpawnGoods<Item>(configId, 1) is { } piece)
        {
            charCore.ItemNetComp.PickUpEquipment(piece);
        }
    }
}
