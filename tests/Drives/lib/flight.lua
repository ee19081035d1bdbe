-- From the airship to the ground, with the mouse and the keys.
local play, players, find = require "lib/play", require "lib/players", require("reflection").find

local Flight, Jump = find "Tavrin.World.AirshipInteraction", find "Tavrin.World.ParachutingPlayerInteraction"
local SubState = find "Tavrin.Character.ESubStateType"
local Input, Key, Vector3 = Engine.Input, Engine.EKey, Engine.Vector3

local JUMP_BUTTON, OPEN_BUTTON = "ControlPlayerView/Parachute/btnJump", "ControlPlayerView/Parachute/btnOpen"
-- He jumps this near to his goal. If it is still farther than EARLY_WINGS_METRES when he may open his wings, he does.
local JUMP_METRES, EARLY_WINGS_METRES = 130, 100
local ARRIVED_METRES, GROUND_METRES = 2, 8

local flight = {}

local function way_to(x, z)
    local here = players.me().Transform.Position
    return Vector3(x - here.X, 0, z - here.Z)
end

local function is_in(sub_state)
    return players.me().StateComp:CheckCurSubState(SubState[sub_state])
end

function flight.wait_until_on_board()
    players.wait_for_state(players.me(), "ParachutingState", "Airplane")
end

function flight.has_landed(player)
    return (player or players.me()).SceneObject:Get(Flight).IsToGround
end

-- Jumps where the airship is near enough to a point, or nearest to it; at once without a point.
function flight.jump(x, z)
    flight.wait_until_on_board()
    local me, nearest = players.me(), math.huge
    play.wait_for("the place to jump", function()
        if not is_in "Airplane" then return true end
        local metres = x and way_to(x, z):Length() or 0
        nearest = math.min(nearest, metres)
        return me.SceneObject:Get(Jump).IsCanJump and play.find(JUMP_BUTTON) and (metres < JUMP_METRES or metres > nearest + 1)
    end)
    if is_in "Airplane" then play.tap "F" end
    play.wait_for("the jump", function() return not is_in "Airplane" end)
end

-- He flies where he looks.
local function steer(x, z)
    local metres = way_to(x, z):Length()
    players.steer(Vector3(x, GROUND_METRES, z))
    Input.FeedKey(Key.W, metres > ARRIVED_METRES)
    Input.FeedKey(Key.F, metres > EARLY_WINGS_METRES and play.find(OPEN_BUTTON) ~= nil)
end

-- Steers for a point until he stands on the ground, and gives the metres by which he has missed it. He gets about 400 far.
-- `each_frame` may take pictures on the way.
function flight.glide_to(x, z, each_frame)
    play.wait_for("the landing", flight.has_landed, function()
        steer(x, z)
        if each_frame then each_frame() end
    end)
    for _, key in ipairs { "W", "F" } do play.release(key) end
    play.wait_for("his feet to touch the ground", function() return not players.me().Actor.IsFalling end)
    return way_to(x, z):Length()
end

-- The whole flight. The route is random, so a point may be out of reach: he then lands as near as he can.
function flight.land_at(x, z)
    flight.jump(x, z)
    return flight.glide_to(x, z)
end

-- The same, but he is then put on the very point, at this height.
function flight.arrive_at(x, y, z)
    flight.land_at(x, z)
    players.go(Vector3(x, y, z))
end

return flight
