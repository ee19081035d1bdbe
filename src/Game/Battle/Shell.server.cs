/*
 * Gives every battle lookup a fixed empty answer, whatever id is passed. A component goes from
 * BattleManager through DataManager to a lookup and can meet null at both steps, so each needs its
 * own check. TeamModel and TeamVisibility take connections but keep none, so the order of their
 * observer calls does not matter. Only what others write into the settable properties, public
 * fields and member dictionary lasts.
 */
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.Battle;

// Shell: what the player's components ask of the battle. Delete this file when the real classes come.
public sealed class BattleManager : NetBehaviourSingleBase
{
    public BattleDataManager? DataManager { get; set; }
    public eGameModel CurGameModelType { get; set; }
    public GameModeBase? CurGameMode { get; set; }
}

public abstract class GameModeBase : NetWorkBehaviourBase
{
    public bool IsSettle { get; set; }
}

public sealed class PlayerDataNode
{
    public string? PlayerID, TeamID;
    public CharacterNetCore? CharCore;
}

public sealed class BattleDataManager
{
    /// <summary>
    /// Null and not an empty dictionary, so a foreach straight over the result would throw.
    /// </summary>
    public Dictionary<uint, PlayerDataNode>? GetAllPlayer() => null;
    public PlayerDataNode? GetPlayerData(uint netId) => null;
    public CharacterSoul? GetCharacterSoulServer(uint netId) => null;
    public Dictionary<uint, CharacterSoul>? GetAllPlayerSoul() => null;
    public Dictionary<string, TeamModel>? GetAllTeam() => null;
    public TeamModel? GetTeam(string teamId) => null;
    public CharacterNetCore? GetLocalPlayer() => null;
    public CharacterSoul? GetLocalPlayerSoul() => null;
    /// <summary>
    /// Takes a signed id where the neighbouring lookups take uint, so a uint id has to be cast on
    /// the way in.
    /// </summary>
    public CharacterNetCore? GetCharacterById(int netId) => null;
    public CharacterSoul? GetCharacterSoulById(uint netId) => null;
    public Dictionary<uint, CharacterNetCore>? GetVisibleCharacters() => null;
    public Dictionary<uint, CharacterNetCore>? GetTeamCharacters() => null;
    public CharacterNetCore? GetTeamCharacter(uint netId) => null;
    public string GetTeamId() => "";
    public TeamModel? GetClientTeamModel() => null;
    public List<CharacterNetCore>? GetTeamPlayers(string teamId) => null;
    public List<CharacterNetCore>? GetEnemyTeamPlayersByMyTeamID(string? teamId) => null;
}

public class TeamModel : NetWorkBehaviourBase
{
    public string TeamID { get; set; } = "";
    public Dictionary<uint, CharacterNetCore> TeamMemberCharacterNetCore { get; } = [];
    public TeamVisibility? teamVisibility { get; set; }
    public void AddObsForSoul(Connection connection) { }
    public void RemoveSoulFromObs(Connection connection) { }
}

public sealed class TeamVisibility
{
    public void RemoveObs(Connection connection) { }
    public void RebuildObservers() { }
}

public sealed class GameNetworkServerGridChecker : Component;

public sealed class PoisonCircle : NetBehaviourSingleBase
{
    public int LevelIndex { get; set; }
}

/// <summary>
/// Numbered from 0 in this order, BLOOD 0 to DRIVER 6, so a name put in the middle shifts the
/// numbers after it.
/// </summary>
public enum KillDamageType { BLOOD, LIGHT, BOOM, ZOOM, WEAPON, MELLEE_WEAPON, DRIVER }

public enum KillDieType { DOWN, HEAD_DOWN, DIE, HEAD_DIE }

/// <summary>
/// A new instance already reads as BLOOD and DOWN, the zero values, so unset kinds cannot be told
/// from those two.
/// </summary>
public sealed class BattleHurtInfo
{
    public uint attackNetID, hitNetID;
    public KillDamageType damageType;
    public KillDieType dieType;
    public int weaponID;
}

public static partial class BattleHelper
{
    public static bool IsResumeDrug(int itemId) => false;
}
