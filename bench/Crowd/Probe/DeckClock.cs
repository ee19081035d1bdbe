using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Net;

namespace Tavrin.Bench;

/// <summary>
/// Clients that share a machine take long to load, and would miss the deck. So the bench's warm-up is endless, and is cut
/// short here once every human has been seen walking.
/// </summary>
sealed class DeckClock
{
    public const int EndlessSeconds = 10_000;
    const int DeckSeconds = 12;

    readonly HashSet<uint> walkers = [];

    public bool HaveAllCome(GameStatePreBattle warmUp)
    {
        if (warmUp.remainTime <= DeckSeconds) return true;
        foreach (var (netId, node) in CharacterManager.GetAllPlayersServer()!)
            if (node.CharCore is { CharData.IsRealPlayer: true, CharDataOwner.IsMove: true }) walkers.Add(netId);
        if (walkers.Count < TavrinNetworkManager.Instance!.runServerData.realPlayerNum) return false;
        walkers.Clear();
        warmUp.remainTime = DeckSeconds;
        return true;
    }
}
