-- Getting about in the home land, and building there.
local play, players, find = require "lib/play", require "lib/players", require("reflection").find

for _, name in ipairs { "HomePlayerLocal", "HomeDesign", "SuiteModeData" } do find("Tavrin.Home." .. name) end

local home = { MENU = "HomeLandView/main/boxMenu/" }

local ARRIVED_METRES, ON_COURSE_DEGREES = 0.6, 15
local LEAVE_QUESTION = 7804

function home.player() return HomeLandManager.instance.player end

function home.place() return home.player().Transform.Position end

function home.is_showing()
    return HomeLandManager.instance.SceneObject:Find("AnimCamera").Active
end

-- The name of the model that has risen on a slot, or nil.
function home.model_on(slot)
    local suite = HomeLandManager.instance.homeDesign:GetIndexSuite(slot)
    local model = suite and suite.suiteMode
    return model and model.Active and model.Transform.LocalScale.X > 0.999 and model.Name or nil
end

function home.wait_for_model(slot, name)
    play.wait_for(name .. " to stand on slot " .. slot, function() return home.model_on(slot) == name end)
end

-- From 0 to 90 degrees.
function home.door_angle()
    local hut = HomeLandManager.instance.homeDesign.baseSuiteData.suiteMode
    return math.abs(Engine.Maths.DeltaAngle(0, hut:Find("door/damen_left").Transform.LocalEuler.Y))
end

function home.enter()
    play.click "LobbyView/content/menu/home"
    play.widget "HomeLandView"
end

function home.leave()
    play.tap "Escape"
    require("lib/lobby").confirm(LEAVE_QUESTION)
    play.widget "LobbyView"
    play.wait_for("the land to go", function() return not HomeLandManager.instance end)
end

-- Turns him toward a point with the mouse, and gives the degrees that were missing.
local function steer(x, z)
    local body = home.player().Transform
    local way = Engine.Vector3(x, 0, z) - body.Position
    local degrees = Engine.Maths.SignedAngle(body.Forward, Engine.Vector3(way.X, 0, way.Z), Engine.Vector3.UnitY)
    players.turn_smoothly(degrees, 0)
    return math.abs(degrees), math.sqrt(way.X ^ 2 + way.Z ^ 2)
end

function home.face(x, z)
    play.wait_for("him to face his mark", function() return steer(x, z) < 1 end)
end

-- Takes the corners of his way, each { x, z }. In build mode the right button must be held.
function home.walk(...)
    for _, corner in ipairs { ... } do
        play.wait_for(("him to reach %g, %g"):format(unpack(corner)), function()
            local degrees, metres = steer(unpack(corner))
            Engine.Input.FeedKey(Engine.EKey.W, degrees < ON_COURSE_DEGREES)
            return metres < ARRIVED_METRES
        end)
    end
    play.release "W"
end

return home
