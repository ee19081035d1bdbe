-- The players of a battle, as this client sees them, and how to point the view at them.
local play, find = require "lib/play", require("reflection").find

local CharacterManager = find "Tavrin.Character.CharacterManager"
for _, name in ipairs {
    "Character.CharacterNetCore", "Character.CharacterActor", "Character.CharacterBone", "Character.CharacterData",
    "Character.CharacterDataOwner", "Character.CharStateSyncComp", "Character.CharaController", "Character.SyncComp",
    "Combat.WeaponsManger", "Combat.WeaponController", "View.CameraController", "Buffs.BufferSyncComp",
} do find("Tavrin." .. name) end

local Vector3 = Engine.Vector3
local State, SubState = find "Tavrin.Character.EStateType", find "Tavrin.Character.ESubStateType"
local Bone = find "Tavrin.Character.CharacterBonePartType"

local COUNTS_PER_DEGREE, AIMED_DEGREES, ARRIVED_METRES = 12.5, 0.1, 0.2
local MOST_OBJECTS = 10000

local players = {}

function players.me()
    return CharacterManager.GetLocalCharacter()
end

-- By network id, once the figure is there with all that it carries.
function players.get(id)
    return play.wait_for("player " .. id .. " to be seen", function()
        local player = CharacterManager.GetCharacterClient(id)
        return player and player.Actor.ClientHasLoadOver and player
    end)
end

-- The first bot that this client has loaded and the function accepts.
function players.find_bot(is_wanted)
    for id = 1, MOST_OBJECTS do
        local other = CharacterManager.GetCharacterClient(id)
        if other and not other.CharData.IsRealPlayer and other.Actor.ClientHasLoadOver and is_wanted(other) then return other end
    end
end

function players.wait_for_bot(what, is_wanted)
    return play.wait_for(what, function() return players.find_bot(is_wanted) end, function() play.frames(10) end)
end

-- Takes the names of the main state and, if it matters, the sub-state.
function players.is_in_state(player, main, sub)
    return player.StateComp:CheckCurState(State[main]) and (not sub or player.StateComp:CheckCurSubState(SubState[sub]))
end

function players.wait_for_state(player, main, sub)
    play.wait_for("the state " .. main .. " " .. (sub or ""), function() return players.is_in_state(player, main, sub) end)
end

function players.wait_for_animation(player, state, layer)
    play.wait_for("the animation " .. state, function() return player.Actor.m_Animator:IsInState(state, layer or 0) end)
end

function players.health(player)
    return player.CharData.currentHealth
end

function players.wait_for_health(player, health)
    play.wait_for("a health of " .. health, function() return players.health(player) == health end)
end

-- The ids of his weapons, with a star at the one in his hand: "10101001* 10201001".
function players.weapons(player)
    local weapons, ids = player.Actor.m_WeaponsManger, {}
    for slot = 0, 3 do
        local weapon = weapons:GetWeaponAtSlotIndex(slot)
        if weapon and weapon.transform then ids[#ids + 1] = weapon.ConfigId .. (slot == weapons.activeWeaponIndex and "*" or "") end
    end
    return table.concat(ids, " ")
end

function players.wait_for_weapons(player, expected)
    play.wait_for("the weapons " .. expected, function() return players.weapons(player) == expected end)
end

function players.head(player)
    local bones = player.Actor.CharBone
    return (bones:GetBone(Bone.Head).Position + bones:GetBone(Bone.HeadNub).Position) / 2
end

function players.chest(player)
    return player.Actor.CharBone:GetBone(Bone.Spine1).Position
end

local function angles(way)
    return math.deg(math.atan2(way.X, way.Z)), math.deg(math.atan2(way.Y, math.sqrt(way.X ^ 2 + way.Z ^ 2)))
end

-- Moves the mouse by so many degrees.
function players.turn(right, up)
    Engine.Input.FeedLook(Engine.Vector2(right, up) * COUNTS_PER_DEGREE)
end

-- One frame's share of such a turn. The view follows a little later, so the whole at once would end too far.
function players.turn_smoothly(right, up)
    players.turn(right * 0.4, up * 0.4)
end

-- One frame's move of the mouse toward a point. Gives the degrees that the crosshair was off.
function players.steer(point)
    local camera = players.me().Actor.playerController.m_FpCamera.Transform
    local yaw, pitch = angles(camera.Forward)
    local wanted_yaw, wanted_pitch = angles(point - camera.Position)
    local right, up = (wanted_yaw - yaw + 180) % 360 - 180, wanted_pitch - pitch
    players.turn_smoothly(right, up)
    return math.sqrt(right ^ 2 + up ^ 2)
end

function players.look_at(point)
    play.wait_for("the crosshair to be on its mark", function() return players.steer(point) < AIMED_DEGREES end)
end

-- Taps "C" or "Z", as soon as the last change of pose is through.
function players.change_pose(key)
    play.wait_for("the body to be ready for a pose", function()
        local actor = players.me().Actor
        return actor.IsGrounded and not actor.isChangingState
    end)
    play.tap(key)
end

-- Puts this client's player there.
function players.go(point)
    players.me().SyncNetComp:ClientTeleport(point)
    play.frames(2)
end

-- Shows that the keys move this client's player.
function players.step_back()
    local me = players.me().Transform
    local before = me.Position
    play.hold "S"
    play.wait_for("him to walk", function()
        local way = me.Position - before
        return Vector3(way.X, 0, way.Z):Length() > 0.5
    end)
    play.release "S"
end

-- For a player or an item, at whatever height.
function players.wait_for_place(thing, point)
    play.wait_for("something to be at " .. tostring(point), function()
        local way = thing.Transform.Position - point
        return Vector3(way.X, 0, way.Z):Length() < ARRIVED_METRES
    end)
end

return players
