using System.Numerics;
using Tavrin.Battle;
using Tavrin.Buffs;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.Skills;
using Tavrin.View;
using Tavrin.World;

// What the battle sends apart from its messages.
[assembly: WireTypes(
    typeof(AvatarPartType), typeof(AgainstPlayerDataModel), typeof(AgainstRefreshPointType), typeof(AgainstTeamDataModel),
    typeof(AgentActionFactory.AgentState), typeof(AudioTriggerType), typeof(BagNoWeaponType), typeof(BattleDamageType),
    typeof(BattleInfoEffectType), typeof(BattleItemType), typeof(BoxData[]), typeof(BoxLevel), typeof(CharEqpItemType),
    typeof(CharStateModel), typeof(CharacterBonePartType), typeof(ClientDamageData), typeof(ClothesAbandonType),
    typeof(CreateSkillEntityData), typeof(CreateSkillHandData), typeof(DamagePart), typeof(DisplayData), typeof(EAgainstSliderType),
    typeof(EPlayMode), typeof(EStateType), typeof(ESubStateType), typeof(GoodsGroupLayout), typeof(HotZonePosition), typeof(ItemType),
    typeof(List<int>), typeof(NetworkIdentity[]), typeof(ParachutingAerocraft.FireState), typeof(ParachutingMessageType),
    typeof(ParachutingState), typeof(Quaternion[]), typeof(ReloadAnimType), typeof(SceneObjectType),
    typeof(SkillExpressionData), typeof(SkillExpressionProgressStateType), typeof(SkillExpressionUseStateType), typeof(Vector3[]),
    typeof(WeaponType), typeof(byte[]), typeof(eGameModel), typeof(eGameState), typeof(uint[]))]
