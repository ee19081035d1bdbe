using System.Net.WebSockets;
using Md;
using Microsoft.AspNetCore.Http;
using Tavrin.Services.Lobby;
using Tavrin.Services.Matching;

namespace Tavrin.Services.Voice;

/// <summary>
/// Passes speech on to the others in a room. The token of his login says who a player is, and his seat which rooms he
/// shares: his round's and his team's. In any other he is alone.
/// </summary>
sealed class VoiceRelay(LobbyState state)
{
    const int MostRooms = 4;

    readonly Dictionary<LobbyPlayer, Guest> guests = [];

    /// <summary>Serves one client for as long as he stays.</summary>
    public async Task Serve(HttpContext context)
    {
        if (Admit(context.Request.Headers.Authorization.ToString()) is not { } guest)
        {
            context.Response.StatusCode = StatusCodes.Status401Unauthorized;
            return;
        }
        await guest.Line.Run(_ => Accept(context), packet => Take(guest, packet));
        lock (state.Gate)
            if (guests.GetValueOrDefault(guest.Player) == guest) guests.Remove(guest.Player);
    }

    static Task<WebSocket> Accept(HttpContext context) =>
        context.WebSockets.AcceptWebSocketAsync(new WebSocketAcceptContext { KeepAliveInterval = VoiceLine.PingPause, KeepAliveTimeout = VoiceLine.PingPatience });

    /// <summary>A player has one line: the new one ends the old.</summary>
    Guest? Admit(string token)
    {
        lock (state.Gate)
        {
            if (state.Players.Values.FirstOrDefault(each => each.Token == token) is not { } player) return null;
            guests.GetValueOrDefault(player)?.Line.Close();
            return guests[player] = new Guest(player, token);
        }
    }

    void Take(Guest guest, VoicePacket packet)
    {
        lock (state.Gate)
        {
            switch (packet.Kind)
            {
                case EVoicePacket.Join:
                    var isAdmitted = packet.User == guest.Player.Id && guest.Rooms.Count < MostRooms;
                    if (isAdmitted) guest.Rooms.Add(packet.Room);
                    guest.Line.Send(new(isAdmitted ? EVoicePacket.Joined : EVoicePacket.Refused, packet.Room));
                    break;
                case EVoicePacket.Leave:
                    guest.Rooms.Remove(packet.Room);
                    break;
                case EVoicePacket.Sound when guest.Allowance.Take(state.Now):
                    PassOn(guest, packet with { User = guest.Player.Id });
                    break;
            }
        }
    }

    void PassOn(Guest speaker, VoicePacket sound)
    {
        if (speaker.RoundSharedIn(sound.Room) is not { } round) return;
        foreach (var seat in round.Seats)
            if (guests.TryGetValue(seat.Player, out var listener) && listener != speaker && listener.RoundSharedIn(sound.Room) == round) listener.Line.Send(sound);
    }

    sealed class Guest(LobbyPlayer player, string token)
    {
        public LobbyPlayer Player => player;
        public VoiceLine Line { get; } = new();
        public HashSet<string> Rooms { get; } = [];
        public SpeechAllowance Allowance { get; } = new();

        /// <summary>
        /// The round with whose players he shares a room; null where he is alone. It is asked for every packet, since he may
        /// have left his battle. A later login ends his line.
        /// </summary>
        public Round? RoundSharedIn(string room)
        {
            if (player.Token != token) Line.Close();
            else if (Rooms.Contains(room) && player.Ticket is { Status: MATCH_STATUS.MatchCompleted, Seat: { Round.FinishedAt: null } seat })
                return room == seat.Round.Id || room == seat.TeamId ? seat.Round : null;
            return null;
        }
    }
}
