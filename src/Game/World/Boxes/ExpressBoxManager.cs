using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;
using static Tavrin.World.SceneRaycastHelper;

namespace Tavrin.World;

/// <summary>Leaves a box with the belongings of each player who dies after he has landed.</summary>
public sealed partial class ExpressBoxManager : NetBehaviourSingleBase
{
    const float SearchMetres = 500;
    const float BelowWaterMetres = 0.1f;
    /// <summary>From the middle of the body to that of its box.</summary>
    const float BesideMetres = 0.9f;
    /// <summary>A step up or down beside him is still his place. The edge of a roof is not.</summary>
    const float StepMetres = 0.5f;

    public override void onServerAddListener() => EventCenter.register(Events.ON_PLAYER_DIE, OnPlayerDie);

    public override void onServerRemoveListener() => EventCenter.unRegister(Events.ON_PLAYER_DIE, OnPlayerDie);

    /// <summary>Where the box of a body lies: afloat above it, else on the ground below it, else where it is.</summary>
    static Vector3 GetOnGroundPoison(Vector3 body)
    {
        if (Physics.Raycast(body, Vector3.UnitY, out var water, SearchMetres, LayerHelper.GetLayerMask(ELayer.Water)))
            return water.Point - Vector3.UnitY * BelowWaterMetres;
        var knees = body + Vector3.UnitY * KneeMetres;
        return Physics.Raycast(knees, -Vector3.UnitY, out var ground, SearchDownMetres, LayerHelper.GetLandLayerMask()) ? ground.Point : body;
    }

    /// <summary>At his side, where there is room; else where he lies.</summary>
    static Vector3 PlaceBeside(Transform body)
    {
        var (middle, place) = (body.Position, GetOnGroundPoison(body.Position));
        foreach (var side in (Vector3[])[body.Right, -body.Right, -body.Forward, body.Forward])
        {
            if (Physics.LineTest(middle + Vector3.UnitY * KneeMetres, middle + Vector3.UnitY * KneeMetres + side * BesideMetres, LayerHelper.GetLandLayerMask())) continue;
            var beside = GetOnGroundPoison(middle + side * BesideMetres);
            if (MathF.Abs(beside.Y - place.Y) < StepMetres) return beside;
        }
        return place;
    }

    static void OnPlayerDie(uint victim)
    {
        if (CharacterManager.GetCharacterServer(victim) is not { } character)
        {
            EngineLog.Error($"OnPlayerDie is null:{victim}");
            return;
        }
        // Bots die off the map too, only for the kill feed.
        var isAway = character.CheckerComp is { forceHidden: true } || character.Get<AirshipInteraction>() is { IsInAir: true };
        if (isAway) return;
        if (BattleHelper.LoadResourcesPrefab(RESOURCES_RES_NAME.COMMON_EXPRESSBOX) is not { } template) return;
        var box = template.Instantiate(PlaceBeside(character.Transform), character.Transform.Rotation);
        NetworkServer.Spawn(box);
        box.Get<ExpressBox>()!.Create(character.NetId, character.CharData.curName, [.. TakeEquipment(character), .. TakeBag(character)]);
        character.CharData.RemoveAllEqpData();
    }

    /// <summary>A grenade in his hand is in his bag too. Skins stay with their owner. The rounds of his guns go into the bag first.</summary>
    static IEnumerable<(Item, CharItemBase)> TakeEquipment(CharacterNetCore character)
    {
        foreach (var record in character.CharData.eqpItemData.Values)
        {
            if (Item.Find<Item>(record.NetID) is not { mType: not ItemType.Grenade } item) continue;
            var plainId = BattleHelper.GetOriginWeapon(item.ItemId);
            if (plainId != item.ItemId) item.Switch(plainId);
            if (record is CharEqpItemGun gun) character.ItemNetComp.AddRemainAmmoToBag(item, gun);
            yield return (item, record);
        }
    }

    /// <summary>He keeps what counts outside the battle.</summary>
    static IEnumerable<(Item, CharItemBase)> TakeBag(CharacterNetCore character)
    {
        foreach (var record in character.CharDataOwner.bagItemData)
        {
            if (Item.Find<Item>(record.NetID) is not { mType: not ItemType.UnCombat } item) continue;
            character.Buffer.OnItemDrop(item);
            yield return (item, record);
        }
    }
}
