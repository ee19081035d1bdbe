namespace Tavrin.Battle.Tests.Characters;

// What each command of a player does, wherever he is. A dot: refused, and nobody notices anything. The words are explained below.
public sealed partial class HonestCommandTests
{
    /// <summary>"!" says that he stops what he was doing.</summary>
    const string InEachState = """
                                          warm-up   feet      heals     loads     swims    flies     down     helped   dead     watches  reborn   over
        CmdFire                           .         hits      hits      hits      hits     .         .        .        .        .        .        .
        CmdFireWithAutoAim                .         hits      hits      hits      hits     .         .        .        .        .        .        .
        Cmd_UseAmmo                       counts    counts    counts    counts    counts   counts    counts   counts   .        .        .        counts
        Cmd_Reload                        loads     loads     loads!    .         loads    .         .        .        .        .        .        .
        Cmd_ManualReload                  bolt      bolt      .         .         bolt     .         .        .        .        .        .        .
        Cmd_FinishAction                  ends      ends      .         .         ends     .         .        .        .        .        .        .
        Cmd_MagazineOff                   empties   empties   empties   empties   empties  empties   empties  empties  .        .        .        empties
        CmdAttack                         .         strikes   strikes   strikes   strikes  .         .        .        .        .        .        .
        Cmd_BurstDamage                   .         strikes   strikes   strikes   strikes  .         .        .        .        .        .        .
        Cmd_ChargeState                   bends     bends     bends!    bends!    bends    .         .        .        .        .        .        .
        Cmd_BowBurst                      arrow     arrow     arrow     arrow     arrow    arrow     .        .        .        .        .        .
        Cmd_MGLFire                       shell     shell     shell     shell     shell    shell     .        .        .        .        .        .
        Cmd_SwitchGrenade                 frag      frag      frag      frag!     frag     frag      frag     frag     fails    .        fails    fails
        Cmd_ThrowState                    pin       pin       pin       pin       pin      pin       pin      pin      .        .        .        .
        Cmd_ThrowGrenade                  throws    throws    throws    throws    throws   throws    throws   throws   .        .        .        .
        Cmd_SwitchWeapon                  bat       bat       bat       bat!      bat      bat       bat      bat      fails    .        fails    bat
        Cmd_GetOffAllWeapon               away      away      away      away!     away     away      away     away     fails    .        fails    away
        Cmd_BagSwitchWeapon               swaps     swaps     swaps     swaps!    stows    swaps     .        .        .        .        .        .
        Cmd_SwitchWeaponPart              fits      fits      fits      fits      fits     fits      .        .        .        .        .        .
        Cmd_tfWeaponPartToBag             unfits    unfits    unfits    unfits    unfits   unfits    unfits   unfits   .        .        .        unfits
        Cmd_DropWeaponComplete            lands     lands     lands     lands     lands    lands     lands    lands    .        .        .        lands
        Cmd_PickupItem                    takes     takes     takes     takes     takes    takes     .        .        .        .        .        .
        Cmd_AutoPickupItem                wears     wears     wears     wears     wears    wears     .        .        .        .        .        .
        Cmd_UseItem                       heals     heals     .         heals!    heals    .         .        .        .        .        .        .
        Cmd_AbandonItem                   drops     drops     .         drops     drops    drops     drops    drops    .        .        .        .
        Cmd_DropEquipment                 removes   removes   removes   removes   removes  removes   removes  removes  .        .        .        removes
        Cmd_TakeSpecialItem               bush      bush      bush      bush      bush     bush      .        .        .        .        .        .
        Cmd_DisTakeSpecialItem            bares     bares     bares     bares     bares    bares     bares    bares    .        .        .        bares
        Cmd_DrawEnergySword               pulls     pulls     pulls!    pulls!    pulls    .         .        .        .        .        .        .
        Cmd_PickedClothesItem             dresses   dresses   dresses   dresses   dresses  dresses   .        .        .        .        .        .
        Cmd_Rescue                        .         helps     helps!    helps!    helps    .         .        .        .        .        .        .
        Cmd_CancelAction                  stops     stops     stops     stops     stops    .         .        .        .        .        .        .
        Cmd_DisplayAction                 waves     waves     waves!    waves!    waves    .         .        .        .        .        .        .
        Cmd_UseActiveSkill                skill     skill     skill!    skill!    refused  skill     refused  refused  refused  .        refused  refused
        Cmd_SendAimComplete               aims      aims      aims      aims      .        aims      .        .        .        .        .        .
        Cmd_RequeseCreateSkillEntity      releases  releases  releases  releases  .        releases  .        .        .        .        .        .
        Cmd_ClientBreakSkillProgressType  cools     breaks    breaks    breaks    tells    cools     tells    tells    tells    .        tells    tells
        CmdSkipGaze                       .         .         .         .         .        .         .        .        soul     .        skips    .
        Cmd_ResetToReadyPosition          returns   .         .         .         .        .         .        .        .        .        .        .
        CmdBoardingRoller                 coaster   coaster   coaster   coaster   coaster  coaster   coaster  coaster  .        .        .        coaster
        CmdBoardingTrack                  cable     cable     cable     cable     cable    cable     cable    cable    .        .        .        cable
        CmdOpenParachute                  .         .         .         .         .        wings     .        .        .        .        .        .
        CmdFireStateChanged               .         .         .         .         .        engine    .        .        .        .        .        .
        CmdOnDoLocalRotate                .         .         .         .         .        tilts     .        .        .        .        .        .
        CmdRequestUpdateRotate            .         .         .         .         .        turns     .        .        .        .        .        .
        CmdUpdateAirshipRotation          .         .         .         .         .        heads     .        .        .        .        .        .
        CmdInvite                         invites   .         .         .         .        .         .        .        .        .        .        .
        CmdTransfer                       yields    .         .         .         .        .         .        .        .        .        .        .
        CmdResponseAgreeInvite            agrees    .         .         .         .        .         .        .        .        .        .        .
        Cmd_confirmAdvanceSettle          goes      quits     quits!    quits!    quits    falls     quits    quits    .        .        .        .
        Cmd_Die                           dies      dies      dies!     dies!     dies     crashes   dies     dies     .        .        .        .
        Cmd_ActiveDied                    goes      quits     quits!    quits!    quits    falls     quits    quits    .        .        left     .
        """;

