-- One frame's keys and mouse of a player who runs somewhere, or shoots at somebody.
local play, players, find = require "lib/play", require "lib/players", require("reflection").find

local Sight = find "Tavrin.Ai.AIController"
local Vector3, Input, EKey = Engine.Vector3, Engine.Input, Engine.EKey

local CORNER_METRES, NEW_WAY_SECONDS, ON_TARGET_DEGREES, ON_COURSE_DEGREES = 0.8, 1, 3, 40
local STUCK_METRES = 0.5

local fight = {}

-- What stands between the camera and him is in nobody's way.
local function eye()
    return players.me().Actor.playerController.m_FpCamera.SightStart
end

local function hold(walks, fires)
    Input.FeedKey(EKey.W, walks)
    Input.FeedKey(EKey.LeftShift, walks)
    Input.FeedKey(EKey.MouseLeft, fires)
end

function fight.metres_to(thing)
    return (thing.Transform.Position - players.me().Transform.Position):Length()
end

-- Of a list of players or goods.
function fight.nearest(things, is_wanted)
    local best, best_metres = nil, math.huge
    for _, thing in ipairs(things) do
        local metres = thing.SceneObject.IsDestroyed and math.huge or fight.metres_to(thing)
        if metres < best_metres and is_wanted(thing) then best, best_metres = thing, metres end
    end
    return best
end

function fight.is_alive(enemy)
    return enemy.Actor.ClientHasLoadOver and not enemy.Actor.Died
end

function fight.can_shoot(enemy)
    if not fight.is_alive(enemy) then return false end
    local chest = players.chest(enemy)
    return Sight.IsClear(players.chest(players.me()), chest) and Sight.IsClear(eye(), chest)
end

function fight.rest()
    hold(false, false)
end

function fight.shoot_at(enemy)
    hold(false, players.steer(players.chest(enemy)) < ON_TARGET_DEGREES and not Input.IsDown(EKey.MouseLeft))
end

function fight.shoot_until(what, enemy, is_done)
    play.wait_for(what, is_done, function()
        if players.me().Actor.m_WeaponsManger:GetActiveWeapon().CurAmmo == 0 then play.tap "R" end
        fight.shoot_at(enemy)
    end)
    fight.rest()
end

local way, corner, next_way, way_start = nil, 1, 0, nil

-- Where there is no way on foot he runs straight at it, and jumps at what stops him.
function fight.run_toward(goal)
    local here, is_stuck = players.me().Transform.Position, false
    if Engine.Time.Now >= next_way then
        is_stuck = way_start and Input.IsDown(EKey.W) and (here - way_start):Length() < STUCK_METRES
        way, corner, next_way, way_start = Drive.FindWay(here, goal), 1, Engine.Time.Now + NEW_WAY_SECONDS, here
    end
    Input.FeedKey(EKey.Space, is_stuck or false)
    local step = (corner < way.Count and way:get_Item(corner) or goal) - here
    step = Vector3(step.X, 0, step.Z)
    if step:Length() < CORNER_METRES then
        if corner >= way.Count then return fight.rest() end
        corner = corner + 1
    end
    hold(players.steer(eye() + step) < ON_COURSE_DEGREES, false)
end

return fight
