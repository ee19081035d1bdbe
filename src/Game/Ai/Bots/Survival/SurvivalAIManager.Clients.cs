using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Ai;

// Whose client simulates a bot of the running battle. It must be sent whatever the bot can meet.
public sealed partial class SurvivalAIManager
{
    /// <summary>A client is sent all characters within 300 m of its player, and the best bot looks 90 m far.</summary>
    const float NearMetres = 200;

    /// <summary>Beyond <see cref="NearMetres"/>, so that a bot on the border does not change hands each second.</summary>
    const float FarMetres = 250;
    const float HandOnSeconds = 1;
    /// <summary>A bot that is farther behind everybody, and has had the time to come, has been left there.</summary>
    const float LeftMetres = 110, StaySeconds = 30;

    double nextHandOnTime;

    /// <summary>Those that clients simulate.</summary>
    IEnumerable<NetworkIdentity> PlacedBots => dataMgr.AllAiWithPlayer.Values.SelectMany(static bots => bots);

    /// <summary>Somebody near a place, in turn; the nearest when nobody is. Null without a player who is alive and there.</summary>
    NetworkIdentity? PlayerFor(Vector3 place, int turn)
    {
        var players = dataMgr.playerIds.Select(NetworkServer.Objects.Find).OfType<NetworkIdentity>().Where(SimulationShares.CanTake).ToList();
        var near = players.FindAll(player => Metres(player, place) <= NearMetres);
        return near.Count > 0 ? near[turn % near.Count] : players.MinBy(player => Metres(player, place));
    }

    static float Metres(NetworkIdentity o, Vector3 place) => Vector3.Distance(o.Transform.Position, place);

    /// <summary>A spare bot that is shown has been placed, and has lost its client since.</summary>
    void HandOutPlacedBots()
    {
        var spares = Enumerable.Range(0, dataMgr.SparedAICount).Select(index => dataMgr.GetSparedAI(index)!);
        var placed = spares.Where(bot => dataMgr.GetAIInfo(bot.NetId) is { Visible: true }).ToArray();
        for (var i = 0; i < placed.Length; i++) dataMgr.GrantToClient(PlayerFor(placed[i].Transform.Position, i), placed[i]);
    }

    /// <summary>A bot that has strayed from its client's player, or he from it, goes to somebody who is near it.</summary>
    void HandOnDistantBots()
    {
        var distant = PlacedBots.Where(static bot => bot.Owner?.PlayerObject is not { } player || Metres(player, bot.Transform.Position) > FarMetres);
        foreach (var bot in distant.ToArray())
        {
            var place = bot.Transform.Position;
            if (PlayerFor(place, turn: 0) is not { } player || Metres(player, place) > NearMetres) continue;
            dataMgr.RevokeFromClient(bot, isDied: false);
            dataMgr.GrantToClient(player, bot);
        }
    }

    /// <summary>A bot that all have left behind would only follow them. It leaves the world unseen, and waits for its next turn.</summary>
    void TakeBackLeftBots()
    {
        // The dead may still watch who killed them.
        var humans = CharacterManager.Humans();
        foreach (var bot in PlacedBots.Where(IsLeft).ToArray())
        {
            dataMgr.RevokeFromClient(bot, isDied: false);
            dataMgr.SetVisibility(bot, visible: false);
            bot.Transform.Position = WaitingPlace;
        }

        bool IsLeft(NetworkIdentity bot)
        {
            var place = bot.Transform.Position;
            return dataMgr.GetAIInfo(bot.NetId) is { } info && Time.Now - info.PlacedTime > StaySeconds
                && humans.TrueForAll(human => Metres(human.Identity, place) > LeftMetres && Ahead(human, place) < 0)
                && bot.Get<CharacterData>()!.watchedPlayerList.Count == 0 && !UnseenPlaces.IsSeen(place);
        }
    }
}
