-- options: --set BattleModel.1003.PreBattleTime=10 --set AIagainst.1.HitRate=10 --set AIagainst.2.HitRate=10 --set AIagainst.3.HitRate=10
-- Random moments of a Team battle: does one look tell friend from enemy? The answers go to the log, from left to right.
-- --set BattleModel.1003.MapIds=3 or 4 chooses the arena.
local arena, fight, lobby = require "lib/arena", require "lib/fight", require "lib/lobby"
local play, players, find = require "lib/play", require "lib/players", require("reflection").find
local Sight = find "Tavrin.Ai.AIController"

local PICTURES, LEAST_SECONDS, MOST_SECONDS, SEEN_METRES = 10, 4, 12, 60

lobby.practise "Team battle"
local me, mode = players.me(), arena.mode()
play.pass(2)
play.shot "base"
play.wait_for("the battle to begin", function() return mode.battleHasBegin end)

-- Everybody on the picture whom no wall hides, such as "friend at 640,300".
local function answers()
    local camera, seen = me.Actor.playerController.m_FpCamera, {}
    players.find_bot(function(other)
        local chest = players.chest(other)
        local place = camera:WorldToScreen(chest)
        local is_on_screen = place.Z > 0 and place.Z < SEEN_METRES and place.X > 0 and place.X < Engine.Screen.Width and place.Y > 0 and place.Y < Engine.Screen.Height
        if is_on_screen and not other.Actor.Died and Sight.IsClear(camera.SightStart, chest) then
            local side = other.CharData.TeamId == me.CharData.TeamId and "friend" or "enemy"
            seen[#seen + 1] = { place.X, ("%s at %d,%d (%d m)"):format(side, place.X, Engine.Screen.Height - place.Y, place.Z) }
        end
        return false
    end)
    table.sort(seen, function(a, b) return a[1] < b[1] end)
    for i, each in ipairs(seen) do seen[i] = each[2] end
    return table.concat(seen, ", ")
end

for picture = 1, PICTURES do
    local due = Engine.Time.Now + math.random(LEAST_SECONDS, MOST_SECONDS)
    arena.fight_until("a random moment", function() return mode.battleHasEnd or Engine.Time.Now > due and not me.Actor.Died end)
    local name = ("sides-%02d"):format(picture)
    play.frames(2)      -- until the view rests, or the answers would be those of the frame before
    play.tell(name .. ": " .. answers())
    play.shot(name)
end
