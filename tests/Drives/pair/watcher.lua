-- Sees the moves of mover.lua on the other player's figure.
local lobby, play = require "lib/lobby", require "lib/play"
local Animator = require("reflection").find "Tavrin.Engine.Animator"

lobby.enter "Survival"
local figure = lobby.other_player().SceneObject:Find "avatarRoot"
local animator = figure:Get(Animator)

local function see(state, also)
    play.wait_for(state, function() return animator:IsInState(state, 0) and (not also or also()) end)
    play.shot(state)
end

see "Move_Idle"
local floor = figure.Transform.Position.Y
see("Move_Jog", function() return animator:GetFloat "moveZ" < -0.9 end)
see("Run1", function() return math.abs(figure.Transform.LocalEuler.Y - 45) < 3 end)
see "Jump"
play.wait_for("a double jump", function() return animator:GetBool "SuperJump" and figure.Transform.Position.Y > floor + 1.5 end)
see "Squat_Idle"
see "Prone_Idle"
see "Prone_Move"
see("Move_Idle", function() return math.abs(figure.Transform.Position.Y - floor) < 0.05 end)