    /// <summary>The same in all of these states, but whoever watches others has no body to command.</summary>
    const string InAnyState = """
        Cmd_FireEffect            flash
        Cmd_PlayBurstVFX          glow
        Cmd_AbandonClothesItem    strips
        Cmd_ChangeClothesProject  outfit
        Cmd_PickSettingModify     wants
        Cmd_AutoAbandonModify     tidies
        Cmd_ChangeWatchSettings   shows
        Cmd_RescueBySelf          .
        Cmd_SprintState           sprints
        Cmd_InFiveSprint          runs on
        Cmd_SneakyState           sneaks
        Cmd_IsMove                walks
        Cmd_changeOnSkyState      jumps
        Cmd_SetBarrierState       wall
        Cmd_SwitchInRoomState     outdoors
        Cmd_SwitchAimState        sights
        Cmd_ReloadState           buffs
        Cmd_SetCameraPars         camera
        CmdClientToServerSync     looks
        Cmd_RemoveSeePlayerDic    forgets
        Cmd_ReceiveTeamMsgServer  talks
        CmdOnTeamMateMark         marks
        Cmd_OnlyMeAudioTrigger    voice
        Cmd_syncClientEffect      smoke
        Cmd_Land                  alights
        CmdClearPos               clears
        CmdJump                   .
        CmdDefaultFollow          .
        CmdFollow                 .
        CmdCancelFollow           .
        CmdAllInvite              calls
        CmdResponseInvite         .
        CmdResponseTransfer       .
        CmdBusyMessage            busy
        CmdResponseAgreeTransfer  accepts
        CmdFollowsJump            .
        """;

