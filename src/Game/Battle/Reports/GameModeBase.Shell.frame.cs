namespace Tavrin.Battle;

// Shell: the result reports, and fillPlayerData for the modes. Delete this file when they come.
public abstract partial class GameModeBase
{
    protected void repairPlayerEndTimeStamp() { }
    protected void reportBattleDataOnBattleEnd() { }
    protected void reportBattleDataToLobServer() { }
}
