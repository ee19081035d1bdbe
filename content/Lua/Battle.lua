-- The way from the lobby into a battle, and every way back.
local Matching, Online, Profile = require "Matching", require "Online", require "Profile"
local Home, Sounds, Team, TestScenes = require "Home", require "Sounds", require "Team", require "TestScenes"
local EForcedExit = require("reflection").find "Tavrin.Net.EForcedExit"

local Battle = { SURVIVAL = 1001, TRAINING = 1002, AGAINST = 1003 } -- rows of the table BattleModel

-- How each mode is entered when this client runs the battle itself.
local HOSTED = { [Battle.SURVIVAL] = "SingleTest", [Battle.TRAINING] = "TrainTest", [Battle.AGAINST] = "AgainstSingleTest" }
local BATTLE_OVER_TEXT, NO_SERVER_TEXT, HOST_FAILED_TEXT, MAP_FAILED_TEXT = 785, 786, 2021, 7490
local RETURN_QUESTION_TEXT, OTHER_VERSION_TEXT, CANNOT_JOIN_TEXT = 6001, 6044, 780
local OUTCOME_TEXTS = { [0] = 7188, 7186, 7187 } -- by the rank of his team: a draw, won, lost
local QUIT_SECONDS = 0.5 -- for the server to hear of it
local RESULT_SECONDS = 3 -- for it to send the player to his result
local LOOK_PAUSE = 2

local current -- the battle that is on, or loading: its `mode`, and whether the lobby has matched it
local last_wish -- for a match
local repeat_choice -- asks for another battle like the last one