    /// <summary>On his feet, but something is in the way.</summary>
    const string Hindered = """
        CmdFire: with another gun                   .
        CmdFire: beyond its range                   .
        CmdFire: from elsewhere                     .
        CmdFire: a mate in front                    .
        CmdAttack: with what he doesn't hold        .
        CmdAttack: from elsewhere                   .
        CmdAttack: out of reach                     .
        Cmd_BurstDamage: without the sword          .
        Cmd_BowBurst: with a rifle                  .
        Cmd_MGLFire: with a rifle                   .
        Cmd_PlayBurstVFX: an unknown one            .
        Cmd_UseAmmo: empty                          .
        Cmd_UseAmmo: another's gun                  .
        Cmd_MagazineOff: nothing too much           .
        Cmd_Reload: bare hands                      .
        Cmd_SwitchWeapon: an empty place            fails
        Cmd_SwitchGrenade: another's                fails
        Cmd_SwitchGrenade: no grenade               fails
        Cmd_ThrowState: none in hand                .
        Cmd_ThrowGrenade: with its pin              .
        Cmd_BagSwitchWeapon: another's              .
        Cmd_SwitchWeaponPart: another's             .
        Cmd_SwitchWeaponPart: doesn't fit           .
        Cmd_SwitchWeaponPart: no gun there          .
        Cmd_tfWeaponPartToBag: a helmet             .
        Cmd_DropWeaponComplete: never slipped       .
        Cmd_PickupItem: another's                   .
        Cmd_PickupItem: his own                     .
        Cmd_PickupItem: a full bag                  .
        Cmd_PickupItem: a rucksack, a full bag      full
        Cmd_PickupItem: a third gun                 .
        Cmd_AutoPickupItem: another's               .
        Cmd_AutoPickupItem: a full bag              .
        Cmd_AutoPickupItem: not wanted              .
        Cmd_AutoPickupItem: a gun that he has       .
        Cmd_AutoPickupItem: just dropped            .
        Cmd_UseItem: another's                      .
        Cmd_UseItem: no medicine                    .
        Cmd_UseItem: on the ground                  .
        Cmd_AbandonItem: another's                  .
        Cmd_TakeSpecialItem: another's              .
        Cmd_DisTakeSpecialItem: not worn            .
        Cmd_DrawEnergySword: another draws it       .
        Cmd_DrawEnergySword: a bat                  .
        Cmd_AbandonClothesItem: not worn            .
        Cmd_Rescue: an enemy                        .
        Cmd_Rescue: one on his feet                 .
        Cmd_Rescue: himself                         .
        Cmd_Rescue: is being helped                 .
        Cmd_FinishAction: the server times it       .
        Cmd_CancelAction: a rescue that is over     .
        Cmd_DisplayAction: an unknown one           .
        Cmd_SwitchAimState: of a mate               .
        Cmd_ReloadState: of a mate                  .
        CmdOnTeamMateMark: of a mate                .
        CmdInvite: in a mate's name                 .
        CmdTransfer: in a mate's name               .
        CmdAllInvite: in a mate's name              .
        CmdResponseAgreeInvite: in a mate's name    .
        CmdResponseAgreeTransfer: in a mate's name  .
        CmdSkipGaze: of a mate                      .
        Cmd_ReceiveTeamMsgServer: to the enemies    .
        Cmd_ReceiveTeamMsgServer: in a mate's name  .
        Cmd_syncClientEffect: not an effect         .
        """;

    /// <summary>On his wings.</summary>
    const string InFlight = """
        CmdOpenParachute: too early  .
        """;

    /// <summary>Dead, and watching others.</summary>
    const string OfSouls = """
        Cmd_changeWatchPlayer: a mate         follows
        Cmd_changeWatchPlayer: an enemy       told so
        Cmd_changeWatchPlayer: a dead mate    told so
        Cmd_changeWatchPlayer: nobody         told so
        Cmd_changeWatchPlayer: who hides      told so
        Cmd_ReceiveTeamMsgServer: dead        talks
        CmdOnTeamMateMark: dead               marks
        CmdOnTeamMateMark: dead, of a mate    .
        Cmd_quitWatchState: dead              leaves
        """;

