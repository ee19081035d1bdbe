-- Ann and Bob agree on who leads, and jump. Then Ann takes the rides, and Cy, an enemy, comes into range in the middle of each.
local flight, lobby, play = require "lib/flight", require "lib/lobby", require "lib/play"
local players, rides, turns = require "lib/players", require "lib/rides", require "lib/turns"
local Battle, find = require "Battle", require("reflection").find

local Vector3, CharacterManager = Engine.Vector3, find "Tavrin.Character.CharacterManager"
local ann, bob, cy = turns.of "ann", turns.of "bob", turns.of "cy"

local DUO, FOLLOW_BY_DEFAULT = 10, 106
local PANEL = "ControlPlayerView/BattleTeam/Panel/"
local FAR_AWAY = Vector3(240, 20, 1050)

-- The buttons are beside the card of the only team mate.
local function ask_mate(button)
    play.hold "LeftAlt"
    play.click(PANEL .. "recTeamParent/btnFollow")
    for _, card in ipairs(play.children(PANEL .. "recTeamParent/recTeam")) do
        if card:Find("goOpt").Active then
            play.shot("options_" .. button)
            play.click(card:Find("goOpt/" .. button))
        end
    end
    play.click(PANEL .. "recTeamParent/btnFollow")
    play.release "LeftAlt"
end

local function agree()
    play.widget(PANEL .. "recInviteHint")
    play.shot "hint"
    play.tap "Y"
end

local function somebody_follows()
    for _, card in ipairs(play.children(PANEL .. "recTeamParent/recTeam")) do
        if card:Find("imgFollow").Active then return true end
    end
end

local function enter()
    lobby.wait_for_battle()
    return players.me().NetId
end

lobby.wait_until_online()
require("Settings").set(FOLLOW_BY_DEFAULT, 1)
Battle.play(Configs.BattleModel[Battle.SURVIVAL], DUO, Drive.Player == "cy" and "" or "friends")
local anns_id, bobs_id = ann(enter), bob(enter)
cy(enter)

-- By their setting, whoever came second follows the other. He stops that.
for _, mate in ipairs { ann, bob } do mate(function() play.wait_for("one to follow the other", somebody_follows) end) end
for _, mate in ipairs { ann, bob } do mate(function() play.tap "N" end) end
for _, mate in ipairs { ann, bob } do mate(function() play.wait_for("both to be free", function() return not somebody_follows() end) end) end

ann(function() ask_mate "btn2" end)
bob(function()
    agree()
    play.widget(PANEL .. "btnCancelFollow")
end)
ann(function() ask_mate "btn1" end)
bob(function()
    agree()
    play.gone(PANEL .. "btnCancelFollow")
    flight.jump()
end)
ann(function()
    local me, leader = players.me(), players.get(bobs_id)
    players.wait_for_state(me, "ParachutingState", "AirshipJump")
    play.wait_for("her place behind him", function() return rides.metres_to(leader.Transform:TransformPoint(Vector3(-3.5, 0, -5))) < 0.5 end)
    play.pass(0.7)
    play.shot "formation"
    play.tap "N"
    play.hold "W"
    play.wait_for("her to fly her own way", function() return rides.metres_to(leader.Transform.Position) > 20 end)
    play.release "W"
    play.wait_for("both to land", function() return flight.has_landed(me) and flight.has_landed(leader) end)
end)
cy(function()
    if players.me().StateComp:CheckCurSubState(find("Tavrin.Character.ESubStateType").Airplane) then flight.jump() end
    play.wait_for("his landing", flight.has_landed)
end)

local function nearest(name, point)
    return name == "FerrisCarriage" and rides.nearest_carriage(point) or Engine.Scenes.FindObject(name).Transform.Position
end

-- Cy comes to a place, and finds Ann on a thing of this name, so far from its origin.
local function watch(board, place, vehicle, metres)
    cy(function()
        players.go(FAR_AWAY)
        play.wait_for("her to be out of range", function() return not CharacterManager.GetCharacterClient(anns_id) end)
    end)
    ann(board)
    cy(function()
        players.go(place)
        local rider = players.get(anns_id).Transform
        play.wait_for(vehicle, function() return Engine.Scenes.FindObject(vehicle) end)
        local from = rider.Position
        play.wait_for("her to ride on", function()
            return (rider.Position - from):Length() > 5 and math.abs((rider.Position - nearest(vehicle, rider.Position)):Length() - metres) < 0.5
        end)
        players.steer(rider.Position)
        play.shot(vehicle:match "%w+$")
    end)
end

local cable = rides.CABLES[1]
ann(function() players.go(cable[1] + Vector3(0, 0.3, 0)) end)
watch(function() rides.board_cable(cable[1], cable[2]) end, Vector3(1290, 7, 1070), "Track/Magnet", 3.2)
ann(function()
    if players.me().Actor.IsOnCableway then play.tap "F" end
    rides.wait_until_on_foot()
end)
watch(rides.board_coaster, Vector3(1140, 7, 600), "Skateboard/Skateboard", 0.15)
ann(rides.jump_off)
watch(rides.board_wheel, Vector3(1138, 7, 615), "FerrisCarriage", 2.9)
watch(function()
    rides.stand(Vector3(1140, 6, 600), FAR_AWAY)
    rides.hatch_egg()
end, Vector3(1120, 7, 600), "Mount_Tianma/FlyEggModel", 0.2)