-- In the order in which they are shown.
function Battle.modes()
    local modes = {}
    for _, id in ipairs(ConfigKeys.BattleModel) do modes[#modes + 1] = Configs.BattleModel[id] end
    table.sort(modes, function(a, b) return a.DisplayOrder < b.DisplayOrder end)
    return modes
end

-- `way` is a name of BattleEnterModel.
function Battle.enter(way, mode)
    if current then return end
    current = { mode = mode, is_matched = way == "RealMatch" }
    gGame.player.push_rounds(mode)
    CharacterDataManager.instance.PlaysWithFriends = current.is_matched and Team.code():find "%S" ~= nil
    Sounds.stop_music()
    Home.close()
    TestScenes.close()
    ViewHelper.closeMessages()
    ViewHelper.closeAll()
    ViewHelper.showView(ViewType.LoadingView, mode, function() Battle.leave() end)
    Rehearsal.Begin(mode.PlayMode)
    BattleSceneHelper.EnterBattleScene(BattleEnterModel[way])
end

-- What needs a while, and ends with the battle: after a wait it goes on only if the player has not left meanwhile.
local function during_battle(work)
    local battle = current
    if battle then Task.run(function() work(battle) end, function() return current ~= battle or battle.is_leaving end) end
end

-- The session of a way into a battle is a new one each time, and counts from wherever the player is now.
local function take(way)
    CharacterDataManager.instance:SetMatchData(way.PlayerId, way.PlayerSessionId, LobbyAccess.BattleHost(way.IpAddress), way.Port, way.RoundId, way.TeamId)
end

function Battle.join(way)
    if current then return end
    local mode = Matching.read_code(way.Status)
    if not mode then return ViewHelper.showMessageView(OTHER_VERSION_TEXT) end -- the place stays his, for when he has the right one
    take(way)
    Battle.enter("RealMatch", mode)
end

-- This client runs the battle itself. Only Training needs no backend for that.
function Battle.host(mode)
    if mode.Id ~= Battle.TRAINING and not Online.is_connected then return Online.say_offline() end
    repeat_choice = function() Battle.host(mode) end
    Battle.enter(HOSTED[mode.Id], mode)
end

-- The test server of the client's settings.
function Battle.join_test_server()
    Battle.enter("MutilTest", Configs.BattleModel[Battle.SURVIVAL])
end

-- `match_id` is a row of the table BattleMatch. Friends who give the same `team_code` play together.
function Battle.play(mode, match_id, team_code)
    if mode.Id == Battle.TRAINING then return Battle.host(mode) end
    if not Online.is_connected then return Online.say_offline() end
    repeat_choice = function() Battle.play(mode, Team.match_of(mode), team_code) end
    if last_wish then last_wish.is_cancelled = true end
    local wish = { code = Matching.code(mode, match_id), team_code = team_code }
    last_wish = wish
    ViewHelper.closeView(ViewType.HudEditorView) -- it lies above the wait
    local wait = ViewHelper.showView(ViewType.MatchView, mode, wish)
    Rehearsal.Begin(mode.PlayMode) -- while the server starts
    Task.run(function()
        local way = Matching.find(wish)
        wait:close()
        if wish.is_cancelled then return way and last_wish == wish and Matching.give_up() end -- a newer search has given it up itself
        if way then return Battle.join(way) end
        if Online.is_connected then return ViewHelper.showMessageView(wish.refusal or NO_SERVER_TEXT) end
        Team.forget_answers() -- whoever still waits for him asks again when the line is back
        Online.say_offline()
    end)
end

-- Comes along with a friend who waits for a match.
function Battle.follow(host)
    Team.answer(host)
    local mode, match_id = Matching.read_code(host.Match)
    Team.choose(mode, match_id)
    Battle.play(mode, Team.match_of(mode), Team.code())
end

-- Tells who has missed the end of a battle that it is over, and of a Team battle who has won, since its scoreboard has gone with it.
local function end_text(mode, rank)
    local outcome = mode and mode.Id == Battle.AGAINST and OUTCOME_TEXTS[rank]
    return Texts.get(BATTLE_OVER_TEXT) .. (outcome and "\n" .. Texts.get(outcome) or "")
end

-- `seen` is what the lobby has said of the battle before.
local function end_text_of(seen)
    return end_text(Matching.read_code(seen.Status), Matching.rank(seen.RoundId))
end

-- The battle may have ended since the question was asked.
local function go_back(seen)
    local way = Matching.way_back()
    if way then return Battle.join(way) end
    if way == false then ViewHelper.showMessageView(end_text_of(seen)) else Online.say_offline() end
end

local way_back_question

-- The question goes when that battle ends, and he reads why.
local function ask_to_go_back(seen)
    if ViewHelper.is_asked(way_back_question) then return end
    local question = ViewHelper.showMessageView(RETURN_QUESTION_TEXT, function() Task.run(function() go_back(seen) end) end, function() Task.run(Matching.give_up) end, true)
    way_back_question = question
    Task.run(function()
        repeat Task.wait(LOOK_PAUSE) until not ViewHelper.is_asked(question) or Matching.can_go_back() == false
        if not ViewHelper.is_asked(question) then return end
        ViewHelper.take_back(question)
        ViewHelper.showFlowMsg(end_text_of(seen))
    end)
end

-- A client that was killed finds its battle again when it logs in. One that still plays may have another address since, one that searches is
-- told by its search, and one that has a battle of its own meanwhile is asked after it.
local function offer_way_back()
    local last = current
    if not Online.is_connected or last and not last.is_matched or ViewHelper.getShowViewObj(ViewType.MatchView) then return end
    local way = (last and Matching.way_back or Matching.can_go_back)()
    if not way or current ~= last then return end
    if last then return take(way) end
    ask_to_go_back(way)
    return true
end

-- Ends the battle for this client, a frame later: whoever asks may be in the middle of its objects. The first reason counts.
-- `is_unasked` when nobody has pressed anything: a click that comes just then was meant for the battle's last screen.
local function leave(then_show, is_unasked)
    local battle = current
    if not battle or battle.is_leaving then return end
    battle.is_leaving = true
    Task.run(function()
        Task.wait(0)
        battle.round_id = CharacterDataManager.instance.RoundId
        if CharacterDataManager.instance.HasFought then Profile.count_fight(battle.mode) end
        TalkRealTimeMgr.instance:LeaveAllRoom()
        BattleSceneHelper.BeforeExitBattle()
        BattleSceneHelper.ExitBattleScene()
        ViewHelper.hideWaitView()
        ViewHelper.closeMessages()
        ViewHelper.closeAll()
        EventCenter.fireForLua "RETURN_LOBBY"
        Engine.Time.Scale = 1
        Task.wait(0) -- the battle's end and the lobby's start are each work enough for one frame
        current = nil
        ViewHelper.showView(ViewType.LobbyView, 0, is_unasked)
        if then_show then then_show(battle) end
        if not battle.is_matched then offer_way_back() elseif not battle.keeps_place then Matching.give_up() end
    end)
end

-- The kill-cam tells who or what has killed the player, and with which weapon. The result tells it again.
function Battle.remember_killer(name, weapon)
    if current then current.killer = { name = name, weapon = weapon } end
end

-- Back to the lobby, with a word on why if there is one.
function Battle.leave(why)
    leave(why and function() ViewHelper.showMessageView(why) end)
end

-- A friend who waits already has chosen for both: otherwise each would wait for the other, maybe in another mode.
local function play_again(battle)
    local host = Team.host()
    if host then return Battle.follow(host) end
    -- One who has returned to his battle after a restart has chosen nothing yet.
    if repeat_choice then repeat_choice() else Battle.play(battle.mode, Team.match_of(battle.mode), Team.code()) end
end

-- The result is shown in the lobby, since the server does not wait for it to be read.
function Battle.settle()
    leave(function(battle)
        Profile.set("Rounds", Profile.get().Rounds + 1)
        ViewHelper.showView(ViewType.ResultView, battle.mode, battle.round_id, function() play_again(battle) end, battle.killer)
    end)
end

-- The player has had enough. In Survival he dies of it, unless he only watches, and the server sends him to his result.
function Battle.quit()
    during_battle(function(battle)
        if battle.mode.Id == Battle.TRAINING then return Battle.leave() end
        local has_result = battle.mode.Id == Battle.SURVIVAL and BattleSceneHelper.IsFight
        EventCenter.fireForLua "ACTIVE_QUITE_BATTLE"
        if has_result then ViewHelper.showWaitView(true) end
        Task.wait(has_result and RESULT_SECONDS or QUIT_SECONDS)
        if has_result then Battle.settle() else Battle.leave() end
    end)
end

-- The battle has ended while the player was away. A server that has died leaves no result.
local function miss_end(battle)
    if ViewHelper.getShowViewObj(ViewType.AgainstResultView) then return end -- he has seen the end, and reads the last scoreboard
    local rank = Matching.rank(CharacterDataManager.instance.RoundId)
    if rank and battle.mode.Id == Battle.SURVIVAL then Battle.settle() else Battle.leave(end_text(battle.mode, rank)) end
end

-- His session no longer counts, or somebody else plays with it. The place stays his: the lobby knows him, and gives him another session,
-- now or when it is reached again.
local function lose_session(why)
    if not current then return end
    current.keeps_place = true
    leave(function()
        if why then ViewHelper.showMessageView(why) end
        if offer_way_back() or why then return end
        if Online.is_connected then ViewHelper.showMessageView(CANNOT_JOIN_TEXT) else Online.say_offline() end
    end)
end

-- A battle is also over for one who quits or whose server stops, so the lobby is asked who has won.
local function cheer_winner(battle)
    if battle.mode.Id == Battle.SURVIVAL and Matching.result(CharacterDataManager.instance.RoundId) == 1 then ViewHelper.showView(ViewType.VictoryView) end
end

-- Knocking at a server whose round is over would only take its time.
local function check_reconnect(battle)
    if not battle.is_matched then return end
    local way = Matching.way_back()
    if way then take(way) elseif way == false then miss_end(battle) end
end

-- He need not answer when there is nothing to go back to: a server that has died takes its battle along, and one goes on to its end without
-- him. The lobby knows it a moment later, or may be out of reach as well.
local function spare_question(battle)
    if not battle.is_matched then return end
    repeat
        Task.wait(LOOK_PAUSE)
        if not ViewHelper.asks() then return end
    until Matching.can_go_back() == false
    if ViewHelper.asks() then miss_end(battle) end
end

-- The game tells us the ids of a round that no lobby has matched. It keeps them too, and we read them there.
MatchController = { setDebugRoundData = function() end }

PlayerHelper = {}

-- A player's picture is the portrait of a role or a bot. Any other name, which is the backend's word, gets the first role's.
local BOT_PORTRAITS = 10
function PlayerHelper.setPlayerHeadImgUrl(image, name)
    local kind, number = name:match "^(%a+)_(%d+)$"
    number = tonumber(number)
    local is_known = kind == "role" and Configs.Roles[number] or kind == "bot" and number >= 1 and number <= BOT_PORTRAITS
    View.picture(image.SceneObject, "roleIcon/" .. (is_known and kind .. "_" .. number or "role_1"))
end

function ViewHelper.showAgainstStateView()
    ViewHelper.showView(ViewType.AgainstBattleStateView)
end

-- Against has its result on this client already: the scoreboard.
function ViewHelper.showAgainstStateViewToSettle()
    Profile.set("Rounds", Profile.get().Rounds + 1)
    ViewHelper.closeView(ViewType.AgainstBattleStateView)
    ViewHelper.showView(ViewType.AgainstResultView, leave, function() leave(play_again) end)
end

LuaEventCenter.on("LOBBY_LINK_CHANGE", function() Task.run(offer_way_back) end)
LuaEventCenter.on("SHOW_BATTLE_VIEW", function()
    BattleSceneHelper.AfterEnterBattle()
    -- After a reconnect they are there already. Their end empties the bag's model, so they must not outlast the new HUD's start.
    for _, name in ipairs { ViewType.BagView, ViewType.BattleMotionShowView, ViewType.ControlPlayerView, ViewType.GazeKillerView } do
        local old = ViewHelper.getShowViewObj(name)
        if old and not old.IsDestroyed then old:DestroyNow() end
    end
    ViewHelper.showView(ViewType.ControlPlayerView)
end)
LuaEventCenter.on("CLIENT_ON_START_GAME", function()
    ViewHelper.hideWaitView()
    ViewHelper.closeView(ViewType.LoadingView)
end)
LuaEventCenter.on("SHOW_WATCH_BATTLE_VIEW", function()
    ViewHelper.closeView(ViewType.GazeKillerView)
    ViewHelper.showView(ViewType.WatchBattleView)
end)
LuaEventCenter.on("CLIENT_REQUEST_SETTLE_AND_ENTER_SETTLE", Battle.settle)
LuaEventCenter.on("Advance_BattleSettle_CS2L", function() ViewHelper.showView(ViewType.EarlyResultView) end)
LuaEventCenter.on("CLIENT_BATTLE_OVER", function() during_battle(cheer_winner) end)
LuaEventCenter.on("QUITE_BATTLE_SCENE_FORCE", function(why, _, reason)
    if reason == EForcedExit.SessionRefused then lose_session()
    elseif reason == EForcedExit.PlayedElsewhere then lose_session(why)
    elseif reason == EForcedExit.OtherBuild then
        if current then current.keeps_place = true end
        Battle.leave(why)
    elseif reason == EForcedExit.BattleOver then during_battle(miss_end)
    else Battle.leave(why) end
end)
LuaEventCenter.on("BEKICKOUT_FROM_BATTLE_SERVER", function(why) Battle.leave(why) end)
LuaEventCenter.on("ON_BATTLE_LOADING_FAILED", function() Battle.leave(MAP_FAILED_TEXT) end)
LuaEventCenter.on("CLIENT_RECONNECT_ASKED", function()
    ViewHelper.hideFlowMsg() -- "Reconnecting..." would contradict the question
    during_battle(spare_question)
end)
LuaEventCenter.on("CLIENT_RECONNECT_CONFIRM", function() during_battle(check_reconnect) end)
LuaEventCenter.on("CLIENT_RECONNECT_CANCEL", function() Battle.leave() end)
LuaEventCenter.on("HOST_DEBUG_BATTLE_ERROR", function(code) Battle.leave(Texts.get(HOST_FAILED_TEXT) .. code) end)

return Battle
