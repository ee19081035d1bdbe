using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Battle.Tests;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Bench;

/// <summary>A server whose players and goods are little more than their checkers. Half of the goods lie in ten towns.</summary>
sealed class Island
{
    const int Size = 1600;
    const int TownRadius = 60;

    readonly Vector3[] towns = [.. Enumerable.Range(0, 10).Select(static _ => Anywhere())];
    readonly List<Transform> players = [];
    readonly List<Vector3> goals = [];

    public Island(int playerCount, int goodsCount)
    {
        var manager = new SceneObject("network").Add<NetworkManager>();
        manager.Port = 0;
        manager.StartServer();
        var battle = new SceneObject("battle").Add<BattleManager>();
        battle.SceneObject.Add<NetworkIdentity>();
        // Only its registries: a mode and its phases are not what is measured.
        battle.onCommonInit();
        battle.DataManager.InitServer();

        var goods = Template(CheckerType.Goods);
        for (var i = 0; i < goodsCount; i++) NetworkServer.Spawn(goods.Instantiate(i % 2 == 0 ? InATown(towns.Length) : Anywhere(), Quaternion.Identity));
        var player = Template(CheckerType.Player);
        for (var i = 0; i < playerCount; i++) AddPlayer(player);
    }

    /// <summary>Each player makes for a place in one of the first towns, and there picks the next.</summary>
    public void Move(float metres, int townCount)
    {
        for (var i = 0; i < players.Count; i++)
        {
            players[i].Position = Maths.MoveTowards(players[i].Position, goals[i], metres);
            if (players[i].Position == goals[i]) goals[i] = InATown(townCount);
        }
    }

    /// <summary>Puts everybody into one of the first towns, all at once.</summary>
    public void Land(int townCount)
    {
        for (var i = 0; i < players.Count; i++) players[i].Position = goals[i] = InATown(townCount);
    }

    static Vector3 Anywhere() => new(Randoms.Range(0f, Size), 0, Randoms.Range(0f, Size));

    static SceneObject Template(CheckerType type)
    {
        var template = SceneObject.NewTemplate(type.ToString());
        template.Add<GameNetworkServerGridChecker>().checkerType = type;
        NetworkTemplates.Register(template.Name, template);
        return template;
    }

    Vector3 InATown(int townCount) => CommonTool.GetRandomPoint(towns[Randoms.Range(0, townCount)], TownRadius);

    void AddPlayer(SceneObject template)
    {
        var player = NetworkServer.Spawn(template.Instantiate(Anywhere(), Quaternion.Identity))!;
        // Added after the spawn they never start, but answer the checkers whether the player is dead.
        player.Add<CharStateSyncComp>().Enabled = false;
        player.Add<CharacterNetCore>().Enabled = false;
        EventCenter.fire(Events.SERVER_ADD_PLAYER, player, new CreatePlayerMessage());
        SilentClient.Play(player);
        players.Add(player.Transform);
        goals.Add(player.Transform.Position);
    }
}
