using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Items;
using Tavrin.Skills;
using Tavrin.Social;
using Tavrin.World;
using static Tavrin.Battle.Tests.Characters.Arena;
using AgentState = Tavrin.Character.AgentActionFactory.AgentState;

namespace Tavrin.Battle.Tests.Characters;

// What is sent, and how he gets into each state.
public sealed partial class HonestCommandTests
{
    /// <summary>What each command is sent with, and what he does first. Behind a colon stands what hinders him.</summary>
    Dictionary<string, (Func<object?[]> Arguments, Action? First)> Commands => field ??= new()
    {
        ["CmdFire"] = (() => [Chest, Vector3.UnitZ, 250f, Rifle], null),
        ["CmdFireWithAutoAim"] = (() => [Chest, Vector3.UnitZ, 250f, Rifle, enemy.NetId, enemy.Transform.Position, Vector3.UnitY], null),
        ["Cmd_FireEffect"] = (() => [1], null),
        ["Cmd_UseAmmo"] = (() => [rifle.NetId], null),
        ["Cmd_Reload"] = (() => [2.4f, false, ReloadAnimType.Normal], null),
        ["Cmd_ManualReload"] = (() => [], null),
        ["Cmd_FinishAction"] = (() => [ESubStateType.ManualReload], () => Do("Cmd_ManualReload")),
        ["Cmd_MagazineOff"] = (() => [rifle.NetId], () => hero.CharData.GetEqpData<CharEqpItemGun>(rifle.NetId)?.Bullet = 40),
        ["CmdAttack"] = (() => [Chest, Vector3.UnitZ, Bat], () => Draw(bat)),
        ["Cmd_BurstDamage"] = (() => [], () =>
        {
            Do("Cmd_DropEquipment", CharEqpItemType.MeleeWeapon, bat.NetId);
            Draw(Take(Sword));
        }
        ),
        ["Cmd_PlayBurstVFX"] = (() => [6u], null),
        ["Cmd_ChargeState"] = (() => [true], null),
        ["Cmd_BowBurst"] = (() => [1f, Chest, Chest, Vector3.UnitZ], () => Draw(Take(Bow))),
        ["Cmd_MGLFire"] = (() => [Chest, Chest, Vector3.UnitZ], () => Draw(Take(Launcher))),
        ["Cmd_SwitchGrenade"] = (() => [frags.NetId], null),
        ["Cmd_ThrowState"] = (() => [true], () => Do("Cmd_SwitchGrenade", frags.NetId)),
        ["Cmd_ThrowGrenade"] = (() => [Chest, Vector3.UnitZ], () =>
        {
            Do("Cmd_SwitchGrenade", frags.NetId);
            Do("Cmd_ThrowState", true);
        }
        ),
        ["Cmd_SwitchWeapon"] = (() => [hero.CharData.GetEqpData<CharEqpItemGun>(bat.NetId)?.WeaponIndex ?? 1], null),
        ["Cmd_GetOffAllWeapon"] = (() => [], null),
        ["Cmd_BagSwitchWeapon"] = (() => [CharEqpItemType.WeaponMain1, Lay(hero, SecondRifle).NetId, CharEqpItemType.None], null),
        ["Cmd_SwitchWeaponPart"] = (() => [CharEqpItemType.WeaponMain1, Lay(hero, QuickMagazine).NetId, CharEqpItemType.None], null),
        ["Cmd_tfWeaponPartToBag"] = (() => [CharEqpItemType.WeaponMain1_Scope, sight.NetId], null),
        ["Cmd_DropWeaponComplete"] = (() => [rifle.NetId, hero.Transform.Position + Vector3.UnitZ, Quaternion.Identity], () => hero.ItemNetComp.UnEqpWeaponRandom(CharEqpItemType.WeaponMain1)),
        ["Cmd_PickupItem"] = (() => [Lay(hero, Bandage).NetId], null),
        ["Cmd_AutoPickupItem"] = (() => [Lay(hero, Helmet).NetId], null),
        ["Cmd_UseItem"] = (() => [bandages.NetId], null),
        ["Cmd_AbandonItem"] = (() => [bandages.NetId, 1], null),
        ["Cmd_DropEquipment"] = (() => [CharEqpItemType.Armor, 0u], null),
        ["Cmd_TakeSpecialItem"] = (() => [Lay(hero, Bush).NetId, CharEqpItemType.Special], null),
        ["Cmd_DisTakeSpecialItem"] = (() => [bush.NetId, CharEqpItemType.Special], null),
        ["Cmd_DrawEnergySword"] = (() => [Lay(hero, Sword).NetId, 1.5f], null),
        ["Cmd_PickedClothesItem"] = (() => [LayClothes().NetId, (uint)Jacket, ClothesAbandonType.ItemID], null),
        ["Cmd_AbandonClothesItem"] = (() => [(uint)Jacket, 0, ClothesAbandonType.ItemID], null),
        ["Cmd_ChangeClothesProject"] = (() => [1], null),
        ["Cmd_PickSettingModify"] = (() => [new[] { Bandage }, new[] { 5 }], null),
        ["Cmd_AutoAbandonModify"] = (() => [true], null),
        ["Cmd_ChangeWatchSettings"] = (() => [true, false, true], null),
        ["Cmd_Rescue"] = (() => [downed.NetId], null),
        ["Cmd_RescueBySelf"] = (() => [], null),
        ["Cmd_CancelAction"] = (() => [AgentState.Display], () => Do("Cmd_DisplayAction", Wave)),
        ["Cmd_DisplayAction"] = (() => [Wave], null),
        ["Cmd_UseActiveSkill"] = (() => [], ReadySkill),
        ["Cmd_SendAimComplete"] = (() => [default(SkillConjureAimData)], UseSkill),
        ["Cmd_RequeseCreateSkillEntity"] = (() => [], UseSkill),
        ["Cmd_ClientBreakSkillProgressType"] = (() => [false], UseSkill),
        ["Cmd_SprintState"] = (() => [true], null),
        ["Cmd_InFiveSprint"] = (() => [], null),
        ["Cmd_SneakyState"] = (() => [true], null),
        ["Cmd_IsMove"] = (() => [true, Quaternion.Identity], null),
        ["Cmd_changeOnSkyState"] = (() => [true], null),
        ["Cmd_SetBarrierState"] = (() => [true], null),
        ["Cmd_SwitchInRoomState"] = (() => [false], null),
        ["Cmd_SwitchAimState"] = (() => [hero.NetId, WeaponType.Assault, true], null),
        ["Cmd_ReloadState"] = (() => [hero.NetId, WeaponType.Assault, true], null),
        ["Cmd_SetCameraPars"] = (() => [Vector3.UnitX, Quaternion.Identity, Quaternion.Identity, true, 1f], null),
        ["CmdClientToServerSync"] = (() => [new IkPayload(Vector3.UnitZ * 3, 1)], null),
        ["Cmd_RemoveSeePlayerDic"] = (() => [enemy.NetId], () => hero.CharDataOwner.ChangePlayerSeeDic(enemy.NetId, 5)),
        ["Cmd_ReceiveTeamMsgServer"] = (() => ["reds", BattleTalkManager._SerializeItem(new BattleTalkInfo { m_PlayerNetId = hero.NetId, m_Content = "hello" })], null),
        ["CmdOnTeamMateMark"] = (() => [false, hero.NetId, new Vector2(3, 4)], null),
        ["Cmd_OnlyMeAudioTrigger"] = (() => [], null),
        ["Cmd_syncClientEffect"] = (() => [BATTLE_EFFECT.SMOKE_BANANA_VFX, Chest, Quaternion.Identity, 500], null),
        ["CmdSkipGaze"] = (() => [(int)hero.NetId], null),
        ["Cmd_ResetToReadyPosition"] = (() => [], null),
        ["Cmd_Land"] = (() => [], () => hero.Get<MountInteraction>()!.Mount(FlyingEgg)),
        ["CmdClearPos"] = (() => [], () => hero.Get<MountInteraction>()!.SyncPosition(Vector3.One)),
        ["CmdBoardingRoller"] = (() => [true], null),
        ["CmdBoardingTrack"] = (() => [true, "cable"], null),
        ["CmdJump"] = (() => [], null),
        ["CmdOpenParachute"] = (() => [], () => hero.Get<AirshipInteraction>()!.Stage = EFlightStage.MayOpenWings),
        ["CmdFireStateChanged"] = (() => [ParachutingAerocraft.FireState.Over], null),
        ["CmdOnDoLocalRotate"] = (() => [Vector3.Zero, Vector3.Zero], null),
        ["CmdRequestUpdateRotate"] = (() => [45f], null),
        ["CmdUpdateAirshipRotation"] = (() => [Quaternion.CreateFromAxisAngle(Vector3.UnitY, 1)], null),
        ["CmdDefaultFollow"] = (() => [hero.NetId], null),
        ["CmdFollow"] = (() => [hero.NetId, mate.NetId], null),
        ["CmdCancelFollow"] = (() => [hero.NetId, mate.NetId], null),
        ["CmdInvite"] = (() => [hero.NetId, mate.NetId], null),
        ["CmdTransfer"] = (() => [hero.NetId, mate.NetId], null),
        ["CmdAllInvite"] = (() => [hero.NetId], null),
        ["CmdResponseInvite"] = (() => [hero.NetId, mate.NetId], null),
        ["CmdResponseTransfer"] = (() => [hero.NetId, mate.NetId], null),
        ["CmdBusyMessage"] = (() => [mate.NetId, default(ParachutingMessageType)], null),
        ["CmdResponseAgreeInvite"] = (() => [mate.NetId, hero.NetId, true], null),
        ["CmdResponseAgreeTransfer"] = (() => [mate.NetId, hero.NetId, true], null),
        ["CmdFollowsJump"] = (() => [new[] { mate.NetId }], null),
        ["Cmd_confirmAdvanceSettle"] = (() => [], null),
        ["Cmd_Die"] = (() => [], null),
        ["Cmd_ActiveDied"] = (() => [], null),

        ["CmdOpenParachute: too early"] = (() => [], null),

        // As a spectator.
        ["Cmd_changeWatchPlayer: a mate"] = (() => [mate.NetId], null),
        ["Cmd_changeWatchPlayer: an enemy"] = (() => [enemy.NetId], null),
        ["Cmd_changeWatchPlayer: a dead mate"] = (() => [hero.NetId], null),
        ["Cmd_changeWatchPlayer: nobody"] = (() => [1u], null),
        ["Cmd_changeWatchPlayer: who hides"] = (() => [mate.NetId], () => mate.CharData.canBeWatchBattle = false),
        ["Cmd_ReceiveTeamMsgServer: dead"] = (() => [BattleTalkManager._SerializeItem(new BattleTalkInfo { m_PlayerNetId = hero.NetId, m_Content = "hello" })], null),
        ["CmdOnTeamMateMark: dead"] = (() => [false, hero.NetId, new Vector2(3, 4)], null),
        ["CmdOnTeamMateMark: dead, of a mate"] = (() => [false, mate.NetId, new Vector2(3, 4)], null),
        ["Cmd_quitWatchState: dead"] = (() => [], null),

        // Something is in the way.
        ["CmdFire: with another gun"] = (() => [Chest, Vector3.UnitZ, 250f, SecondRifle], null),
        ["CmdFire: beyond its range"] = (() => [Chest, Vector3.UnitZ, 900f, Rifle], null),
        ["CmdFire: from elsewhere"] = (() => [Chest - Vector3.UnitZ * 13, Vector3.UnitZ, 250f, Rifle], null),
        ["CmdFire: a mate in front"] = (() => [Chest, Vector3.UnitX, 250f, Rifle], () => enemy.Transform.Position = Center - Vector3.UnitZ * 5),
        ["CmdAttack: with what he doesn't hold"] = (() => [Chest, Vector3.UnitZ, Bat], null),
        ["CmdAttack: from elsewhere"] = (() => [Chest - Vector3.UnitZ * 13, Vector3.UnitZ, Bat], () => Draw(bat)),
        ["CmdAttack: out of reach"] = (() => [Chest, Vector3.UnitZ, Bat], () => { Draw(bat); enemy.Transform.Position = Center + Vector3.UnitZ * 6; }
        ),
        ["Cmd_BurstDamage: without the sword"] = (() => [], () => Draw(bat)),
        ["Cmd_BowBurst: with a rifle"] = (() => [1f, Chest, Chest, Vector3.UnitZ], null),
        ["Cmd_MGLFire: with a rifle"] = (() => [Chest, Chest, Vector3.UnitZ], null),
        ["Cmd_PlayBurstVFX: an unknown one"] = (() => [5u], null),
        ["Cmd_UseAmmo: empty"] = (() => [rifle.NetId], () => hero.CharData.GetEqpData<CharEqpItemGun>(rifle.NetId)!.Bullet = 0),
        ["Cmd_UseAmmo: another's gun"] = (() => [GiveMate(Rifle).NetId], null),
        ["Cmd_MagazineOff: nothing too much"] = (() => [rifle.NetId], null),
        ["Cmd_Reload: bare hands"] = (() => [2.4f, false, ReloadAnimType.Normal], () => Do("Cmd_SwitchWeapon", hero.ItemNetComp.m_NetCurWeapon)),
        ["Cmd_SwitchWeapon: an empty place"] = (() => [3], null),
        ["Cmd_SwitchGrenade: another's"] = (() => [GiveMate(Smoke).NetId], null),
        ["Cmd_SwitchGrenade: no grenade"] = (() => [bandages.NetId], null),
        ["Cmd_ThrowState: none in hand"] = (() => [true], null),
        ["Cmd_ThrowGrenade: with its pin"] = (() => [Chest, Vector3.UnitZ], () => Do("Cmd_SwitchGrenade", frags.NetId)),
        ["Cmd_BagSwitchWeapon: another's"] = (() => [CharEqpItemType.WeaponMain1, GiveMate(SecondRifle).NetId, CharEqpItemType.None], null),
        ["Cmd_SwitchWeaponPart: another's"] = (() => [CharEqpItemType.WeaponMain1, GiveMate(QuickMagazine).NetId, CharEqpItemType.None], null),
        ["Cmd_SwitchWeaponPart: doesn't fit"] = (() => [CharEqpItemType.MeleeWeapon, Lay(hero, QuickMagazine).NetId, CharEqpItemType.None], null),
        ["Cmd_SwitchWeaponPart: no gun there"] = (() => [CharEqpItemType.WeaponMain2, Lay(hero, QuickMagazine).NetId, CharEqpItemType.None], null),
        ["Cmd_tfWeaponPartToBag: a helmet"] = (() => [CharEqpItemType.Armor, 0u], null),
        ["Cmd_DropWeaponComplete: never slipped"] = (() => [rifle.NetId, Chest, Quaternion.Identity], null),
        ["Cmd_PickupItem: another's"] = (() => [GiveMate(Bandage).NetId], null),
        ["Cmd_PickupItem: his own"] = (() => [bandages.NetId], null),
        ["Cmd_PickupItem: a full bag"] = (() => [Lay(hero, Bandage).NetId], FillBag),
        ["Cmd_PickupItem: a rucksack, a full bag"] = (() => [Lay(hero, Rucksack).NetId], FillBag),
        ["Cmd_PickupItem: a third gun"] = (() => [Lay(hero, SecondRifle).NetId], () => Take(Bow)),
        ["Cmd_AutoPickupItem: another's"] = (() => [GiveMate(Helmet).NetId], null),
        ["Cmd_AutoPickupItem: a full bag"] = (() => [Lay(hero, Bandage).NetId], FillBag),
        ["Cmd_AutoPickupItem: not wanted"] = (() => [Lay(hero, Smoke).NetId], null),
        ["Cmd_AutoPickupItem: a gun that he has"] = (() => [Lay(hero, Rifle).NetId], null),
        ["Cmd_AutoPickupItem: just dropped"] = (() => [Lay(hero, Armor).NetId], () => Do("Cmd_DropEquipment", CharEqpItemType.Armor, 0u)),
        ["Cmd_UseItem: another's"] = (() => [GiveMate(Bandage).NetId], null),
        ["Cmd_UseItem: no medicine"] = (() => [frags.NetId], null),
        ["Cmd_UseItem: on the ground"] = (() => [Lay(hero, Bandage).NetId], null),
        ["Cmd_AbandonItem: another's"] = (() => [GiveMate(Bandage).NetId, 1], null),
        ["Cmd_TakeSpecialItem: another's"] = (() => [GiveMate(Bush).NetId, CharEqpItemType.Special], null),
        ["Cmd_DisTakeSpecialItem: not worn"] = (() => [Lay(hero, Bush).NetId, CharEqpItemType.Special], null),
        ["Cmd_DrawEnergySword: another draws it"] = (() => [GiveMate(Sword).NetId, 1.5f], null),
        ["Cmd_DrawEnergySword: a bat"] = (() => [Lay(hero, Bat).NetId, 1.5f], null),
        ["Cmd_AbandonClothesItem: not worn"] = (() => [(uint)Hoodie, 0, ClothesAbandonType.ItemID], null),
        ["Cmd_Rescue: an enemy"] = (() => [enemy.NetId], () => enemy.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak)),
        ["Cmd_Rescue: one on his feet"] = (() => [mate.NetId], null),
        ["Cmd_Rescue: himself"] = (() => [hero.NetId], null),
        ["Cmd_Rescue: is being helped"] = (() => [downed.NetId], () => TestBattle.Command(mate.SyncNetComp, "Cmd_Rescue", downed.NetId)),
        ["Cmd_FinishAction: the server times it"] = (() => [ESubStateType.UseItem], () => Do("Cmd_UseItem", bandages.NetId)),
        ["Cmd_CancelAction: a rescue that is over"] = (() => [AgentState.Rescue], () => Do("Cmd_UseItem", bandages.NetId)),
        ["Cmd_DisplayAction: an unknown one"] = (() => [1], null),
        ["Cmd_SwitchAimState: of a mate"] = (() => [mate.NetId, WeaponType.Assault, true], null),
        ["Cmd_ReloadState: of a mate"] = (() => [mate.NetId, WeaponType.Assault, true], null),
        ["CmdOnTeamMateMark: of a mate"] = (() => [false, mate.NetId, new Vector2(3, 4)], null),
        ["CmdInvite: in a mate's name"] = (() => [mate.NetId, hero.NetId], null),
        ["CmdTransfer: in a mate's name"] = (() => [mate.NetId, hero.NetId], null),
        ["CmdAllInvite: in a mate's name"] = (() => [mate.NetId], null),
        ["CmdResponseAgreeInvite: in a mate's name"] = (() => [hero.NetId, mate.NetId, true], null),
        ["CmdResponseAgreeTransfer: in a mate's name"] = (() => [hero.NetId, mate.NetId, true], null),
        ["CmdSkipGaze: of a mate"] = (() => [(int)mate.NetId], null),
        ["Cmd_ReceiveTeamMsgServer: to the enemies"] = (() => ["blues", BattleTalkManager._SerializeItem(new BattleTalkInfo { m_PlayerNetId = hero.NetId, m_Content = "hello" })], null),
        ["Cmd_ReceiveTeamMsgServer: in a mate's name"] = (() => ["reds", BattleTalkManager._SerializeItem(new BattleTalkInfo { m_PlayerNetId = mate.NetId, m_Content = "hello" })], null),
        ["Cmd_syncClientEffect: not an effect"] = (() => ["Assets/GameAssets/Weapon/Rifle.prefab", Chest, Quaternion.Identity, 500], null),
    };

    Dictionary<string, Action> States => new()
    {
        ["warm-up"] = () => { },
        ["feet"] = () => { },
        ["heals"] = () => Do("Cmd_UseItem", bandages.NetId),
        ["loads"] = () => Do("Cmd_Reload", 2.4f, false, ReloadAnimType.Normal),
        ["swims"] = () => Pose(eActorState.Swimming),
        ["flies"] = () =>
        {
            battle.Place(hero, Center + Vector3.UnitY * 300);
            hero.StateComp.ChangeCharState(EStateType.ParachutingState, ESubStateType.AirshipJump);
        },
        ["down"] = GoDown,
        ["helped"] = () =>
        {
            GoDown();
            TestBattle.Command(mate.SyncNetComp, "Cmd_Rescue", hero.NetId);
        },
        ["dead"] = Die,
        ["watches"] = Watch,
        ["soul"] = () =>
        {
            Watch();
            commanded = his.Connection.PlayerObject!;
        },
        ["reborn"] = () =>
        {
            hero.CharDataOwner.SetCurrentHealth(0);
            hero.StateComp.ChangeCharState(EStateType.Died, ESubStateType.AgainstDead);
            Pose(eActorState.Dead);
        },
        ["over"] = () =>
        {
            hero.CharDataOwner.SetCurrentHealth(0);
            hero.StateComp.ChangeCharState(EStateType.Over);
            Pose(eActorState.Dead);
        },
    };
}
