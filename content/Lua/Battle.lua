-- The way from the lobby into a battle, and back.
local Online = require "Online"

local Battle = {}

-- How the modes of the table BattleModel are played on this machine.
local MODELS = { [1001] = "SingleTest", [1002] = "TrainTest", [1003] = "AgainstSingleTest" }

-- The modes that can be played, in the order in which they are shown. None until the program has battles.
function Battle.modes()
    local modes = {}
    if not BattleSceneHelper then return modes end
    for _, id in ipairs(ConfigKeys.BattleModel) do modes[#modes + 1] = Configs.BattleModel[id] end
    table.sort(modes, function(a, b) return a.DisplayOrder < b.DisplayOrder end)
    return modes
end

local function enter(model, mode)
    ViewHelper.showView(ViewType.LoadingView, mode)
    BattleSceneHelper.EnterBattleScene(BattleEnterModel[model])
end

local function play_online(mode)
    ViewHelper.showWaitView(false, 2017)
    local battle = Online.find_battle(mode)
    ViewHelper.hideWaitView()
    if not battle then return ViewHelper.showFlowMsg(786) end
    CharacterDataManager.instance:SetMatchData(battle.PlayerId, battle.PlayerSessionId, battle.IpAddress, battle.Port, battle.RoundId, battle.TeamId)
    enter("RealMatch", mode)
end

-- Against others where a lobby server knows some. Otherwise, and for training, the battle server runs in this process.
function Battle.play(mode)
    if Online.is_connected and MODELS[mode.Id] ~= "TrainTest" then Task.run(function() play_online(mode) end)
    else enter(MODELS[mode.Id], mode) end
end

-- Back to the lobby, with a word on why.
function Battle.leave(why)
    BattleSceneHelper.BeforeExitBattle()
    BattleSceneHelper.ExitBattleScene()
    ViewHelper.hideWaitView()
    ViewHelper.closeAll()
    ViewHelper.showView(ViewType.LobbyView)
    if why then ViewHelper.showMessageView(why) end
end

local function show_result()
    ViewHelper.showView(ViewType.ResultView, Battle.leave)
end

ViewHelper.showAgainstStateViewToSettle = show_result

LuaEventCenter.on("ON_BATTLE_LOADING_OVER", function() BattleSceneHelper.AfterEnterBattle() end)
LuaEventCenter.on("SHOW_BATTLE_VIEW", function()
    ViewHelper.closeAll()
    ViewHelper.showView(ViewType.ControlPlayerView)
end)
LuaEventCenter.on("CLIENT_REQUEST_SETTLE_AND_ENTER_SETTLE", show_result)
LuaEventCenter.on("Advance_BattleSettle_CS2L", function()
    ViewHelper.showMessageView(2020, function() EventCenter.fireForLua("Advance_BattleSettle_L2CS") end, function() end)
end)

LuaEventCenter.on("QUITE_BATTLE_SCENE_FORCE", function(why) Battle.leave(why) end)
LuaEventCenter.on("BEKICKOUT_FROM_BATTLE_SERVER", function(why) Battle.leave(why) end)
LuaEventCenter.on("ON_BATTLE_LOADING_FAILED", function() Battle.leave(7490) end)
LuaEventCenter.on("CLIENT_RECONNECT_CANCEL", function() Battle.leave() end)
LuaEventCenter.on("HOST_DEBUG_BATTLE_ERROR", function(code) Battle.leave(Texts.get(2021) .. code) end)

return Battle
