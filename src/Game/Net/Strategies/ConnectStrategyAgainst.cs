using Tavrin.Ai;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>In Against the dead come back, so a player always returns to his character. Bots are their manager's to make.</summary>
public sealed class ConnectStrategyAgainst(TavrinNetworkManager manager) : ConnectStrategyMatch(manager, BattleTemplates.AgainstPlayer)
{
    const int PlayingBot = 1, SpareBot = 2;

    protected override bool WantsBots => true;

    static GameModeAgainst? Mode => BattleHelper.GetNetManager<BattleManager>()?.CurGameMode as GameModeAgainst;

    protected override void AddBots(CreatePlayerMessage[] bots)
    {
        if (BattleHelper.GetNetManager<AIManager>() is not AgainstAIManager botManager) return;
        foreach (var bot in bots)
        {
            if (bot.playerType == SpareBot) botManager.AddSpareAi(bot);
            else if (bot.playerType == PlayingBot) botManager.onServerCreateAI(bot);
        }
    }

    protected override void OnLoading(CharacterNetCore core) => Mode?.Await(core);

    protected override void Link(Connection connection, CharacterNetCore core, bool isReconnect)
    {
        Mode?.TakePlace(core);
        Log.log("客户玩家和CharCore建立连接", core.NetId);
        LinkCharacter(connection, core, isReconnect);
    }
}
