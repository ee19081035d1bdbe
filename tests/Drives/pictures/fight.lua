-- options: --set BattleModel.1003.PreBattleTime=3 --set MPConfig.5.Para=10101001 --set AIagainst.1.HitRate=10 --set AIagainst.2.HitRate=10 --set AIagainst.3.HitRate=10
-- Pictures of firefights in the open, as a player of Team battle has them. docs/fight.png is one of them.
local arena, fight, lobby = require "lib/arena", require "lib/fight", require "lib/lobby"
local play, players = require "lib/play", require "lib/players"
local Sight = require("reflection").find "Tavrin.Ai.AIController"

local PICTURES, PICTURES_OF_A_FIGHT, NEAR_METRES, HEALTHY = 64, 8, 11, 60
local ON_TARGET_DEGREES = 6
local CAMERA_METRES, ROOM_AHEAD_METRES, ROOM_BESIDE_METRES = 2.5, 6, 2

lobby.practise "Team battle"
local me, mode = players.me(), arena.mode()
play.wait_for("the battle to begin", function() return mode.battleHasBegin end)

-- No wall pushes the camera in, or fills the picture.
local function has_room()
    local camera = me.Actor.playerController.m_FpCamera.Transform
    local eye = camera.Position
    local ahead, beside = eye + camera.Forward * ROOM_AHEAD_METRES, camera.Right * ROOM_BESIDE_METRES
    for side = -2, 2 do
        if side ~= 0 and not Sight.IsClear(eye, ahead + beside * side) then return false end
    end
    return (eye - me.Transform.Position):Length() > CAMERA_METRES
end

local taken, of_this_fight = 0, 0
while taken < PICTURES and not mode.battleHasEnd do
    local enemy = not me.Actor.Died and fight.nearest(arena.enemies(), fight.is_alive)
    if not enemy then
        fight.rest()
    elseif fight.metres_to(enemy) > NEAR_METRES or not fight.can_shoot(enemy) then
        fight.run_toward(enemy.Transform.Position)
        of_this_fight = 0
    else
        local is_firing = players.steer(players.chest(enemy)) < ON_TARGET_DEGREES
        for key, is_down in pairs { W = false, LeftShift = false, MouseLeft = is_firing } do Engine.Input.FeedKey(Engine.EKey[key], is_down) end
        if is_firing and of_this_fight < PICTURES_OF_A_FIGHT and players.health(me) > HEALTHY and has_room() then
            taken, of_this_fight = taken + 1, of_this_fight + 1
            Drive.Shoot(("fight-%02d"):format(taken))
        end
    end
    play.frames()
end
