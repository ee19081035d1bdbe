-- The shooting range: its benches, its targets, and the ways between them.
local hands, lobby, play, players = require "lib/hands", require "lib/lobby", require "lib/play", require "lib/players"
local walk, find = require "lib/walk", require("reflection").find

local Target, GoodsPoint = find "Tavrin.Battle.Target", find "Tavrin.World.TrainingGoodsSetting"

local BENCH_Z, AISLE_METRES, GAP_X = 16, 1.1, 100
local MOST_AMMO_WALKS = 10
local LEAVE_QUESTION_TEXT = 6863
local HUD = "ControlPlayerView/"

local range = {}

function range.enter()
    lobby.enter "Training"
    play.wait_for("his figure", function() return players.me() and players.me().Actor.ClientHasLoadOver end)
end

function range.leave()
    play.tap "Escape"
    play.click "BattleSettingView/ways/leave"
    lobby.confirm(LEAVE_QUESTION_TEXT)
    play.widget "LobbyView"
    play.gone "LoadingView"
end

local function nearest_on_benches(id)
    local points, best = Drive.FindComponents(GoodsPoint, false), nil
    for i = 0, points.Count - 1 do
        local place = points:get_Item(i).Transform.Position
        local is_it = points:get_Item(i).Id == id and math.abs(place.Z - BENCH_Z) < 1
        if is_it and (not best or math.abs(place.X - walk.place().X) < math.abs(best.X - walk.place().X)) then best = place end
    end
    return assert(best, id .. " is on no bench")
end

-- Walks along the benches, on the side where he is, and picks these goods up one after the other.
function range.fetch(...)
    local aisle = BENCH_Z + (walk.place().Z < BENCH_Z and -AISLE_METRES or AISLE_METRES)
    if math.abs(walk.place().Z - aisle) > 1 then walk.along { GAP_X, aisle } end
    for _, id in ipairs { ... } do
        walk.along { nearest_on_benches(id).X, aisle }
        hands.pick_up(id)
    end
end

-- From the benches to the middle of the firing line.
function range.go_to_line()
    if walk.place().Z < BENCH_Z then walk.along { GAP_X, BENCH_Z - AISLE_METRES } end
    walk.along({ GAP_X, BENCH_Z + AISLE_METRES + 1 }, { GAP_X - 2, 30 })
end

function range.target(name)
    return Engine.Scenes.FindObject("Targets/" .. name .. "/board"):Get(Target)
end

function range.middle_of(target)
    return target.Transform.Position + Engine.Vector3(0, 0.92, 0)
end

function range.is_heard(clip)
    local sources = Drive.FindComponents(Engine.AudioSource, false)
    for i = 0, sources.Count - 1 do
        local source = sources:get_Item(i)
        if source.IsPlaying and source.Clip.Name:find(clip, 1, true) then return true end
    end
end

local function shows_number() return #play.children(HUD .. "MidArea/HitDamage") > 0 end

-- From the firing line to the benches and back, with the sights as they were.
local function fetch_ammo()
    local was_aiming = Engine.Input.IsDown(Engine.EKey.MouseRight)
    hands.aim(false)
    range.fetch(hands.weapon():GetAmmoId())
    range.go_to_line()
    hands.reload()
    hands.aim(was_aiming)
end

-- Attacks a target until it is hurt, and the number of the damage shows. Luck may need more rounds than he has:
-- from the hip, a sniper rifle misses the nearest target more often than not.
function range.hit(name, hold_seconds)
    local target = range.target(name)
    local what = ("%d to hit the target %s"):format(hands.weapon().ConfigId, name)
    for _ = 1, MOST_AMMO_WALKS do
        play.wait_for(name .. " to stand", function() return not target.Over and not shows_number() end)
        local health = target.CurrentHealth
        local function is_hurt() return target.CurrentHealth < health end
        hands.shoot_until(what, function() return is_hurt() or hands.is_out_of_ammo() end, function() return range.middle_of(target) end, hold_seconds)
        if is_hurt() then return play.wait_for("the number of the damage", shows_number) end
        fetch_ammo()
    end
    error("no ammunition was enough for " .. what)
end

-- Until an effect of the battle with this name plays.
function range.wait_for_effect(name)
    play.wait_for(name, function() return range.shows_effect(name) end)
end

function range.shows_effect(name)
    local systems = Drive.FindComponents(Engine.ParticleSystem, false)
    for i = 0, systems.Count - 1 do
        if systems:get_Item(i).Transform.Root.Name:find(name, 1, true) then return true end
    end
end

return range
