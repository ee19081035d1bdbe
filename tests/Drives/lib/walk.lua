-- Getting somewhere on foot, with the mouse and W.
local play, players = require "lib/play", require "lib/players"

local ARRIVED_METRES, RUN_METRES, ON_COURSE_DEGREES = 0.35, 3, 20

local walk = {}

function walk.place()
    return players.me().Transform.Position
end

-- In a straight line; he runs while it is far.
local function go_straight(x, z)
    local goal, camera = Engine.Vector3(x, 0, z), players.me().Actor.playerController.m_FpCamera.Transform
    local function way()
        local here = walk.place()
        return goal - Engine.Vector3(here.X, 0, here.Z)
    end
    play.wait_for(("him to reach %g, %g"):format(x, z), function() return way():Length() < ARRIVED_METRES end, function()
        local is_on_course = players.steer(camera.Position + way()) < ON_COURSE_DEGREES
        Engine.Input.FeedKey(Engine.EKey.W, is_on_course)
        Engine.Input.FeedKey(Engine.EKey.LeftShift, way():Length() > RUN_METRES)
    end)
end

-- Takes the corners of his way, each { x, z }.
function walk.along(...)
    for _, corner in ipairs { ... } do go_straight(corner[1], corner[2]) end
    play.release "W"
    play.release "LeftShift"
end

return walk