    /// <summary>What changes for him, for others and on the ground, and who is called. Behind the bar: when he sends the same again.</summary>
    const string Words = """
        hits      enemy Normal hurt; he hears TargetDamageHandler; all hear Rpc_OnHit, Rpc_PlayBulletVFX; enemy hears TargetHitHandler | he hears TargetDamageHandler; all hear
                  Rpc_OnHit, Rpc_PlayBulletVFX; enemy hears TargetHitHandler
        flash     all hear Rpc_OnFire | the same
        counts    (unsent) eqpItemData -WeaponMain1:Rifle 20 in hand +WeaponMain1:Rifle 19 in hand | (unsent) eqpItemData -WeaponMain1:Rifle 19 in hand +WeaponMain1:Rifle 18 in
                  hand
        loads     ReloadTime set; ReloadType Quick; curStateData Alive Reload; reload trigger
        bolt      curStateData Alive ManualReload
        ends      curStateData Alive Normal done
        empties   eqpItemData -WeaponMain1:Rifle 40 in hand +WeaponMain1:Rifle 30 in hand; bagItemData +RifleAmmo ×10; things +RifleAmmo ×10 his
        strikes   enemy Normal hurt; he hears TargetDamageHandler; all hear Rpc_OnHit; enemy hears TargetHitHandler | he hears TargetDamageHandler; all hear Rpc_OnHit; enemy
                  hears TargetHitHandler
        glow      all hear Rpc_Burst_AttackVFX | the same
        bends     curStateData Alive Charge
        arrow     things +Arrow; all hear Rpc_Launch | the same
        shell     things +Shrapnel; all hear Rpc_Launch | the same
        frag      eqpItemData -WeaponMain1:Rifle 20 in hand +WeaponMain1:Rifle 20 +Grenade:Frag ×2 | eqpItemData -Grenade:Frag ×2
        fails     he hears Target_ChangeWeaponFailed | the same
        pin       pin True; things +Frag ×1 his
        throws    bagItemData -Frag ×2 +Frag ×1; pin False
        bat       eqpItemData -WeaponMain1:Rifle 20 in hand -MeleeWeapon:Bat 0 +WeaponMain1:Rifle 20 +MeleeWeapon:Bat 0 in hand | eqpItemData -MeleeWeapon:Bat 0 in hand
                  +MeleeWeapon:Bat 0
        away      eqpItemData -WeaponMain1:Rifle 20 in hand +WeaponMain1:Rifle 20
        swaps     eqpItemData -WeaponMain1:Rifle 20 in hand +WeaponMain1:SecondRifle 30 in hand; bagItemData +RifleAmmo ×20; things -Rifle ×1 his -SecondRifle ×1 free +Rifle ×1
                  free +RifleAmmo ×20 his +SecondRifle ×1 his; all hear Rpc_onDrop, Rpc_onCollect; he hears Target_PickupItem | bagItemData -RifleAmmo ×20 +RifleAmmo ×50; sends
                  CharacterData again; all hear Rpc_onDrop, Rpc_onCollect; he hears Target_PickupItem
        stows     eqpItemData -WeaponMain1:Rifle 20 in hand +WeaponMain1:SecondRifle 30; bagItemData +RifleAmmo ×20; things -Rifle ×1 his -SecondRifle ×1 free +Rifle ×1 free
                  +RifleAmmo ×20 his +SecondRifle ×1 his; all hear Rpc_onDrop, Rpc_onCollect; he hears Target_PickupItem | bagItemData -RifleAmmo ×20 +RifleAmmo ×50; sends
                  CharacterData again; all hear Rpc_onDrop, Rpc_onCollect; he hears Target_PickupItem
        fits      eqpItemData +WeaponMain1_Magazine:QuickMagazine ×1; things -QuickMagazine ×1 free +QuickMagazine ×1 his; all hear Rpc_onCollect | bagItemData +QuickMagazine ×1;
                  things -QuickMagazine ×1 free +QuickMagazine ×1 his; sends CharacterData again; all hear Rpc_onCollect
        unfits    eqpItemData -WeaponMain1_Scope:RedDot ×1; bagItemData +RedDot ×1
        lands     things -Rifle ×1 his +Rifle ×1 free; all hear Rpc_onDrop
        takes     bagItemData -Bandage ×3 +Bandage ×4; things -Bandage ×1 free; he hears Target_PickupItem | bagItemData -Bandage ×4 +Bandage ×5; things -Bandage ×1 free; he
                  hears Target_PickupItem
        wears     eqpItemData +Helmet:Helmet ×1; things -Helmet ×1 free +Helmet ×1 his; he hears Target_AutoPickupItem; all hear Rpc_onCollect
        heals     SpeedReduceFactor set; UseItemId Bandage; curStateData Alive UseItem
        drops     bagItemData -Bandage ×3 +Bandage ×2; ThrewItemList +Bandage; things +Bandage ×1 free; all hear Rpc_onDrop | bagItemData -Bandage ×2 +Bandage ×1; ThrewItemList
                  +Bandage; things +Bandage ×1 free; all hear Rpc_onDrop
        removes   eqpItemData -Armor:Armor ×1; ThrewItemList +Armor; things -Armor ×1 his +Armor ×1 free; all hear Rpc_onDrop
        bush      bagItemData +Bush ×1; things -Bush ×1 free +Bush ×1 his; sends CharacterData again; all hear Rpc_onCollect | the same
        bares     eqpItemData -Special:Bush ×1; bagItemData +Bush ×1
        pulls     EnergySwordId Sword; curStateData Alive Draw; things -Sword ×1 free +Sword ×1 his
        dresses   avatartProjectDic -0:50000019,50000001,50000007,Jacket,50000015,50000016,50000017,50000018 +0:50000019,50000001,50000007,50000015,50000016,50000017,50000018,0;
                  avatartProjectItemDic +0:Hoodie; things -Hoodie ×1 free +Hoodie ×1 his; all hear Rpc_onCollect; he hears Target_PickupItem | avatartProjectItemDic
                  0:Hoodie,Hoodie; things -Hoodie ×1 free +Hoodie ×1 his; all hear Rpc_onCollect; he hears Target_PickupItem
        strips    avatartProjectDic -0:50000019,50000001,50000007,Jacket,50000015,50000016,50000017,50000018 +0:50000019,50000001,50000007,50000015,50000016,50000017,50000018,0
        outfit    curUseIndex 1
        wants     wants +Bandage:5
        tidies    drops worse parts True
        shows     showAvatarWatchBattle True
        helps     curStateData Alive Rescue; downed Rescued
        stops     curStateData Alive Normal
        waves     CurDisplayData Wave 0; curStateData Alive Display | CurDisplayData Wave 1
        skill     eqpItemData -WeaponMain1:Rifle 20 in hand +WeaponMain1:Rifle 20; m_SkillUseType USE_STATE; things +SkillHandObj; all hear Rpc_ChangeUseStateType,
                  Rpc_UseSkillSuccess; he hears Target_ShutDownCurrent | he hears TargetRpc_UseSkillFail
        refused   he hears TargetRpc_UseSkillFail | the same
        aims      all hear Rpc_AimComplete | the same
        releases  m_SkillUseType CD_STATE; things +SkillEntity; all hear Rpc_ChangeUseStateType
        breaks    eqpItemData -WeaponMain1:Rifle 20 +WeaponMain1:Rifle 20 in hand; m_SkillUseType CD_STATE; things -SkillHandObj; all hear Rpc_ChangeProgressStateType,
                  Rpc_ChangeUseStateType | all hear Rpc_ChangeProgressStateType
        cools     m_SkillUseType CD_STATE; things -SkillHandObj; all hear Rpc_ChangeProgressStateType, Rpc_ChangeUseStateType | all hear Rpc_ChangeProgressStateType
        tells     all hear Rpc_ChangeProgressStateType | the same
        sprints   sprints True
        runs on   BUFFER_TRIGGER_ON_SPRINT_FIVE | the same
        sneaks    sneaks True
        walks     moves True; all hear Rpc_ChangePlayerRotation
        jumps     in the air True
        wall      at a wall True
        outdoors  IsInRoomBoo False
        sights    IsAim True
        buffs     reload trigger | the same
        camera    camera 1 0 0
        looks     Aim 0 0 3
        forgets   playerSeeDic -enemy:50
        talks     he and mate hear TargetRpcReveiceMsg | the same
        marks     marks +his <3, 4>
        voice     all hear Rpc_AudioTrigger | the same
        smoke     all hear Rpc_playSyncClientEffect | the same
        soul      isSoulState True; things +player; he hears TargetRpc_GazeComplete
        skips     he hears TargetRpc_GazeComplete
        returns   place 854 0 760; he hears TargetSetPoint | he hears TargetSetPoint
        alights   SERVER_GETOFF_MOUNT | the same
        clears    syncPos 0 0 0
        coaster   things +Skateboard; he hears TargetBoardingRoller | he hears TargetBoardingRoller
        cable     things +Track; he hears TargetBoarding | he hears TargetBoarding
        wings     curStateData ParachutingState AirshipOpen; Stage Glides
        engine    all hear RpcOnFireStateChanged | the same
        tilts     all hear RpcOnDoLocalRotate | the same
        turns     heading 45
        heads     heading 57
        invites   mate hears TargetInvited | the same
        yields    mate hears TargetTransfer | the same
        calls     he and mate hear RpcInvitedAllFollow | the same
        busy      mate hears TargetMessageBusy | the same
        agrees    mate hears TargetResponseAgreeInvite | the same
        accepts   mate hears TargetResponseAgreeTransfer | the same
        dies      currentHealth 0; eqpItemData -WeaponMain1:Rifle 20 in hand -WeaponMain1_Scope:RedDot ×1 -MeleeWeapon:Bat 0 -Armor:Armor ×1 -Special:Bush ×1; currentHealth 0;
                  bagItemData +RifleAmmo ×20; curStateData Died SurvivalDead; things -Armor ×1 his -Bandage ×3 his -Bat ×1 his -Bush ×1 his -Frag ×2 his -RedDot ×1 his -RedDot ×1
                  his -Rifle ×1 his -RifleAmmo ×60 his +Armor ×1 free +Bandage ×3 free +Bat ×1 free +Bush ×1 free +ExpressBox +Frag ×2 free +RedDot ×1 free +RedDot ×1 free +Rifle
                  ×1 free +RifleAmmo ×20 free +RifleAmmo ×60 free; all hear RpcHurtInfo, Rpc_onDrop; he hears TargetDotKill, TargetRpc_EnterGazeState, TargetRpc_OpenGazeView
        crashes   currentHealth 0; currentHealth 0; curStateData Died SurvivalDead; all hear RpcHurtInfo; he hears TargetDotKill, TargetRpc_EnterGazeState, TargetRpc_OpenGazeView
        quits     currentHealth 0; isOffline True; eqpItemData -WeaponMain1:Rifle 20 in hand -WeaponMain1_Scope:RedDot ×1 -MeleeWeapon:Bat 0 -Armor:Armor ×1 -Special:Bush ×1; currentHealth 0;
                  bagItemData +RifleAmmo ×20; curStateData Died SurvivalDead; things -Armor ×1 his -Bandage ×3 his -Bat ×1 his -Bush ×1 his -Frag ×2 his -RedDot ×1 his -RedDot ×1
                  his -Rifle ×1 his -RifleAmmo ×60 his +Armor ×1 free +Bandage ×3 free +Bat ×1 free +Bush ×1 free +ExpressBox +Frag ×2 free +RedDot ×1 free +RedDot ×1 free +Rifle
                  ×1 free +RifleAmmo ×20 free +RifleAmmo ×60 free; all hear RpcHurtInfo, Rpc_onDrop; he hears TargetDotKill; mate hears TargetRpc_TellOfPlayer
        falls     currentHealth 0; isOffline True; currentHealth 0; curStateData Died SurvivalDead; all hear RpcHurtInfo; he hears TargetDotKill; mate hears TargetRpc_TellOfPlayer
        left      curStateData Over None
        goes      isOffline True; mate hears TargetRpc_TellOfPlayer
        full      he hears Target_ShowWarnning | the same
        follows   curWatchNetId mate; all hear Rpc_onRequesrtChangeWatchPlayer
        told so   all hear Rpc_onRequesrtChangeWatchPlayer | the same
        leaves    curWatchNetId 0; isFirstDataSetBoo True
        """;
}
