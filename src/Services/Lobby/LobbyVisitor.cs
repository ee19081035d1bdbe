using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Google.Protobuf;
using Md;
using Tavrin.Engine;
using Tavrin.Services.Matching;
using TcpSocket.Proto;

namespace Tavrin.Services.Lobby;

/// <summary>One connection's way through the lobby: what it asks and what it is answered.</summary>
/// <param name="mayTryCode">Counts a new team code; false for one too many.</param>
/// <param name="reachedAt">The address by which it has reached this machine, and will reach backend and battle.</param>
sealed partial class LobbyVisitor(LobbyState state, Matchmaker matchmaker, Func<bool> mayTryCode, IPAddress reachedAt, int httpPort)
{
    /// <summary>128 bits as hexadecimal digits.</summary>
    const int ShortestSecret = 32;
    const int PlayerIdBytes = 8;

    static readonly TimeSpan versionWarningPause = TimeSpan.FromMinutes(1);

    LobbyPlayer? player;
    bool isNamed;

    LobbyPlayer Player
    {
        get
        {
            if (player == null) throw new LobbyRefusal(STATUS_CODE.ErrNoLogin);
            return player.Visitor == this ? player : throw new LobbyRefusal(STATUS_CODE.ErrAlrealyLogin, "The player has logged in elsewhere.");
        }
    }

    public CmdPacket Answer(CmdPacket request)
    {
        var head = new PkgHead { Cmd = request.Head?.Cmd ?? 0, Serial = request.Head?.Serial ?? 0, TransType = TRANS_TYPE.Response };
        var reply = new CmdPacket { Head = head };
        try
        {
            reply.Body = Answer(request, head).ToByteString();
        }
        catch (LobbyRefusal refusal)
        {
            head.StatusCode = (uint)refusal.Status;
            if (refusal.Message != "") head.Options["reason"] = refusal.Message;
        }
        catch (Exception error) when (error is InvalidProtocolBufferException or JsonException or InvalidOperationException)
        {
            head.StatusCode = (uint)STATUS_CODE.ErrValidate;
        }
        return reply;
    }

    /// <summary>The connection has ended. A wait ends with it; a place in a battle stays, also in one that is still made ready.</summary>
    public void Leave()
    {
        if (player?.Visitor != this) return;
        player.Visitor = null;
        player.LeftAt = state.Now;
        EngineLog.Info($"{player.Profile.Name} has left.");
        if (player.IsWaiting) matchmaker.GiveUp(player);
    }

    IMessage Answer(CmdPacket request, PkgHead reply) => (GAME_CMD)reply.Cmd switch
    {
        GAME_CMD.Hello => new HelloRsp { Version = state.Version },
        GAME_CMD.Login => Login(Md.Login.Parser.ParseFrom(request.Body), request.Head.Options.GetValueOrDefault("Version", ""), reply),
        GAME_CMD.Heartbeat => Beat(Heartbeat.Parser.ParseFrom(request.Body), request.Head, reply),
        GAME_CMD.Getbattledatainfo => TakeProfile(request.Head.Options.GetValueOrDefault("Profile", "")),
        GAME_CMD.Domatch => DoMatch(Md.DoMatch.Parser.ParseFrom(request.Body)),
        GAME_CMD.Querymatch => QueryMatch(Md.QueryMatch.Parser.ParseFrom(request.Body), request.Head, reply),
        GAME_CMD.Cancelmatch => CancelMatch(Md.CancelMatch.Parser.ParseFrom(request.Body)),
        GAME_CMD.Joinbattle => JoinBattle(Md.JoinBattle.Parser.ParseFrom(request.Body)),
        GAME_CMD.Getplayerbattlesession => FindWayBack(request.Head),
        GAME_CMD.Delplayerbattlesession => GiveUpBattle(),
        GAME_CMD.Getsummary => GetSummary(Md.GetSummary.Parser.ParseFrom(request.Body), reply),
        GAME_CMD.Sendchatmessage => PassOn(SendChatMessage.Parser.ParseFrom(request.Body)),
        var command => throw new LobbyRefusal(STATUS_CODE.ErrCommon, $"This lobby doesn't know command {(int)command}"),
    };

    /// <summary>A player is whoever knows the secret whose hash is his id. A second login replaces the first.</summary>
    /// <param name="version">Of his game. The first ones name none.</param>
    LoginRsp Login(Login login, string version, PkgHead reply)
    {
        if (player != null) throw new LobbyRefusal(STATUS_CODE.ErrAlrealyLogin);
        if (login.Token.Length < ShortestSecret) throw new LobbyRefusal(STATUS_CODE.ErrLoginAccountEmpty);
        if (version != state.Version) throw RefuseVersion();
        var id = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(login.Token)), 0, PlayerIdBytes);
        if (!state.Players.TryGetValue(id, out player)) state.Players[id] = player = new LobbyPlayer(id, Profile.Plain(state.Catalog, "Player"));
        player.Visitor?.Leave();
        player.Visitor = this;
        player.Token = Secrets.New();
        reply.Options["Backend"] = $"http://{new IPEndPoint(reachedAt, httpPort)}";
        reply.Options["Token"] = player.Token;
        reply.Options["KillsToWin"] = $"{state.Catalog.KillsToWin}";
        return new LoginRsp { UID = id, UseInfo = new UserInfo { UID = id, HasRole = true } };
    }

    /// <summary>The first versions show no reason. Whoever runs the lobby reads it too, and can tell the player.</summary>
    LobbyRefusal RefuseVersion()
    {
        // They try again and again.
        if (state.Now >= state.NextVersionWarning)
        {
            EngineLog.Warning($"Somebody with another version of the game was not let in. Everybody needs the lobby's, {state.Version}.");
            state.NextVersionWarning = state.Now + versionWarningPause;
        }
        return new LobbyRefusal(STATUS_CODE.ErrCommon, $"This lobby has another version of the game, {state.Version}. Everybody needs the same.");
    }

    GetBattleDataInfoRsp TakeProfile(string json)
    {
        var name = Player.Profile.Name;
        var profile = Player.Profile = Profile.Read(json, state.Catalog);
        if (!isNamed) EngineLog.Info($"{profile.Name} is here.");
        else if (profile.Name != name) EngineLog.Info($"{name} is now called {profile.Name}.");
        isNamed = true;
        return new GetBattleDataInfoRsp
        {
            EquipID = { profile.Outfits[profile.Outfit].Select(static id => (uint)id) },
            CurAvatarSetting = (uint)profile.Outfit,
            CardSkillIds = { profile.Skills.Select(static id => (uint)id) },
            RoleInfo = new RoleInfo { UID = Player.Id, RoleName = profile.Name, Sex = (SEX)profile.Sex },
        };
    }
}
