namespace Tavrin.Net;

/// <summary>What a player or a bot brings into a battle.</summary>
public sealed class CharacterDataRsp
{
    public List<int>? EquipID;
    public AvatartProject? AvatarSetting;
    public List<int>? CardSkillIds;
    public List<int>? CardsPropertyIds;
    public List<int>? InitiativeSkillLevelIds;
    public RoleInfoProject? RoleInfo;
    public PlayerSeasonData? PlayerSeason;
    public List<int>? ExpressionActions;
    public List<int>? WeaponSkins;
}
