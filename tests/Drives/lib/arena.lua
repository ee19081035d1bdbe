-- Fighting in an arena, with the keys and the mouse: toward the enemies, and at the first that is in sight.
local fight, play, players, find = require "lib/fight", require "lib/play", require "lib/players", require("reflection").find

local Characters, Mode = find "Tavrin.Character.CharacterManager", find "Tavrin.Battle.GameModeAgainst"

local SCORE = "ControlPlayerView/AgainstBattleInfo/AgainstScore/"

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

-- Runs to a place and does not shoot, also after a rebirth.
function arena.run_until(what, is_done, goal)
    play.wait_for(what, is_done, function()
        if players.me().Actor.Died then fight.rest() else fight.run_toward(goal) end
    end)
    fight.rest()
end

function arena.fight_until(what, is_done)
    play.wait_for(what, is_done, function()
        if players.me().Actor.Died then return fight.rest() end
        local target = fight.nearest(arena.enemies(), fight.can_shoot)
        if target then return fight.shoot_at(target) end
        local prey = fight.nearest(arena.enemies(), fight.is_alive)
        fight.run_toward(prey and prey.Transform.Position or Engine.Vector3(0, 0, 0))
    end)
    fight.rest()
end

return arena
