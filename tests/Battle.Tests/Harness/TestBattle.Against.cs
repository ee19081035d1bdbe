using Tavrin.Ai;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests;

public sealed partial class TestBattle
{
    /// <summary>In Against: the other team. The host's player is in <see cref="PlayerId"/>.</summary>
    public const string Enemies = "red";

    public GameModeAgainst AgainstMode => (GameModeAgainst)Manager.CurGameMode!;

    /// <summary>Against in a short warm-up, which ends by <see cref="Begin"/>. Its bots stand still unless they are to fight.</summary>
    /// <param name="mates">The bots in the host's team from the start.</param>
    /// <param name="enemies">The bots in the other team from the start.</param>
    /// <param name="spares">So many more wait for a place in each team.</param>
    /// <param name="botsFight">The host simulates them, as in a real round.</param>
    public static TestBattle Against(int mates = 4, int enemies = 5, int spares = 1, bool botsFight = false)
    {
        const int Playing = 1, Spare = 2;
        ConfigOverrides.Add("BattleModel.1003.PreBattleTime=3");
        var backend = new TestBackend
        {
            Roster = [.. Bots(PlayerId, Playing, mates), .. Bots(Enemies, Playing, enemies), .. Bots(PlayerId, Spare, spares), .. Bots(Enemies, Spare, spares)],
        };
        var battle = new TestBattle("AgainstSingleTest", 1003, ["mathCode=1003-13", "enableTestCommands=true"], backend);
        if (!botsFight) FrameLoop.Receive.Add(HoldBots);
        return battle;

        static IEnumerable<(string, int)> Bots(string team, int type, int count) => Enumerable.Repeat((team, type), count);
    }

    /// <summary>The members of a team that the server has, in the order of their joining.</summary>
    public static List<CharacterNetCore> Team(string teamId) =>
        [.. CharacterManager.GetAllPlayersServer()!.Values.Select(static node => node.CharCore).Where(player => player.CharData.TeamId == teamId).OrderBy(static player => player.NetId)];

    static void HoldBots()
    {
        foreach (var node in CharacterManager.GetAllPlayersServer()?.Values.AsEnumerable() ?? []) node.CharCore.Get<AgainstAIDancer>()?.Enabled = false;
    }
}
