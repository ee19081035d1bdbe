using Google.Protobuf;
using Md;
using TcpSocket.Proto;

namespace Tavrin.Services.Lobby;

/// <summary>One connection's way through the lobby: what it asks and what it is answered.</summary>
sealed class LobbyVisitor(LobbyState state)
{
    LobbyPlayer? player;

    LobbyPlayer Player => player ?? throw new LobbyRefusal(STATUS_CODE.ErrNoLogin);

    public CmdPacket Answer(CmdPacket request)
    {
        var head = new PkgHead { Cmd = request.Head?.Cmd ?? 0, Serial = request.Head?.Serial ?? 0, TransType = TRANS_TYPE.Response };
        var reply = new CmdPacket { Head = head };
        try
        {
            lock (state.Gate) reply.Body = Answer((GAME_CMD)head.Cmd, request.Body).ToByteString();
        }
        catch (LobbyRefusal refusal)
        {
            head.StatusCode = (uint)refusal.Status;
            if (refusal.Message != "") head.Options["reason"] = refusal.Message;
        }
        catch (InvalidProtocolBufferException)
        {
            head.StatusCode = (uint)STATUS_CODE.ErrValidate;
        }

        return reply;
    }

    IMessage Answer(GAME_CMD command, ByteString body) => command switch
    {
        GAME_CMD.Hello => new HelloRsp { Version = "1.0" },
        GAME_CMD.Login => Login(Md.Login.Parser.ParseFrom(body)),
        GAME_CMD.Heartbeat => new HeartbeatRsp { Counter = Heartbeat.Parser.ParseFrom(body).Counter },
        GAME_CMD.Randrolename => new RandRoleNameRsp { RoleName = FreeName() },
        GAME_CMD.Createrole => CreateRole(Md.CreateRole.Parser.ParseFrom(body)),
        GAME_CMD.Getrole => new GetRoleRsp { RoleInfo = Player.Role },
        GAME_CMD.Domatch => DoMatch(Md.DoMatch.Parser.ParseFrom(body)),
        GAME_CMD.Querymatch => QueryMatch(Md.QueryMatch.Parser.ParseFrom(body)),
        GAME_CMD.Cancelmatch => CancelMatch(Md.CancelMatch.Parser.ParseFrom(body)),
        GAME_CMD.Joinbattle => JoinBattle(Md.JoinBattle.Parser.ParseFrom(body)),
        _ => throw new LobbyRefusal(STATUS_CODE.ErrCommon, $"This lobby doesn't know command {(int)command}"),
    };

    LoginRsp Login(Login login)
    {
        if (player != null) throw new LobbyRefusal(STATUS_CODE.ErrAlrealyLogin);
        if (login.OpenID == "") throw new LobbyRefusal(STATUS_CODE.ErrLoginAccountEmpty);

        if (!state.Players.TryGetValue(login.OpenID, out player))
        {
            player = new LobbyPlayer(new UserInfo { OpenID = login.OpenID, UID = LobbyState.NewId(), CreateTime = LobbyState.Now() });
            state.Players[login.OpenID] = player;
        }

        var account = player.Account;
        account.Region = login.Region;
        account.ChannelID = login.ChannelID;
        account.LoginType = login.LoginType;
        account.AccountGainType = login.AccountGainType;
        account.SdkType = login.SdkType;
        account.PhoneOS = login.PhoneOs;
        account.LastLoginTime = LobbyState.Now();
        return new LoginRsp { UID = account.UID, UseInfo = account };
    }

    string FreeName()
    {
        string name;
        do name = $"Player{Random.Shared.Next(1000, 1_000_000)}";
        while (state.IsNameTaken(name));
        return name;
    }

    CreateRoleRsp CreateRole(CreateRole wish)
    {
        if (Player.Role != null) throw new LobbyRefusal(STATUS_CODE.ErrCreateroleExist);
        if (wish.RoleName == "") throw new LobbyRefusal(STATUS_CODE.ErrRoleCreateFail);
        if (state.IsNameTaken(wish.RoleName)) throw new LobbyRefusal(STATUS_CODE.ErrCreateroleRepeatedname);

        Player.Account.HasRole = true;
        Player.Role = new RoleInfo
        {
            RoleId = LobbyState.NewId(),
            UID = Player.Account.UID,
            RoleName = wish.RoleName,
            Sex = wish.Sex,
            HeadImg = wish.HeadImg,
            CreateTime = LobbyState.Now(),
            Level = 1,
            Setting = new UserSetting(),
        };
        return new CreateRoleRsp { RoleInfo = Player.Role };
    }

    DoMatchRsp DoMatch(DoMatch wish)
    {
        if (Player.Role == null) throw new LobbyRefusal(STATUS_CODE.ErrDoMatch);

        Player.MatchRequestId = LobbyState.NewId();
        // The battle server runs already, so nobody has to wait.
        Player.MatchStatus = MATCH_STATUS.MatchCompleted;
        // Players with the same key come into the same team.
        Player.TeamId = wish.TeamKey == "" ? LobbyState.NewId() : wish.TeamKey;
        return new DoMatchRsp { MatchRequestId = Player.MatchRequestId };
    }

    QueryMatchRsp QueryMatch(QueryMatch query)
    {
        CheckMatch(query.MatchRequestId, STATUS_CODE.ErrQueryMatch);
        var reply = new QueryMatchRsp { MatchRequestId = query.MatchRequestId, Status = Player.MatchStatus };
        if (Player.MatchStatus != MATCH_STATUS.MatchCompleted) return reply;

        reply.MatchedPlayerIds.Add(Player.Account.UID);
        reply.GameServerSessionId = state.GameServerSessionId;
        return reply;
    }

    CancelMatchRsp CancelMatch(CancelMatch wish)
    {
        CheckMatch(wish.MatchRequestId, STATUS_CODE.ErrCancelMatch);
        Player.MatchStatus = MATCH_STATUS.MatchCanceled;
        return new CancelMatchRsp { MatchRequestId = wish.MatchRequestId };
    }

    JoinBattleRsp JoinBattle(JoinBattle wish)
    {
        if (Player.MatchStatus != MATCH_STATUS.MatchCompleted || wish.GameServerSessionId != state.GameServerSessionId)
            throw new LobbyRefusal(STATUS_CODE.ErrJoinBattle);

        return new JoinBattleRsp
        {
            GameServerSessionId = state.GameServerSessionId,
            PlayerId = Player.Account.UID,
            PlayerSessionId = LobbyState.NewId(),
            Status = "ACTIVE",
            IpAddress = state.Battle.Address.ToString(),
            Port = (ulong)state.Battle.Port,
            RoundId = state.RoundId,
            TeamId = Player.TeamId,
        };
    }

    void CheckMatch(string id, STATUS_CODE refusal)
    {
        if (id == "" || id != Player.MatchRequestId) throw new LobbyRefusal(refusal);
    }
}
