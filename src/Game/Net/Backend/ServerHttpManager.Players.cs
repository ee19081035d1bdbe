/*
 * Fetches who takes part in a battle and turns the answers into CreatePlayerMessage values. Each
 * request posts a body through Ask and treats a null answer as a failure: a player's request then
 * gives back the message as it came, while those for bots and for a simulated round try again
 * before they give null. Players and bots share CharacterData2CreateMsg, and ToBots afterwards
 * adds what only a bot's team knows.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.World;

namespace Tavrin.Net;

// Who plays: the data of players and bots, and the teams of a simulated round.
public sealed partial class ServerHttpManager
{
    /// <summary>
    /// Counts all attempts, the first one included.
    /// </summary>
    const int Tries = 3;
    const int DebugRoundRetryMilliseconds = 1000;

    /// <summary>What a player brings into a battle that his own program runs while no lobby can tell.</summary>
    public static Func<string, CharacterDataRsp?>? ReadOwnPlayer { get; set; }

    /// <summary>Always calls back: with the message completed from the backend or, when that fails, as it came.</summary>
    public void RequestBattleDataModel(CreatePlayerMessage message, CallBack<CreatePlayerMessage> callBack)
    {
        // Offline, the callback runs before this method returns; online it runs in a later frame.
        // Callers must cope with both.
        if (IsOffline)
        {
            if (ReadOwnPlayer?.Invoke(message.PlayerID ?? "") is { } own) CharacterData2CreateMsg(own, ref message);
            callBack(message);
            return;
        }
        Log.log("请求玩家数据开始", message.PlayerID);
        var body = new CharacterDataReq { playerID = message.PlayerID, roundId = message.RoundId, teamId = message.TeamId, joinTime = message.joinTime };
        // The lambda captures the parameter itself, so what is filled in by ref is what the
        // callback gets.
        Ask<CharacterDataRsp>(url_requestCharacterData, body, data =>
        {
            if (data == null)
            {
                Log.logError("请求玩家战斗数据失败!!!!!!!!!!!!");
            }
            else
            {
                Log.log("请求玩家战斗数据成功");
                CharacterData2CreateMsg(data, ref message);
            }
            callBack(message);
        });
    }

    /// <summary>Gives the bots, or null after three failures.</summary>
    public void RequestBattleAIDataModel(string? roundId, int num, CallBack<CreatePlayerMessage[]?> callback)
    {
        Log.log("战斗服请求AI数据", roundId, num);
        // Asks for at least one bot, even when num is 0.
        var body = new MultiAIDataReq { RoundId = roundId, AiCount = Math.Max(num, 1), BattleType = playMode2battleType(MapModeHelper.CurrentMapMode) };
        // The argument is the number of tries left after this one: 2, 1, 0 makes three posts.
        Try(Tries - 1);

        void Try(int triesLeft)
        {
            Log.log("请求AI数据", triesLeft);
            Ask<MultiAIDataRsp>(url_requestAIData, body, answer =>
            {
                // An answer without any bots counts as a failure too.
                if (answer is { AiDatas.Count: > 0 })
                {
                    Log.log("请求AI战斗数据成功");
                    callback(ToBots(answer));
                    return;
                }
                Log.logError("请求AI战斗数据失败!!!!!!!!!!!!");
                // Tries again at once, without the pause that ReqDebugRound makes.
                if (triesLeft > 0) Try(triesLeft - 1);
                else callback(null);
            });
        }
    }

    /// <summary>Gives teams for the players of a server outside the fleet, or null after three failures.</summary>
    public void ReqDebugRound(EPlayMode playMode, int mapId, string? roundId, List<string> playerIds, CallBack<DebugRoundDataRsp?> callback)
    {
        Log.log("请求模拟一把战局", "匹配码", ServerConst.Settings.mathCode, mapId, roundId, "AI数量", ServerConst.Settings.aiPlayerCount);
        var body = new DebugRoundDataReq
        {
            RoundId = roundId,
            MatchCode = ServerConst.Settings.mathCode,
            MapId = mapId,
            BattleType = playMode2battleType(playMode),
            AiCount = Math.Max(ServerConst.Settings.aiPlayerCount, 1),
            RivalryTeamPlayerCount = ServerConst.Settings.teammateNum,
            PlayerIds = [.. playerIds],
        };
        // Shared by both local functions below, so the count lasts across the retries.
        var failures = 0;
        Ask<DebugRoundDataRsp>(url_makeHostRound, body, OnAnswer);

        void OnAnswer(DebugRoundDataRsp? answer)
        {
            // The first two failures raise the count to 1 and 2 and each start a retry after a
            // second. The third makes it 3, which is no longer below Tries, so null goes to the
            // callback. A good answer skips the count.
            if (answer == null && ++failures < Tries)
            {
                TimerManager.instance.Once(DebugRoundRetryMilliseconds, Retry);
                return;
            }
            if (answer == null) Log.logError("连续3次请求模拟战局失败");
            callback(answer);
        }

        void Retry()
        {
            Log.logError("host模式请求模拟一把战局，失败重试", failures);
            Ask<DebugRoundDataRsp>(url_makeHostRound, body, OnAnswer);
        }
    }

    /// <summary>Copies the backend's data into a message. What the data lacks is left out.</summary>
    public static void CharacterData2CreateMsg(CharacterDataRsp data, ref CreatePlayerMessage msg)
    {
        msg.curUseIndex = data.AvatarSetting?.CurrSetting ?? 0;
        // Has a slot for each possible outfit; those that the data doesn't fill stay null.
        msg.avatartProjectData = new AvatartProjectData?[Lobby.PlayerLimits.Outfits];
        foreach (var plan in data.AvatarSetting?.SettingData ?? [])
        {
            // Drops a null entry as well as an index that would fall outside the array. Of two
            // outfits with the same index, the later one stays.
            if (plan is not { Index: >= 0 and < Lobby.PlayerLimits.Outfits }) continue;
            msg.avatartProjectData[plan.Index] = new AvatartProjectData { index = plan.Index, status = plan.Status, avatarIDArr = [.. plan.EquipID ?? []] };
        }
        // A missing list becomes an empty array here and in the lines below, so readers of the
        // message meet no null.
        msg.CardSkillArr = [.. data.CardSkillIds ?? []];
        msg.CardPropertyArr = [.. data.CardsPropertyIds ?? []];
        msg.InitiativeSkillLevelIds = [.. data.InitiativeSkillLevelIds ?? []];
        msg.MotionShowArr = [.. data.ExpressionActions ?? []];
        msg.WeaponSkinArray = [.. data.WeaponSkins ?? []];

        // Without RoleInfo the message keeps the identity that it came with, though outfits and
        // cards are already replaced.
        if (data.RoleInfo is not { } role) return;
        // Only the id falls back to the old value; the fields below are overwritten even with null
        // or 0.
        msg.PlayerID = role.UID ?? msg.PlayerID;
        msg.RoleName = role.RoleName;
        msg.Sex = role.Sex;
        msg.Level = role.Level;
        msg.HeadImg = role.HeadImg;
        msg.LvRankId = role.LvRankId;
        msg.CompleteRoundNum = role.CompleteRoundNum;
    }

    static CreatePlayerMessage[] ToBots(MultiAIDataRsp answer)
    {
        // Maps a bot's id to its team and its entry there, so that the two lists of the answer can
        // be joined. If an id occurs twice, its first place counts.
        var places = new Dictionary<string, (AITeamInfo Team, AIPlayerBase Bot)>();
        foreach (var team in answer.AiTeamList ?? [])
        {
            foreach (var bot in team?.Players ?? [])
                if (bot?.PlayerId != null) places.TryAdd(bot.PlayerId, (team!, bot));
        }

        var bots = new List<CreatePlayerMessage>();
        foreach (var data in answer.AiDatas!)
        {
            // Data without an id can't be joined and is left out, so the result may be shorter
            // than the answer, or empty.
            if (data?.RoleInfo?.UID is not { } id) continue;
            var message = new CreatePlayerMessage();
            CharacterData2CreateMsg(data, ref message);
            if (places.TryGetValue(id, out var place))
            {
                message.TeamId = place.Team.TeamId;
                // The whole team takes the join time of its first entry. The list can't be empty
                // here, since this bot was found in it, but that entry may be null, which gives 0.
                message.joinTime = place.Team.Players![0]?.JoinTime ?? 0;
                message.playerType = place.Bot.PlayerType;
                // Replaces the level from RoleInfo, so it must come after CharacterData2CreateMsg.
                message.Level = place.Team.AiLevel;
            }
            // A bot without a team is kept, with the level from its own data.
            bots.Add(message);
        }
        return [.. bots];
    }
}
