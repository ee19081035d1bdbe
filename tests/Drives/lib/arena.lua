-- Fighting in an arena, with the keys and the mouse: toward the enemies, and at the first that is in sight.
local play, players, find = require "lib/play", require "lib/players", require("reflection").find

local Characters, Sight = find "Tavrin.Character.CharacterManager", find "Tavrin.Ai.AIController"
local Mode = find "Tavrin.Battle.GameModeAgainst"
local Vector3, Input, EKey = Engine.Vector3, Engine.Input, Engine.EKey

local SCORE = "ControlPlayerView/AgainstBattleInfo/AgainstScore/"
local CORNER_METRES, NEW_WAY_SECONDS, ON_TARGET_DEGREES, ON_COURSE_DEGREES = 0.8, 1, 3, 40

local arena = {}

function arena.mode()
    return play.wait_for("the mode", function() return Engine.Scenes.FindObject "GameModeAgainst" end):Get(Mode)
end

-- Ours and theirs, as the HUD shows them.
function arena.score()
    return tonumber(play.text(SCORE .. "txtBlueTeamScore")), tonumber(play.text(SCORE .. "txtRedTeamScore"))
end

function arena.enemies()
    local list, enemies = Characters.GetEnemyTeamPlayersByTeamId(players.me().CharData.TeamId), {}
    for i = 0, (list and list.Count or 0) - 1 do enemies[#enemies + 1] = list:get_Item(i) end
    return enemies
end

local function nearest_enemy(is_wanted)
    local here, best, best_metres = players.me().Transform.Position, nil, math.huge
    for _, enemy in ipairs(arena.enemies()) do
        local metres = (enemy.Transform.Position - here):Length()
        if metres < best_metres and not enemy.Actor.Died and is_wanted(enemy) then best, best_metres = enemy, metres end
    end
    return best
end

local function eye()
    return players.me().Actor.playerController.m_FpCamera.Transform.Position
end

local function is_in_sight(enemy)
    return Sight.IsClear(players.chest(players.me()), players.chest(enemy)) and Sight.IsClear(eye(), players.chest(enemy))
end

local function hold(walks, fires)
    Input.FeedKey(EKey.W, walks)
    Input.FeedKey(EKey.LeftShift, walks)
    Input.FeedKey(EKey.MouseLeft, fires)
end

local way, corner, next_way = nil, 1, 0

local function run_toward(goal)
    local here = players.me().Transform.Position
    if Engine.Time.Now >= next_way then way, corner, next_way = Drive.FindWay(here, goal), 1, Engine.Time.Now + NEW_WAY_SECONDS end
    if corner >= way.Count then return hold(false, false) end
    local step = way:get_Item(corner) - here
    step = Vector3(step.X, 0, step.Z)
    if step:Length() < CORNER_METRES then corner = corner + 1 end
    hold(players.steer(eye() + step) < ON_COURSE_DEGREES, false)
end

-- Runs to a place and does not shoot, also after a rebirth.
function arena.run_until(what, is_done, goal)
    play.wait_for(what, is_done, function()
        if players.me().Actor.Died then hold(false, false) else run_toward(goal) end
    end)
    hold(false, false)
end

function arena.fight_until(what, is_done)
    play.wait_for(what, is_done, function()
        if players.me().Actor.Died then return hold(false, false) end
        local target = nearest_enemy(is_in_sight)
        if target then return hold(false, players.steer(players.chest(target)) < ON_TARGET_DEGREES and not Input.IsDown(EKey.MouseLeft)) end
        local prey = nearest_enemy(function() return true end)
        run_toward(prey and prey.Transform.Position or Vector3(0, 0, 0))
    end)
    hold(false, false)
end

return arena
