-- The island's rides. A player is put beside each, and uses it with the keys.
local arms, play, players = require "lib/arms", require "lib/play", require "lib/players"

local find = require("reflection").find

find "Tavrin.Engine.CharacterController"
local SubState = find "Tavrin.Character.ESubStateType"
local Vector3 = Engine.Vector3

local HUD = "ControlPlayerView/"
local EGG = 40404001
local WHEEL_HUB = Vector3(1130, 25.3, 640)

local rides = {
    -- The two stations of each.
    CABLES = {
        { Vector3(1345, 5, 1160), Vector3(1185, 8, 935) },
        { Vector3(535, 58, 995), Vector3(285, 19, 1040) },
        { Vector3(600, 58, 970), Vector3(800, 6, 810) },
    },
    -- Inside the coaster's ring, where its track lies on the ground, and on the wheel's platform.
    COASTER = Vector3(1135, 6, 534),
    WHEEL = Vector3(1130, 6, 637.8),
}

local function actor() return players.me().Actor end

function rides.metres_to(point)
    return (players.me().Transform.Position - point):Length()
end

function rides.stand(place, facing)
    players.go(place + Vector3(0, 0.3, 0))
    play.pass(0.4)
    players.look_at(Vector3(facing.X, place.Y + 2, facing.Z))
end

local function is_on_foot()
    local body = actor()
    return not (body.IsOnCableway or body.IsOnRoller or body.IsOnMount or body.IsJumping) and body.Controller.IsGrounded
end

function rides.wait_until_on_foot()
    play.wait_for("him to stand", is_on_foot)
end

function rides.board_cable(from, to)
    rides.stand(from + (to - from) * 0.004, to)
    play.widget(HUD .. "btnGoUpCableway")
    play.tap "F"
    play.wait_for("the cable to carry him", function() return rides.metres_to(from) > 10 end)
end

function rides.board_coaster()
    rides.stand(rides.COASTER, rides.COASTER + Vector3(20, 0, -10))
    play.hold "W"
    play.wait_for("him to step on the track", function() return actor().IsOnRoller end)
    play.release "W"
end

-- Off to one side, and again if he comes down on the track.
function rides.jump_off()
    play.hold "A"
    play.wait_for("him to get off", is_on_foot, function()
        if not actor().IsOnRoller then return end
        for _ = 1, 2 do
            play.tap "Space"
            play.pass(0.2)
        end
    end)
    play.release "A"
end

local function degrees_to_a_carriage()
    local spoke = Engine.Scenes.FindObject("FerrisCarriage").Transform.Position - WHEEL_HUB
    return math.abs((math.deg(math.atan2(spoke.X, -spoke.Y)) + 22.5) % 45 - 22.5)
end

-- The place of the one that hangs nearest to a point.
function rides.nearest_carriage(point)
    local spoke, best = Engine.Scenes.FindObject("FerrisCarriage").Transform.Position - WHEEL_HUB, nil
    for degrees = 0, 315, 45 do
        local sin, cos = math.sin(math.rad(degrees)), math.cos(math.rad(degrees))
        local place = WHEEL_HUB + Vector3(spoke.X * cos - spoke.Y * sin, spoke.X * sin + spoke.Y * cos, 0)
        if not best or (place - point):Length() < (best - point):Length() then best = place end
    end
    return best
end

-- If he misses a carriage, he takes the next.
function rides.board_wheel()
    local me = players.me().Transform
    play.wait_for("the wheel to carry him", function() return me.Parent end, function()
        rides.stand(rides.WHEEL, rides.WHEEL + Vector3(0, 0, 20))
        play.wait_for("a gap between the carriages", function() return degrees_to_a_carriage() > 10 end)
        play.wait_for("a carriage to come", function() return degrees_to_a_carriage() < 2.5 end)
        play.hold "W"
        play.pass(0.4)
        play.release "W"
        play.pass(1)
    end)
end

function rides.hatch_egg()
    arms.pick_up(EGG)
    -- He may have picked up medicine too.
    play.wait_for("the egg to hatch", function() return actor().IsOnMount end, function()
        if players.me().StateComp:CheckCurSubState(SubState.UseItem) then return end
        play.tap "H"
        play.pass(1)
        play.tap "D5"
    end)
end

return rides
