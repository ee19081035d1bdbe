/*
 * Lets testers spawn items and add kills or assists. The public methods send commands from the
 * client, and the server carries them out only while MatchRules.TakesTestCommands holds; otherwise
 * they do nothing.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Network;

namespace Tavrin.Character;

// For testers. A server takes these commands only where its settings say so.
public sealed partial class SyncComp
{
    const uint TestRounds = 30;
    const float TestPeelMetres = 2;

    /// <summary>
    /// Null if test commands are off, there is no battle manager, or the mode is not
    /// GameModeAgainst; the callers then do nothing.
    /// </summary>
    static GameModeAgainst? AgainstUnderTest =>
        MatchRules.TakesTestCommands ? BattleHelper.GetNetManager<BattleManager>()?.CurGameMode as GameModeAgainst : null;

    /// <summary>Client: asks for an item at his feet.</summary>
    public void TestCreateItem(int itemId) => Cmd_createItem(itemId);

    public void AddKillForClient() => Cmd_AddKillForClient();

    public void AddAssistForClient() => Cmd_AddAssistForClient();

    [Command]
    void OnCmd_createItem(int itemId)
    {
        if (!MatchRules.TakesTestCommands || ItemConfigUtils.GetItemBaseData(itemId) == null) return;
        Log.log("创建物品", itemId);
        // A charger comes with 30 rounds, anything else as a single piece. Ids without item data
        // were turned away above.
        SpawnOnGround(itemId, Transform.Position, ItemConfigUtils.GetItemType(itemId) == ItemType.Charger ? TestRounds : 1);
    }

    [Command]
    void OnCmd_CreateBananaPeel()
    {
        // Laid 2 in front of him, clear of his own feet.
        if (MatchRules.TakesTestCommands) SpawnOnGround(ServerSubStateUseItem.BananaPeelId, Transform.Position + (Transform.Forward * TestPeelMetres), 1);
    }

    [Command]
    void OnCmd_AddKillForClient() => AgainstUnderTest?.DebugAddPlayerKill(Data.TeamId, NetId);

    [Command]
    void OnCmd_AddAssistForClient() => AgainstUnderTest?.DebugAddPlayerAssist(Data.TeamId, NetId);
}
