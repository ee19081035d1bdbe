-- Bob sees each move of Ann's on her figure. She goes on with it until he has.
local arms, lobby, play = require "lib/arms", require "lib/lobby", require "lib/play"
local players, turns = require "lib/players", require "lib/turns"
local find = require("reflection").find
local Animator, Bone = find "Tavrin.Engine.Animator", find "Tavrin.Character.CharacterBonePartType"

local SKYLARK, RIFLE_AMMO, WATER_METRES, UPPER_LAYER = 10101001, 40100001, 2, 1
local LOOK_UP = Engine.Vector2(0, 500)
local ann, bob = turns.of "ann", turns.of "bob"

lobby.enter "Survival"
local her = players.get(ann(function() return players.me().NetId end))
local figure = her.SceneObject:Find "avatarRoot"
local animator = figure:Get(Animator)
local floor = bob(function() return figure.Transform.Position.Y end)

local function height() return figure.Transform.Position.Y - floor end

local function is_armed() return her.Actor.m_WeaponsManger:GetActiveWeapon() ~= nil end

local function arms_show(state) return animator:IsInState(state, UPPER_LAYER) end

local function see(state, also)
    bob(function()
        play.wait_for(state, function() return animator:IsInState(state, 0) and (not also or also()) end)
        play.shot(state)
    end)
end

local function press(seconds, ...)
    for _, key in ipairs { ... } do play.hold(key) end
    play.pass(seconds)
    for _, key in ipairs { ... } do play.release(key) end
end

-- What is over in a moment she does again and again meanwhile.
local function see_repeated(move, state, also)
    local is_seen, is_done = false, false
    if Drive.Player == "ann" then
        Task.run(function()
            repeat move() until is_seen
            is_done = true
        end)
    end
    see(state, also)
    is_seen = true
    ann(function() play.wait_for("the end of her move", function() return is_done end) end)
end

-- Only the client that simulates a body feels for water, so a sheet of its own will do. It begins inactive.
local function make_water()
    local water = Engine.SceneObject "water"
    water.Active = false
    water.Layer = find("Tavrin.Engine.ELayer").Water
    water.Transform.Position = players.me().Transform.Position + Engine.Vector3(0, WATER_METRES, 0)
    local sheet = water:Add(find "Tavrin.Engine.BoxCollider")
    sheet.Size, sheet.IsTrigger = Engine.Vector3(1000, 0.02, 1000), true
    return water
end

see "Move_Idle"
see_repeated(function()
    press(1, "S")
    press(1, "W")
end, "Move_Jog", function() return animator:GetFloat "moveZ" < -0.9 end)
ann(function() arms.take(SKYLARK) end)
see_repeated(function()
    press(1, "W", "D", "LeftShift")
    press(1, "S", "A", "LeftShift")
end, "Run1", function() return math.abs(figure.Transform.LocalEuler.Y - 45) < 3 and is_armed() and arms_show "Carry" end)

local function jump_twice()
    press(0.35, "Space")
    press(1.5, "Space")
end
see_repeated(jump_twice, "Jump")
see_repeated(jump_twice, "SuperJump_Front", function() return height() > 1.5 end)

ann(function() play.tap "C" end)
see "Squat_Idle"
ann(function() play.tap "Z" end)
see "Prone_Idle"
see_repeated(function()
    press(1, "S")
    press(1, "W")
end, "Prone_Move")
ann(function() play.tap "Z" end)
see("Move_Idle", function() return math.abs(height()) < 0.05 end)

ann(function()
    arms.pick_up(RIFLE_AMMO)
    Engine.Input.FeedLook(LOOK_UP)
    play.hold "MouseRight"
end)
bob(function()
    play.wait_for("the head to aim high", function() return her.Actor.CharBone:GetBone(Bone.Head).Up.Y > 0.5 end)
    play.shot "aiming"
end)
ann(function()
    play.release "MouseRight"
    Engine.Input.FeedLook(LOOK_UP * -1)
end)
see_repeated(function()
    press(0.3, "MouseLeft")
    press(3, "R")
end, "Move_Idle", function() return arms_show "Reload_Quick" end)

local water = Drive.Player == "ann" and make_water()
ann(function() water.Active = true end)
see("Tread", function() return height() > 0.7 and not is_armed() end)
see_repeated(function()
    press(1.5, "W")
    press(1.5, "S")
end, "Swimming", function() return animator:GetLayerWeight(UPPER_LAYER) < 0.05 end)
ann(function() water.Active = false end)
see("Move_Idle", function() return is_armed() and animator:GetLayerWeight(UPPER_LAYER) > 0.95 end)
