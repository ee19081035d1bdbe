-- Every way from a battle of Survival to its result. In the first Ann and Bob fight Cy and Dan; in the second Cy and Dan are alone.
-- Dan closes his window in the second, and the test starts him again.
local arms, fight, lobby, play = require "lib/arms", require "lib/fight", require "lib/lobby", require "lib/play"
local players, turns = require "lib/players", require "lib/turns"
local Battle, Profile = require "Battle", require "Profile"
local find = require("reflection").find

local Vector3, NetworkClient, Time = Engine.Vector3, find "Tavrin.Network.NetworkClient", Engine.Time
find "Tavrin.Network.Connection"
local ann, bob, cy, dan = turns.of "ann", turns.of "bob", turns.of "cy", turns.of "dan"

local AUTO_PICKUP, DUO, RETURN_QUESTION = 601, 10, 6001
local SKYLARK, RIFLE_AMMO, WOOD = 10101001, 40100001, 60400001
local WON = "You won!"
local RESULT = "ResultView/box/"
local PLACES = { ann = Vector3(850, 6.1, 764), bob = Vector3(846, 6.1, 756), cy = Vector3(850, 6.1, 776), dan = Vector3(838, 6.1, 756) }

local function arrive()
    lobby.wait_for_battle()
    lobby.wait_for_end_of_warm_up()
    players.wait_for_state(players.me(), "Alive")
    play.wait_for("him to leave the deck", function() return players.me().Transform.Position.Y < 12 end)
    players.go(PLACES[Drive.Player])
    return players.me().NetId
end

local function begin(teams)
    lobby.wait_until_online()
    Battle.play(Configs.BattleModel[Battle.SURVIVAL], DUO, teams[Drive.Player])
    return ann(arrive), bob(arrive), cy(arrive), dan(arrive)
end

local function die()
    players.me().SyncNetComp:Cmd_Die()
    play.wait_for("his death", function() return players.me().Actor.Died end)
end

-- His place and his figures, once, and nothing of the battle is left.
local function read_result(place, kills, rounds)
    play.wait_for_text(RESULT .. "title", place)
    local name = "team/lines/" .. gGame.player.id .. "/kills"
    play.wait_for_text(RESULT .. (play.find(RESULT .. "team") and name or "figures/kills/value"), tostring(kills))
    play.shot(rounds .. " result")
    assert(Profile.get().Rounds == rounds and not BattleSceneHelper.IsInBattleScene and Time.Scale == 1)
    for _, name in ipairs { "ControlPlayerView", "GazeKillerView", "WatchBattleView", "VictoryView", "MessageView", "WaitView" } do
        assert(not play.find(name), name .. " is left")
    end
    play.click(RESULT .. "back")
    play.pass(2)
    assert(not play.find "ResultView" and not play.find "MessageView", "another result or question has come")
end

if Drive.Player == "dan" and Drive.ReadNote "closed" then
    lobby.confirm(RETURN_QUESTION)
    lobby.wait_for_battle()
    players.wait_for_state(players.me(), "Alive")
    Drive.WriteNote("dan is back", "yes")
    return read_result("Place 2", 0, 2)
end

lobby.wait_until_online()
require("Settings").set(AUTO_PICKUP, 0)
local _, _, cys_id = begin { ann = "tigers", bob = "tigers", cy = "lions", dan = "lions" }

-- Bob dies hopping, and sees his kill-cam to the end.
bob(function()
    play.tap "Space"
    die()
    play.tap "Space"
    play.widget "GazeKillerView"
    play.widget "WatchBattleView"
end)

-- Cy is killed while he writes, and ends his line.
ann(function()
    arms.take(SKYLARK)
    arms.pick_up(RIFLE_AMMO)
    arms.pick_up(WOOD)
end)
local is_dead = "cy is dead"
cy(function() play.tap "Enter" end)
if Drive.Player == "ann" then
    local enemy = players.get(cys_id)
    fight.shoot_until("Cy to die", enemy, function() return enemy.Actor.Died end)
    play.tap "Tab"
    play.widget "BagView"
    Drive.WriteNote(is_dead, "yes")
elseif Drive.Player == "cy" then
    play.wait_for("his death", function() return players.me().Actor.Died end, function()
        Engine.Input.FeedText "h "
        play.tap "Space"
    end)
    for _ = 1, 10 do
        Engine.Input.FeedText " "
        play.tap "Space"
        play.pass(0.1)
    end
    play.tap "Enter"
    play.widget "GazeKillerView"
end

-- His mate follows him, so that the battle is over for both. Cy skips, and goes alone. Ann has won with her bag open, and Bob by her.
dan(function()
    play.wait_for("Cy's death", function() return Drive.ReadNote(is_dead) end)
    die()
end)
if Drive.Player == "cy" then
    play.pass(0.5)
    play.tap "Space"
    read_result("Place 2", 0, 1)
elseif Drive.Player == "dan" then
    play.pass(2)
    play.widget "GazeKillerView"
    read_result("Place 2", 0, 1)
else
    play.widget "VictoryView"
    play.gone "BagView"
    play.pass(1)
    play.shot "victory"
    read_result(WON, Drive.Player == "ann" and 1 or 0, 1)
end

local _, _, _, dans_id = begin { ann = "tigers", bob = "tigers", cy = "cy", dan = "dan" }

-- Ann dies third from the end. Her mate outlasts Cy, so that she is second when she leaves by the menu, and may still win.
ann(function()
    die()
    play.widget "WatchBattleView"
end)
cy(function()
    play.expect_errors "连接被断开了"
    NetworkClient.Connection:Disconnect()
    play.click "MessageView/box/buttons/confirm"
    play.gone "WaitView"
    play.wait_for("his character", players.me)
    players.wait_for_state(players.me(), "Alive")
    die()
    play.widget "WatchBattleView"
    play.click "WatchBattleView/btnQuit"
    read_result("Place 3", 0, 2)
end)
ann(function()
    play.tap "Escape"
    play.click "BattleSettingView/ways/leave"
    play.click "MessageView/box/buttons/confirm"
    play.wait_for_text(RESULT .. "remark", "Your team fights on")
    read_result("Place 2", 0, 2)
end)

if Drive.Player == "dan" then return play.tell "closes his window" end
if Drive.Player ~= "bob" then return end
play.wait_for("Dan to be back", function() return Drive.ReadNote "dan is back" end)
arms.take(SKYLARK)
arms.pick_up(RIFLE_AMMO)
local enemy = players.get(dans_id)
fight.shoot_until("Dan to die", enemy, function() return enemy.Actor.Died end)
read_result(WON, 1, 2)
