-- Sees the moves of mover.lua on the other player's figure.
local lobby, play, players = require "lib/lobby", require "lib/play", require "lib/players"
local find = require("reflection").find
local Animator, Bone = find "Tavrin.Engine.Animator", find "Tavrin.Character.CharacterBonePartType"

local UPPER_LAYER = 1

lobby.enter "Survival"
local other = players.get(lobby.other_player().NetId)
local figure = other.SceneObject:Find "avatarRoot"
local animator = figure:Get(Animator)

local function see(state, also)
    play.wait_for(state, function() return animator:IsInState(state, 0) and (not also or also()) end)
    play.shot(state)
end

local function is_armed() return other.Actor.m_WeaponsManger:GetActiveWeapon() ~= nil end

local function arms_show(state) return animator:IsInState(state, UPPER_LAYER) end

see "Move_Idle"
local floor = figure.Transform.Position.Y
see("Move_Jog", function() return animator:GetFloat "moveZ" < -0.9 end)
see("Run1", function() return math.abs(figure.Transform.LocalEuler.Y - 45) < 3 and is_armed() and arms_show "Carry" end)
see "Jump"
play.wait_for("a double jump", function() return animator:GetBool "SuperJump" and figure.Transform.Position.Y > floor + 1.5 end)
see "Squat_Idle"
see "Prone_Idle"
see "Prone_Move"
see("Move_Idle", function() return math.abs(figure.Transform.Position.Y - floor) < 0.05 end)

play.wait_for("the head to aim high", function() return other.Actor.CharBone:GetBone(Bone.Head).Up.Y > 0.5 end)
play.shot "aiming"
see("Move_Idle", function() return arms_show "Reload_Quick" end)

see("Tread", function() return figure.Transform.Position.Y > floor + 0.7 and not is_armed() end)
see("Swimming", function() return animator:GetLayerWeight(UPPER_LAYER) < 0.05 end)
see("Move_Idle", function() return is_armed() and animator:GetLayerWeight(UPPER_LAYER) > 0.95 end)
