-- options: --set ServerConfig.enableTestCommands=true
-- Pictures of each explosion after 0.1, 0.5, 1 and 2 seconds, of the arc of a throw, and of each gun's crosshair on, beside and behind an enemy.
local arms, hands, lobby, play = require "lib/arms", require "lib/hands", require "lib/lobby", require "lib/play"
local players, range, find = require "lib/players", require "lib/range", require("reflection").find

local BattleResManager = find "Tavrin.Render.BattleResManager"

local EFFECTS = "Assets/GameAssets/Effect/Prefabs/Battle/"
local BLASTS = { "fx_bomb_1", "fx_bomb2", "fx_bomb3", "fx_boom_gasoline", "fx_dargonBomb", "fx_smoke_bomb" }
local MOMENTS = { 0.1, 0.5, 1, 2 }
local GUNS = { 10101001, 10103001, 10106001, 10201002 }
local FRAG, LANE_X, LANE_Z, BLAST_METRES, BEHIND_METRES = 10401001, 99.6, 33, 14, 8

range.enter()
arms.stand_at(LANE_X, LANE_Z)
arms.pick_up(FRAG)
hands.throw(FRAG, function() play.shot "throw" end)
play.pass(4.2)
play.shot "thrown"

local target = range.target "10m"
for _, id in ipairs(GUNS) do
    arms.take(id)
    for place, metres in pairs { on = 0, beside = 0.8 } do
        players.look_at(range.middle_of(target) + Engine.Vector3(metres, 0, 0))
        play.pass(0.2)
        play.shot(("crosshair-%d-%s"):format(id, place))
    end
    -- The target's back wall is between them.
    arms.stand_at(target.Transform.Position.X, target.Transform.Position.Z + BEHIND_METRES)
    players.look_at(range.middle_of(target))
    play.pass(0.2)
    play.shot(("crosshair-%d-behind"):format(id))
    arms.stand_at(LANE_X, LANE_Z)
    arms.drop()
end

local here = players.me().Transform.Position
local there = here + players.me().Transform.Forward * BLAST_METRES
for _, name in ipairs(BLASTS) do
    local start = Engine.Time.Now
    BattleResManager.PlayEffectBombVFX(EFFECTS .. name .. ".prefab", there + Engine.Vector3(0, 0.1, 0))
    for _, moment in ipairs(MOMENTS) do
        play.wait_for("the moment", function() return Engine.Time.Now >= start + moment end)
        Drive.Shoot(("%s-%.1f"):format(name, moment))
    end
    play.pass(0.5)
end
