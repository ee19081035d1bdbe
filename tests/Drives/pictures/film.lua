-- options: --set BattleModel.1003.PreBattleTime=3 --set AIagainst.1.HitRate=10 --set AIagainst.2.HitRate=10 --set AIagainst.3.HitRate=10
-- A film of a fight around the houses of an arena: a picture every tenth of a second. The camera may follow him and his
-- mouse, but never jump.
local arena, fight, lobby = require "lib/arena", require "lib/fight", require "lib/lobby"
local play, players = require "lib/play", require "lib/players"

local FILM_SECONDS, PICTURE_SECONDS = 20, 0.1
local BOOM_METRES, MOST_JUMP_METRES = 5, 0.3
local USUAL_FRAME_SECONDS = 1 / 60

lobby.practise "Team battle"
local me, mode = players.me(), arena.mode()
play.wait_for("the battle to begin", function() return mode.battleHasBegin end)
arena.fight_until("an enemy to be near", function()
    local enemy = fight.nearest(arena.enemies(), fight.is_alive)
    return enemy and fight.metres_to(enemy) < 25
end)

local last, worst, filmed, next_picture, pictures = nil, 0, 0, 0, 0
arena.fight_until("the end of the film", function()
    local camera = me.Actor.playerController and me.Actor.playerController.m_FpCamera
    if me.Actor.Died or not camera then
        last = nil
        return false
    end
    local view, seconds = camera.Transform, Engine.Time.Delta
    local now = { eye = view.Position, way = view.Forward, feet = me.Transform.Position, is_aiming = me.Actor.IsAim, seconds = seconds }
    if last and now.is_aiming == last.is_aiming then
        local due = (now.feet - last.feet):Length() + (now.way - last.way):Length() * BOOM_METRES
        worst = math.max(worst, ((now.eye - last.eye):Length() - due) * math.min(1, USUAL_FRAME_SECONDS / last.seconds)) -- it has moved in the last frame
    end
    last, filmed = now, filmed + seconds
    if filmed >= next_picture then
        pictures, next_picture = pictures + 1, next_picture + PICTURE_SECONDS
        Drive.Shoot(("film-%03d"):format(pictures))
    end
    return filmed > FILM_SECONDS
end)
play.tell(("in %d s the camera moved at most %.2f m a frame beyond the run and the turn"):format(FILM_SECONDS, worst))
assert(worst < MOST_JUMP_METRES)
