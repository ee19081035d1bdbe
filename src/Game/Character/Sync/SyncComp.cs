using System.Numerics;
using Tavrin.Combat;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.Character;

// Shell: the signatures alone.
public sealed partial class SyncComp : CharacterNetCompoentBase
{
    [Command] void OnCmd_confirmAdvanceSettle() { }
    [Command] void OnCmd_ActiveDied() { }
    [Command] void OnCmd_Die() { }
    [Command] void OnCmd_Rescue(uint teamId) { }
    [Command] void OnCmd_RescueBySelf() { }
    [Command] void OnCmdFireWithAutoAim(Vector3 origin, Vector3 dir, float fireRange, int weaponId, uint aimPlayerId, Vector3 aimPlayerPos, Vector3 hitOffsetPos) { }
    [Command] void OnCmdFire(Vector3 origin, Vector3 dir, float fireRange, int weaponId) { }
    [Command] void OnCmdAttack(Vector3 pos, Vector3 dir, int meleeId) { }
    [Command] void OnCmd_BurstDamage() { }
    [Command] void OnCmd_FireEffect(int canFireCount) { }
    [Command] void OnCmd_ChargeState(bool enter) { }
    [Command] void OnCmd_BowBurst(float chargeTime, Vector3 origin, Vector3 camPos, Vector3 camForward) { }
    [Command] void OnCmd_MGLFire(Vector3 origin, Vector3 camPos, Vector3 camForward) { }
    [Command] void OnCmd_PlayBurstVFX(uint vfxId) { }
    [Command] void OnCmd_ThrowState(bool start) { }
    [Command] void OnCmd_ThrowGrenade(Vector3 origin, Vector3 direction) { }
    [Command] void OnCmd_SwitchWeapon(int index) { }
    [Command] void OnCmd_SwitchGrenade(uint itemNetId) { }
    [Command] void OnCmd_BagSwitchWeapon(CharEqpItemType targetType, uint newWeaponId, CharEqpItemType orinType) { }
    [Command] void OnCmd_SwitchWeaponPart(CharEqpItemType targetType, uint itemNetId, CharEqpItemType orinType) { }
    [Command] void OnCmd_tfWeaponPartToBag(CharEqpItemType type, uint itemNetId) { }
    [Command] void OnCmd_UseItem(uint itemNetId) { }
    [Command] void OnCmd_Reload(float time, bool singleMode, ReloadAnimType reloadAnimType) { }
    [Command] void OnCmd_ManualReload() { }
    [Command] void OnCmd_CancelAction(AgentActionFactory.AgentState stateType) { }
    [Command] void OnCmd_FinishAction(ESubStateType subStateType) { }
    [Command] void OnCmd_PickupItem(uint itemNetId) { }
    [Command] void OnCmd_AutoPickupItem(uint itemNetId) { }
    [Command] void OnCmd_DrawEnergySword(uint itemNetId, float time) { }
    [Command] void OnCmd_DropEquipment(CharEqpItemType type, uint itemNetID) { }
    [Command] void OnCmd_AbandonItem(uint itemNetId, int count) { }
    [Command] void OnCmd_ChangeClothesProject(int canIndex) { }
    [Command] void OnCmd_ReceiveTeamMsgServer(string? canTeamId, byte[]? canInfo) { }
    [Command] void OnCmd_PickedClothesItem(uint itemNetId, uint changeId, ClothesAbandonType canType) { }
    [Command] void OnCmd_AbandonClothesItem(uint itemNetId, int canIndex, ClothesAbandonType canType) { }
    [Command] void OnCmd_ResetToReadyPosition() { }
    [Command] void OnCmd_SprintState(bool state) { }
    [Command] void OnCmd_InFiveSprint() { }
    [Command] void OnCmd_SneakyState(bool state) { }
    [Command] void OnCmd_IsMove(bool flag, Quaternion rot) { }
    [Command] void OnCmd_RemoveSeePlayerDic(uint canNetId) { }
    [Command] void OnCmd_TakeSpecialItem(uint canNetId, CharEqpItemType canType) { }
    [Command] void OnCmd_DisTakeSpecialItem(uint canNetId, CharEqpItemType canType) { }
    [Command] void OnCmd_DisplayAction(int actionId) { }
    [Command] void OnCmd_createItem(int itemId) { }
    [Command] void OnCmd_CreateBananaPeel() { }
    [Command] void OnCmd_AddKillForClient() { }
    [Command] void OnCmd_AddAssistForClient() { }
    [Command] void OnCmdSkipGaze(int playerID) { }
    [Command] void OnCmd_OnlyMeAudioTrigger() { }
    [ClientCall] void OnRpc_TestLog(string? canStr) { }
    [ClientCall] void OnRpc_ChangePlayerRotation(Quaternion rot) { }
    [ClientCall] void OnRpc_PlayBulletVFX(Vector3 hitPoint) { }
    [ClientCall] void OnRpc_OnOnBananaTrapEnter() { }
    [ClientCall] void OnRpc_OnFire(uint canNetId, int canFireCount) { }
    [ClientCall] void OnRpc_OnHit(Vector3 hitPos, uint canNetID, BattleDamageType damageType) { }
    [ClientCall] void OnRpc_HitWall(Vector3 point, Vector3 normal, NetworkIdentity? parentIdentity) { }
    [ClientCall] void OnRpc_SpawnBulletHole(Vector3 point, Vector3 normal, NetworkIdentity? parent) { }
    [ClientCall] void OnRpc_HitWater(Vector3 point) { }
    [ClientCall] void OnRpc_HitShield(Vector3 point, Vector3 normal) { }
    [ClientCall] void OnRpc_PlaySound(uint canNetId, int canId, bool canIsLoop) { }
    [ClientCall] void OnRpc_StopSound(int canId) { }
    [ClientCall] void OnRpc_Burst_BodyVFX(uint playerId) { }
    [ClientCall] void OnRpc_Burst_AttackVFX(uint playerId) { }
    [ClientCall] void OnRpc_PoisonHitDamage() { }
    [ClientCall] void OnRpc_AudioTrigger(AudioTriggerType canType) { }
    [TargetCall] void OnTarget_GrenadeExhausted(int index) { }
    [TargetCall] void OnTargetRpc_changePlayerPos(Vector3 pos) { }
    [TargetCall] void OnTargetHitHandler(uint causerId) { }
    [TargetCall] void OnTargetBeBoomAudioChange() { }
    [TargetCall] void OnTargetDamageHandler(NetworkIdentity? attacker, NetworkIdentity? victim, float damage, bool crit, DamagePart canPart, bool canIsDieBoo) { }
    [TargetCall] void OnTarget_OnBombSelf() { }
    [TargetCall] void OnTarget_ChangeWeaponFailed() { }
    [TargetCall] void OnTarget_PickupItem() { }
    [TargetCall] void OnTarget_GetItem(int itemId) { }
    [TargetCall] void OnTarget_ShowWarnning() { }
    [TargetCall] void OnTarget_AutoPickupItem() { }
    [TargetCall] void OnTarget_OilDrumBomb(Vector3 pos) { }
    [TargetCall] void OnTarget_ShutDownCurrent() { }
    public void TestCreateItem(int itemId) { }
    public void Weak() { }
    public void MakePlayerUnVisible() { }
    public void ChangePlayerPosition(Vector3 pos) { }
    public void ClientTeleport(Vector3 pos) { }
    public void CallChangeMoveState(bool isMove, Quaternion localRot) { }
    public void ShutDownCurState() { }
    public void SwitchWeapon(int index) { }
    public void UseGrenade(uint itemNetId) { }
    public void Fire(Vector3 origin, Vector3 dir, float fireRange, int weaponId) { }
    public void PickupItem(uint itemNetId, int pickType, bool truePick) { }
    public void AbandonItem(uint itemNetId, int canCount) { }
    public void UsedItem(uint itemNetId, int count) { }
    public void GenerateSelfItem(int itemId, uint count) { }
    public void targetDamageCallClient(CharacterNetCore targetCore, float damage, bool crit, DamagePart canPart, bool canIsDieBoo) { }
    public void CallClientPlayBeDamageInfo(CharacterNetCore targetCore, uint causerId) { }
    public void TakeDamage(Vector3 point, DamagePart part, uint causerId, int weaponId, float finalDamageRate) { }
    public Item? AbandonItemPart(int itemId, int count) => null;
}
