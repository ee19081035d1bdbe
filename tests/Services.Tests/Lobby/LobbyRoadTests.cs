using System.Collections.Concurrent;
using System.Net;
using Google.Protobuf;
using Md;
using Tavrin.Services.Lobby;
using Tavrin.Lobby;
using TcpSocket.Proto;

namespace Tavrin.Services.Tests.Lobby;

/// <summary>Walks through the stand-in lobby with the game's own link, as the scripts do.</summary>
public sealed class LobbyRoadTests : IDisposable
{
    readonly LobbyServer server = new(0, new IPEndPoint(IPAddress.Parse("10.0.0.7"), 7777));
    readonly BlockingCollection<CmdPacket> replies = [];

    public void Dispose() => server.Dispose();

    [Fact]
    public void From_login_into_a_battle()
    {
        var client = Connect();
        Assert.NotEqual("", Ask<HelloRsp>(client, GAME_CMD.Hello, new Hello()).Version);
        Refuse(STATUS_CODE.ErrNoLogin, client, GAME_CMD.Getrole, new GetRole());
        Refuse(STATUS_CODE.ErrLoginAccountEmpty, client, GAME_CMD.Login, new Login());

        var login = Ask<LoginRsp>(client, GAME_CMD.Login, new Login { OpenID = "ann", LoginType = LOGIN_TYPE.Guest });
        Assert.False(login.UseInfo.HasRole);
        Assert.Null(Ask<GetRoleRsp>(client, GAME_CMD.Getrole, new GetRole()).RoleInfo);
        Refuse(STATUS_CODE.ErrDoMatch, client, GAME_CMD.Domatch, new DoMatch());

        var name = Ask<RandRoleNameRsp>(client, GAME_CMD.Randrolename, new RandRoleName()).RoleName;
        var role = Ask<CreateRoleRsp>(client, GAME_CMD.Createrole, new CreateRole { RoleName = name, Sex = SEX.Femaile }).RoleInfo;
        Assert.Equal((name, SEX.Femaile, login.UID), (role.RoleName, role.Sex, role.UID));
        Assert.Equal(role, Ask<GetRoleRsp>(client, GAME_CMD.Getrole, new GetRole()).RoleInfo);
        Assert.Equal(3, Ask<HeartbeatRsp>(client, GAME_CMD.Heartbeat, new Heartbeat { Counter = 3 }).Counter);

        var match = Ask<DoMatchRsp>(client, GAME_CMD.Domatch, new DoMatch { MatchNum = 1, TeamKey = "red" });
        var found = Ask<QueryMatchRsp>(client, GAME_CMD.Querymatch, new QueryMatch { MatchRequestId = match.MatchRequestId });
        Assert.Equal(MATCH_STATUS.MatchCompleted, found.Status);

        var battle = Ask<JoinBattleRsp>(client, GAME_CMD.Joinbattle, new JoinBattle { GameServerSessionId = found.GameServerSessionId });
        Assert.Equal((login.UID, "10.0.0.7", 7777ul, "red"), (battle.PlayerId, battle.IpAddress, battle.Port, battle.TeamId));
        Assert.DoesNotContain("", new[] { battle.PlayerSessionId, battle.RoundId });
        client.CloseSocket();
    }

    [Fact]
    public void The_player_is_known_again_and_keeps_his_name_and_match()
    {
        TcpSocketClient ann = Connect(), bob = Connect();
        var uid = Ask<LoginRsp>(ann, GAME_CMD.Login, new Login { OpenID = "ann" }).UID;
        Ask<CreateRoleRsp>(ann, GAME_CMD.Createrole, new CreateRole { RoleName = "Ann" });
        Refuse(STATUS_CODE.ErrCreateroleExist, ann, GAME_CMD.Createrole, new CreateRole { RoleName = "Anna" });
        var match = Ask<DoMatchRsp>(ann, GAME_CMD.Domatch, new DoMatch()).MatchRequestId;

        Ask<LoginRsp>(bob, GAME_CMD.Login, new Login { OpenID = "bob" });
        Refuse(STATUS_CODE.ErrCreateroleRepeatedname, bob, GAME_CMD.Createrole, new CreateRole { RoleName = "Ann" });
        Refuse(STATUS_CODE.ErrQueryMatch, bob, GAME_CMD.Querymatch, new QueryMatch { MatchRequestId = match });

        ann.CloseSocket();
        ann = Connect();
        var login = Ask<LoginRsp>(ann, GAME_CMD.Login, new Login { OpenID = "ann" });
        Assert.Equal((uid, true), (login.UID, login.UseInfo.HasRole));

        Ask<CancelMatchRsp>(ann, GAME_CMD.Cancelmatch, new CancelMatch { MatchRequestId = match });
        Assert.Equal(MATCH_STATUS.MatchCanceled, Ask<QueryMatchRsp>(ann, GAME_CMD.Querymatch, new QueryMatch { MatchRequestId = match }).Status);
        Refuse(STATUS_CODE.ErrJoinBattle, ann, GAME_CMD.Joinbattle, new JoinBattle());
        ann.CloseSocket();
        bob.CloseSocket();
    }

    [Fact]
    public void Other_commands_are_unknown()
    {
        var client = Connect();
        client.SendPbMsg((uint)GAME_CMD.Getmaillist, new GetMailList());
        var reply = NextReply();
        Assert.Equal((uint)STATUS_CODE.ErrCommon, reply.Head.StatusCode);
        Assert.Contains("12001", reply.Head.Options["reason"]);
        client.CloseSocket();
    }

    TcpSocketClient Connect()
    {
        var client = new TcpSocketClient();
        foreach (var command in Enum.GetValues<GAME_CMD>()) client.RegisteHandle((uint)command, reply => replies.TryAdd(reply));
        client.SendConnect("127.0.0.1", server.Port);
        Assert.True(SpinWait.SpinUntil(client.IsConnected, TimeSpan.FromSeconds(60)));
        return client;
    }

    T Ask<T>(TcpSocketClient client, GAME_CMD command, IMessage request) where T : IMessage<T>, new()
    {
        client.SendPbMsg((uint)command, request);
        var reply = NextReply();
        Assert.Equal(((uint)command, TRANS_TYPE.Response, 0u), (reply.Head.Cmd, reply.Head.TransType, reply.Head.StatusCode));
        var message = new T();
        message.MergeFrom(reply.Body);
        return message;
    }

    void Refuse(STATUS_CODE status, TcpSocketClient client, GAME_CMD command, IMessage request)
    {
        client.SendPbMsg((uint)command, request);
        Assert.Equal(status, (STATUS_CODE)NextReply().Head.StatusCode);
    }

    CmdPacket NextReply()
    {
        Assert.True(replies.TryTake(out var reply, TimeSpan.FromSeconds(60)), "The lobby didn't answer");
        return reply;
    }
}
