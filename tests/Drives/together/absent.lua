-- Ann and Bob are on opposite sides. He crouches and loses his line while she lies dead, and comes back to his own record and pose and her figure; then he stands idle until a bot gets it.
local arena, lobby, play, players, turns = require "lib/arena", require "lib/lobby", require "lib/play", require "lib/players", require "lib/turns"
local find = require("reflection").find

local NetworkClient = find "Tavrin.Network.NetworkClient"
find "Tavrin.Network.Connection"
local ann, bob = turns.of "ann", turns.of "bob"

local KILLS, IDLE_WARNING, REMOVED = 7, 1275, 1286
local HUD, BEST_ENEMY = "ControlPlayerView", "AgainstBattleStateView/board/red/rows/PlayerRow/"

local function look_around() Engine.Input.FeedLook(Engine.Vector2(1, 0)) end

local function wait_for_own_kills()
    play.wait_for_text(HUD .. "/AgainstBattleInfo/imgKill/txtKill", "x" .. KILLS)
end

lobby.enter "Team battle"
local mode = arena.mode()
play.wait_for("the battle to begin", function() return mode.battleHasBegin end)

local dead = ann(function()
    players.me().SyncNetComp:Cmd_Die()
    players.wait_for_state(players.me(), "Died")
    return players.me().NetId
end, look_around)

local idler = bob(function()
    local name, id, old_hud = players.me().CharData.curName, players.me().NetId, play.widget(HUD)
    for _ = 1, KILLS do players.me().SyncNetComp:AddKillForClient() end
    wait_for_own_kills()

    players.change_pose "C"
    play.pass(1)
    play.expect_errors("连接被断开了", "挂机被踢掉")
    NetworkClient.Connection:Disconnect()
    play.click "MessageView/box/buttons/confirm"
    play.wait_for("a new HUD", function() return old_hud.IsDestroyed end)
    play.wait_for("his own figure", function() return players.me() and players.me().IsLocalPlayer and players.me().NetId == id end)
    assert(tostring(players.me().Actor.PoseState) == "Squat", "he has stood up")
    assert(players.is_in_state(players.get(dead), "Died"))
    wait_for_own_kills()
    assert(arena.score() == KILLS)

    play.wait_for_text("MessageView/box/text", Texts.get(IDLE_WARNING))
    play.widget "LobbyView"
    lobby.confirm(REMOVED)
    return name
end, look_around)

ann(function()
    players.wait_for_state(players.me(), "Alive")
    play.hold "Tab"
    play.wait_for("a bot with his kills", function()
        return play.text(BEST_ENEMY .. "txtkill") == tostring(KILLS) and play.text(BEST_ENEMY .. "txtName") ~= idler
    end)
end)
