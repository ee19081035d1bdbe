-- Ann loses the line on the airship, in the air and on each ride, and has her controls whenever she is back. Bob keeps the round open.
local flight, lobby, play = require "lib/flight", require "lib/lobby", require "lib/play"
local players, rides, turns = require "lib/players", require "lib/rides", require "lib/turns"

local find = require("reflection").find
local Client, Glider = find "Tavrin.Network.NetworkClient", find "Tavrin.World.ParachutingAerocraft"
find "Tavrin.Network.Connection"
local Vector3 = Engine.Vector3

local RECONNECT_QUESTION = 283
local HUD = "ControlPlayerView/"

local function lose_the_line()
    local id = players.me().NetId
    Client.Connection:Disconnect()
    lobby.confirm(RECONNECT_QUESTION)
    local me = players.get(id)
    lobby.wait_for_battle()
    return me
end

local function assert_she_steers()
    local me = players.me().Transform
    local from, ahead = me.Position, me.Forward
    play.hold "W"
    play.wait_for("her to fly ahead", function() return Vector3.Dot(me.Position - from, ahead) > 3 end)
    play.release "W"
end

local function in_the_air()
    flight.wait_until_on_board()
    lose_the_line()
    play.wait_for("the airship", function() return Engine.Scenes.FindObject "ParachutingAirship/model/AirshipBase1" end)
    assert(not play.find(HUD .. "BagBtn"))
    flight.jump()

    players.wait_for_state(lose_the_line(), "ParachutingState", "AirshipJump")
    assert_she_steers()
    play.widget(HUD .. "Parachute/btnOpen")
    play.tap "F"
    players.wait_for_state(players.me(), "ParachutingState", "AirshipOpen")

    local me = lose_the_line()
    assert(me.SceneObject:Find("Aerocraft"):Get(Glider).isOpenWing)
    assert_she_steers()
    play.wait_for("the landing", flight.has_landed, function() Engine.Input.FeedLook(Engine.Vector2(0, -20)) end)
    players.wait_for_state(me, "Alive")
    players.step_back()
end

local function on_the_rides()
    rides.board_cable(rides.CABLES[1][1], rides.CABLES[1][2])
    lose_the_line()
    rides.wait_until_on_foot()
    players.step_back()

    rides.board_coaster()
    play.wait_for("her to be under way", function() return rides.metres_to(rides.COASTER) > 15 end)
    local from = lose_the_line().Transform.Position
    play.wait_for("the board to carry her on", function() return players.me().Actor.IsOnRoller and rides.metres_to(from) > 5 end)
    rides.jump_off()

    rides.board_wheel()
    play.wait_for("the carriage to rise", function() return players.me().Transform.Position.Y > 9 end)
    lose_the_line()
    rides.wait_until_on_foot()
    players.step_back()

    rides.stand(Vector3(1140, 6, 600), Vector3(800, 0, 800))
    rides.hatch_egg()
    play.wait_for("the egg to rise", function() return players.me().Transform.Position.Y > 15 end)
    local rider = lose_the_line().Actor
    assert(rider.IsOnMount)
    play.wait_for("her to get off", function() return not rider.IsOnMount end, function() play.tap "F" end)
    rides.wait_until_on_foot()
    players.step_back()
end

play.expect_errors "连接被断开了"
lobby.enter "Survival"
local ann = turns.of "ann"
ann(in_the_air)
ann(on_the_rides)
