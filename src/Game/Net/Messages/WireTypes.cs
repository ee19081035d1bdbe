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

// What the battle sends apart from its messages: one type a line, in alphabetical order.
[assembly: WireTypes(
    typeof(AgainstPlayerDataModel),
    typeof(AgainstRefreshPointType),
    typeof(AgainstTeamDataModel),
    typeof(AgentActionFactory.AgentState),
    typeof(AudioTriggerType),
    typeof(AvatarPartType),
    typeof(BagNoWeaponType),
    typeof(BattleDamageType),
    typeof(BattleInfoEffectType),
    typeof(BattleItemType),
    typeof(BoxData[]),
    typeof(BoxLevel),
    typeof(byte[]),
    typeof(CharacterBonePartType),
    typeof(CharEqpItemType),
    typeof(CharStateModel),
    typeof(ClientDamageData),
    typeof(ClothesAbandonType),
    typeof(CreateSkillEntityData),
    typeof(CreateSkillHandData),
    typeof(DamagePart),
    typeof(DisplayData),
    typeof(EAgainstSliderType),
    typeof(eGameModel),
    typeof(eGameState),
    typeof(EPlayMode),
    typeof(EStateType),
    typeof(ESubStateType),
    typeof(GoodsGroupLayout),
    typeof(HotZonePosition),
    typeof(ItemType),
    typeof(List<int>),
    typeof(NetworkIdentity[]),
    typeof(FlyEggStatus),
    typeof(ParachutingAerocraft.FireState),
    typeof(ParachutingMessageType),
    typeof(ParachutingState),
    typeof(Quaternion[]),
    typeof(ReloadAnimType),
    typeof(SceneObjectType),
    typeof(SkillExpressionData),
    typeof(SkillExpressionProgressStateType),
    typeof(SkillExpressionUseStateType),
    typeof(uint[]),
    typeof(Vector3[]),
    typeof(WeaponType))]
