-- Picking up, shooting and throwing, with the keys and the mouse.
local play, players, find = require "lib/play", require "lib/players", require("reflection").find

for _, name in ipairs { "Items.BagInfo", "Combat.GrenadeController" } do find("Tavrin." .. name) end
local BagModel = find "Tavrin.Items.BagModel"

local AIMED_DEGREES = 0.15

local hands = {}

local function weapons() return players.me().Actor.m_WeaponsManger end

-- The gun or melee weapon in his hand, or nil.
function hands.weapon()
    return weapons():GetActiveWeapon()
end

function hands.wait_for_weapon(id)
    return play.wait_for(id .. " to be in hand", function()
        local weapon, actor = hands.weapon(), players.me().Actor
        return weapon and weapon.ConfigId == id and weapon.transform and not actor.ChangeWeapon and weapon
    end)
end

local function near_row(matches)
    local near = BagModel.Instance:GetNearInfoList()
    for i = 0, near.Count - 1 do
        if matches(near:get_Item(i)) then return { i, near:get_Item(i), near.Count } end
    end
end

local function turn_wheel(turns, times)
    for _ = 1, times do
        Engine.Input.FeedScroll(turns)
        play.frames()
    end
end

-- Wheels the cursor of the loot list to its top and down to these goods, and takes them.
function hands.pick_up(id)
    local taken
    local function find_taken() return near_row(function(each) return each.netID == taken end) end
    repeat -- the list follows him a moment late, and what lies dropped there vanishes: then the rows below have moved up
        play.pass(0.4)
        local row, entry, count = unpack(play.wait_for(id .. " to lie near", function()
            return near_row(function(each) return each.itemID == id end)
        end))
        taken = entry.netID
        turn_wheel(1, count - 1)
        turn_wheel(-1, row)
        local now = find_taken()
    until now and now[1] == row and now[3] == count
    play.tap "F"
    play.wait_for(id .. " to be taken", function() return not find_taken() end)
end

-- With true he holds the right button until he looks down the sights; with false he lets it go.
function hands.aim(is_up)
    play.hold("MouseRight", is_up)
    play.wait_for("the sights to be " .. (is_up and "up" or "down"), function() return players.me().Actor.IsAim == is_up end)
end

-- Keeps the crosshair on what `mark` gives, and pulls the trigger again and again, until `is_done`.
-- `hold_seconds` is for what is drawn before it is let go.
function hands.shoot_until(what, is_done, mark, hold_seconds)
    local pressed_at
    play.wait_for(what, is_done, function()
        local is_aimed = players.steer(mark()) < AIMED_DEGREES
        local now = Engine.Time.Now
        if pressed_at and now - pressed_at >= (hold_seconds or 0.1) then pressed_at = nil
        elseif not pressed_at and is_aimed then pressed_at = now end
        Engine.Input.FeedKey(Engine.EKey.MouseLeft, pressed_at ~= nil)
    end)
    play.release "MouseLeft"
end

-- Neither the gun nor the bag has a round left.
function hands.is_out_of_ammo()
    local gun = hands.weapon()
    return gun:GetAmmoId() ~= 0 and gun.CurAmmo < 1 and BagModel.Instance:GetAmmo(gun.ConfigId) == 0
end

-- Until the magazine is full, or the last spare round is in it.
function hands.reload()
    local gun = hands.weapon()
    local function is_loaded() return gun.CurAmmo >= gun.Magazine or BagModel.Instance:GetAmmo(gun.ConfigId) == 0 and gun.CurAmmo > 0 end
    play.wait_for(gun.ConfigId .. " to be reloaded", is_loaded, function()
        play.tap "R"
        play.pass(0.3)
    end)
end

-- Presses G until he holds this grenade or melee weapon.
function hands.take_out(id)
    play.wait_for(id .. " to be taken out", function()
        local held = weapons().ActiveGrenade or hands.weapon()
        return held and held.ConfigId == id
    end, function()
        play.tap "G"
        play.pass(1)
    end)
end

-- Pulls the pin, calls `while_held`, and lets go.
function hands.throw(id, while_held)
    hands.take_out(id)
    play.hold "MouseLeft"
    play.pass(0.8)
    if while_held then while_held() end
    play.release "MouseLeft"
end

return hands
