-- options: --set ServerConfig.enableParachuting=false --set ServerConfig.enableAI=false --set ServerConfig.enableTestCommands=true --set BattleModel.1001.PreBattleTime=2 --set PoisonCircleConfig.1.PoisonSafeTime=2000
-- Every ride of the island to its end, and left in the middle, on a dedicated server.
local lobby, play, players, rides = require "lib/lobby", require "lib/play", require "lib/players", require "lib/rides"

local Vector3 = Engine.Vector3
local MIDDLE, MEADOW = Vector3(800, 0, 800), Vector3(930, 6, 760)

lobby.enter "Survival"
local me = players.me()
players.wait_for_state(me, "Alive")
play.pass(1)

local function height() return me.Transform.Position.Y end

local function wait_for_height(metres)
    play.wait_for("a height of " .. metres, function() return height() > metres end)
end

local function ride_to_the_end(from, to, picture)
    rides.board_cable(from, to)
    if picture then play.shot(picture) end
    rides.wait_until_on_foot()
    assert(rides.metres_to(to) < 2, "the cable has put him down at " .. tostring(me.Transform.Position))
end

for i, cable in ipairs(rides.CABLES) do
    ride_to_the_end(cable[1], cable[2], "cable_" .. i)
    ride_to_the_end(cable[2], cable[1])
    rides.board_cable(cable[1], cable[2])
    play.wait_for("him to be well under way", function() return rides.metres_to(cable[1]) > 50 end)
    play.tap "F"
    rides.wait_until_on_foot()
    assert(rides.metres_to(cable[1]) < 90, "he could not let go")
    players.step_back()
end

rides.board_coaster()
play.shot "coaster_start"
wait_for_height(23)
play.shot "coaster_top"
play.wait_for("a whole round", function()
    assert(me.Actor.IsOnRoller, "he has come off the track at " .. tostring(me.Transform.Position))
    return rides.metres_to(rides.COASTER) < 8
end)
wait_for_height(12)
rides.jump_off()
assert(height() < 7)
players.step_back()

rides.stand(rides.WHEEL - Vector3(-8, 0, 32), rides.WHEEL)
players.look_at(rides.WHEEL + Vector3(0, 12, 0))
play.shot "wheel"
rides.board_wheel()
wait_for_height(38)
play.shot "wheel_top"
play.wait_for("the carriage to come down", function() return height() < 7 end)
wait_for_height(15)
assert(me.Transform.Parent, "he has fallen out")
play.hold "S"
play.wait_for("him to step out", function() return not me.Transform.Parent and height() < 7 end)
play.release "S"

rides.stand(MEADOW, MIDDLE)
rides.hatch_egg()
wait_for_height(30)
play.shot "egg"
play.wait_for("him to get off", function() return not me.Actor.IsOnMount end, function() play.tap "F" end)
rides.wait_until_on_foot()
assert(rides.metres_to(MIDDLE) > 100)
-- The egg is laid where the server knows him, which may still be in the air.
rides.stand(MEADOW, MIDDLE)
rides.hatch_egg()
wait_for_height(60)
play.pass(3)
play.shot "egg_cruising"
rides.wait_until_on_foot()
assert(rides.metres_to(Vector3(MIDDLE.X, height(), MIDDLE.Z)) < 5, "the egg has landed at " .. tostring(me.Transform.Position))
players.step_back()
