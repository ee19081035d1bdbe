using Tavrin.Ai;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Net;

namespace Tavrin.Battle;

// On the server: who plays in which place, a bot where nobody does, and the way back for whoever falls off the map.
public sealed partial class GameModeAgainst
{
    const int HeightCheckMilliseconds = 1000;
    const float FallenHeight = -30;
    const float ResetLiftMetres = 1;

    readonly List<AgainstPlace> places = [];

    uint playerCreateIndex = 1;

    /// <summary>His client begins to load the battle. Until it is through, a bot plays in his place, or he is safe.</summary>
    public void Await(CharacterNetCore person)
    {
        // A second client may ask while his own still plays.
        if (person.CharData.Presence == EPresence.Plays && !IsSilent(person)) return;
        person.CharData.Presence = EPresence.Loading;
        if (!MatchRules.IsFight || PlaceOf(person) is not { } place) return;
        if (place.Player != person) destoryPlayer(person);
        else if (!person.CharDataOwner.CheckIsDie()) person.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.Invincible);
    }

    /// <summary>His client takes control of him. A bot that plays in his place makes way, and he begins as after a death.</summary>
    public void TakePlace(CharacterNetCore person)
    {
        if (PlaceOf(person) is not { } place || place.Player == person) return;
        if (place.Player is { } bot)
        {
            (BattleHelper.GetNetManager<AIManager>() as AgainstAIManager)?.Dismiss(bot.NetId);
            Unseat(place);
        }
        CharacterManager.getDataMgr()?.ReturnPlayer(person.NetId);
        person.CheckerComp?.forceHidden = false;
        Seat(place, person);
        AgainstMapBornPointManager.Place(person, tellsClient: false);
        person.CharDataOwner.EnablePlayerMove();
        if (battleHasBegin) person.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.Invincible);
        else person.StateComp.ChangeCharState(EStateType.Ready);
        FillEmptyPlaces(place.TeamId);
    }

    void onServerAddPlayer(uint netId)
    {
        if (CharacterManager.GetCharacterServer(netId) is not { } player) return;
        var teamId = player.CharData.TeamId ?? "";
        if (!teamDatas.ContainsKey(teamId)) teamDatas.Add(teamId, new AgainstTeamDataModel());
        if (playerDatas.ContainsKey(netId)) return;
        var isPerson = player.CharData.IsRealPlayer;
        if ((isPerson ? FindBotsPlace(teamId) : EmptyPlaces(teamId).FirstOrDefault()) is not { } place) places.Add(place = new AgainstPlace(teamId));
        if (isPerson) place.Person = player;
        // Who comes late still has to load.
        if (!isPerson || !MatchRules.IsFight) Seat(place, player);
    }

    AgainstPlace? PlaceOf(CharacterNetCore person) => places.Find(place => place.Person == person);

    /// <summary>During the battle; in the warm-up people come beside the bots.</summary>
    AgainstPlace? FindBotsPlace(string? teamId) => MatchRules.IsFight ? places.Find(place => place.TeamId == teamId && place.State == EPresence.Bot) : null;

    IEnumerable<AgainstPlace> EmptyPlaces(string teamId) => places.Where(place => place.TeamId == teamId && place.Player == null);

    /// <summary>He carries on the record of the place.</summary>
    void Seat(AgainstPlace place, CharacterNetCore player)
    {
        var last = place.Record ?? new AgainstPlayerDataModel { index = playerCreateIndex++ };
        place.Player = player;
        place.Record = new AgainstPlayerDataModel
        {
            index = last.index,
            netID = player.NetId,
            teamID = place.TeamId,
            nickName = player.CharData.curName,
            headImg = player.CharData.headImg,
            level = player.CharDataOwner.Level,
            killNum = last.killNum,
            assistNum = last.assistNum,
            deadNum = last.deadNum,
            kd = last.kd,
            rank = last.rank,
            rankScore = last.rankScore,
            teamRank = last.teamRank,
        };
        playerDatas.Add(player.NetId, place.Record);

        // The banners of his kills count on from there, too.
        player.CharDataOwner.normalKillNum = (int)last.killNum - player.CharDataOwner.headKillNum;
    }

    void Unseat(AgainstPlace place)
    {
        if (place.Player is not { } player) return;
        place.Player = null;
        playerDatas.Remove(player.NetId);
        destoryPlayer(player);
    }

    void onPrebattleOver() => fillAIOnBattleStart();

    void fillAIOnBattleStart()
    {
        Log.log("战斗开始时，检测填充AI ");
        var teams = places.CountBy(static place => place.TeamId).ToList();
        foreach (var (teamId, members) in teams) sendReplaceAIEvent(teamId, AgainstRules.TeamSize - members);
        if (teams is [var onlyTeam])
        {
            Log.logError("队伍数量==1，补处理一下");
            var spares = (BattleHelper.GetNetManager<AIManager>() as AgainstAIManager)?.GetSpareAiData();
            if (spares?.Keys.FirstOrDefault(teamId => teamId != onlyTeam.Key) is { } enemy) sendReplaceAIEvent(enemy, AgainstRules.TeamSize);
        }
        foreach (var place in places.FindAll(static place => place.State is EPresence.Loading or EPresence.LineLost)) changePlayerToAI(place);
    }

    static void sendReplaceAIEvent(string teamId, int count)
    {
        if (count < 1) return;
        Log.log("真人补AI", teamId, count);
        EventCenter.fire(Events.SERVER_ADD_SPAREAI, teamId, count);
    }

    void onPlayerDisConnTimeout(uint netId)
    {
        // Nobody takes a place on the last scoreboard.
        if (battleHasEnd || places.Find(place => place.Player?.NetId == netId) is not { Person: { } person } place) return;
        Log.log("玩家掉线超时或主动退出", netId);
        // He may be on his way.
        if (place.State != EPresence.Loading)
        {
            ServerHttpManager.Instance.RequestClearPlayerBattleSession(person.CharData.playerUID ?? "");
            TellThatHeHasLeft(person);
        }
        changePlayerToAI(place);
    }

    void changePlayerToAI(AgainstPlace place)
    {
        Log.log("将真实玩家替换成AI处理", place.Player?.NetId);
        Unseat(place);
        FillEmptyPlaces(place.TeamId);
    }

    void FillEmptyPlaces(string teamId) => sendReplaceAIEvent(teamId, EmptyPlaces(teamId).Count());

    /// <summary>His object stays on the server, where nobody sees it.</summary>
    static void destoryPlayer(CharacterNetCore player)
    {
        EventCenter.fire(Events.SERVER_REMOVE_PLAYER, player.NetId);
        player.StateComp.ChangeCharState(EStateType.None);
        player.SyncNetComp.MakePlayerUnVisible();
        player.CheckerComp?.forceHidden = true;
        player.Identity.RebuildObservers();
    }

    void beginCheckHeightTimer() => TimerManager.instance.Loop(HeightCheckMilliseconds, checkPlayerHeight, coverBefore: true);

    void clearCheckHeightTimer() => TimerManager.instance.ClearTimer(checkPlayerHeight);

    void checkPlayerHeight()
    {
        foreach (var player in CharacterManager.Players())
            if (player.Transform.Position.Y <= FallenHeight) resetPlayer(player);
    }

    static void resetPlayer(CharacterNetCore player) => AgainstMapBornPointManager.Place(player, tellsClient: true, ResetLiftMetres);
}
