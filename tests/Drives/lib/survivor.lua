-- Playing Survival on the ground, as a plain player does: he shoots whom he sees, heals, keeps inside the circle, loots and hunts.
local fight, hands, play, players = require "lib/fight", require "lib/hands", require "lib/play", require "lib/players"
local find = require("reflection").find

local Character, Item, Circle = find "Tavrin.Character.CharacterNetCore", find "Tavrin.Items.Item", find "Tavrin.World.PoisonCircle"
local Mode, Bag, Kind = find "Tavrin.Battle.GameModeSurvival", find "Tavrin.Items.BagModel", find "Tavrin.Config.ItemType"
local State, WeaponType = find "Tavrin.Character.EStateType", find "Tavrin.Config.WeaponType"
local Place = find "Tavrin.Items.CharEqpItemType"
find "Tavrin.Character.AgentProxy"

local LOOK_SECONDS, GOODS_PATIENCE_SECONDS, HEAL_SECONDS = 0.5, 12, 9
local HUNT_METRES, LOOT_METRES, RIFLE_METRES, REACH_METRES, SAME_FLOOR_METRES = 120, 25, 80, 1.2, 2.5
local LONG_SHOT_METRES, SHORT_SHOT_METRES = 45, 15
local RIFLE_CLASSES = { [10101] = true, [10102] = true, [10105] = true }
local BAD_WOUNDS, SAFE_SHARE = 30, 0.7

local survivor = {}

function survivor.all(type)
    local found, list = {}, Drive.FindNetworked(type)
    for i = 0, list.Count - 1 do found[i + 1] = list:get_Item(i) end
    return found
end

function survivor.mode()
    return survivor.all(Mode)[1]
end

function survivor.enemies()
    local enemies, team = {}, players.me().CharData.TeamId
    for _, other in ipairs(survivor.all(Character)) do
        if other.CharData.TeamId ~= team and other.StateComp:CheckCurState(State.Alive) then enemies[#enemies + 1] = other end
    end
    return enemies
end

-- The health that he lacks.
function survivor.wounds()
    local data = players.me().CharData
    return data.maxHealth + data.extraHealth - data.currentHealth
end

local function rounds_of(weapon)
    return weapon and weapon.weaponType ~= WeaponType.Melee and weapon.CurAmmo + Bag.Instance:GetAmmo(weapon.ConfigId) or 0
end

function survivor.is_armed()
    return rounds_of(hands.weapon()) > 0
end

local function press(key)
    Engine.Input.FeedKey(Engine.EKey[key], true)
    Engine.Input.FeedKey(Engine.EKey[key], false)
end

-- The first digits of a gun's id are its class.
local function is_rifle(id)
    return RIFLE_CLASSES[math.floor(id / 1000)]
end

-- The first of his guns that is wanted.
function survivor.gun(is_wanted)
    for slot = 0, 3 do
        local gun = players.me().Actor.m_WeaponsManger:GetWeaponAtSlotIndex(slot)
        if gun and gun.weaponType ~= WeaponType.Melee and (not is_wanted or is_wanted(gun)) then return gun end
    end
end

local function has_rifle()
    return survivor.gun(function(gun) return is_rifle(gun.ConfigId) end)
end

local function key_of(gun)
    return gun.EqpItemType == Place.WeaponMain1 and "D1" or gun.EqpItemType == Place.WeaponMain2 and "D2" or "D3"
end

-- He holds a rifle if he has one with rounds, and else any gun that has some.
local function tend_weapons()
    local held = hands.weapon()
    local rifle = survivor.gun(function(gun) return is_rifle(gun.ConfigId) and rounds_of(gun) > 0 end)
    if survivor.is_armed() and (is_rifle(held.ConfigId) or not rifle) then return held.CurAmmo == 0 and press "R" end
    local better = rifle or survivor.gun(function(gun) return rounds_of(gun) > 0 end)
    if better then press(key_of(better)) end
end

-- The middle of the next circle, and whether a point is well inside it.
local function safe_ground(circle, point)
    local middle = circle.InnerCenter
    middle = Engine.Vector3(middle.X, point.Y, middle.Z)
    return middle, not circle.isStartBattle or (middle - point):Length() < circle.InnerRadius * SAFE_SHARE
end

-- Calls `each_look` twice a second.
function survivor.play_until(what, is_done, each_look)
    local me, circle = players.me(), survivor.all(Circle)[1]
    local enemies, goods, prey, next_look, heals_until, sought = {}, nil, nil, 0, 0, {}

    -- Two guns that he has are not swapped as he passes: he has to ask for it.
    local function is_better_gun(item)
        return item.mType == Kind.Weapon and is_rifle(item.ItemId) and not has_rifle()
    end

    local function is_worth_fetching(item)
        local is_near = fight.metres_to(item) < (is_better_gun(item) and RIFLE_METRES or LOOT_METRES) or not survivor.is_armed()
        local is_level = math.abs(item.Transform.Position.Y - me.Transform.Position.Y) < SAME_FLOOR_METRES
        local is_first_need = hands.weapon() or item.mType == Kind.Weapon
        local is_untried = (sought[item.NetId] or 0) < GOODS_PATIENCE_SECONDS
        return item.ownerId < 1 and is_near and is_level and is_first_need and is_untried
            and (is_better_gun(item) or me.Actor.playerController.AgentProxy:AutoPickup(item))
    end

    local function look()
        enemies, goods = survivor.enemies(), fight.nearest(survivor.all(Item), is_worth_fetching)
        prey = fight.nearest(enemies, function(enemy) return fight.is_alive(enemy) and fight.metres_to(enemy) < HUNT_METRES end)
        if goods then sought[goods.NetId] = (sought[goods.NetId] or 0) + LOOK_SECONDS end
        if goods and is_better_gun(goods) and fight.metres_to(goods) < REACH_METRES then me.SyncNetComp:Cmd_PickupItem(goods.NetId) end
        -- With a gun's key he would break off his medicine.
        if not players.is_in_state(me, "Alive", "UseItem") then tend_weapons() end
        if each_look then each_look() end
    end

    local function is_target(enemy)
        return fight.metres_to(enemy) < (is_rifle(hands.weapon().ConfigId) and LONG_SHOT_METRES or SHORT_SHOT_METRES) and fight.can_shoot(enemy)
    end

    local function place_of(thing)
        return thing and not thing.SceneObject.IsDestroyed and thing.Transform.Position
    end

    local function act()
        local now, here = Engine.Time.Now, me.Transform.Position
        local target = survivor.is_armed() and fight.nearest(enemies, is_target)
        if target then return fight.shoot_at(target) end
        if not circle:CalcInSafe(here) and circle.Poisoning then return fight.run_toward((safe_ground(circle, here))) end
        if now < heals_until then return end
        if survivor.wounds() > BAD_WOUNDS and now > heals_until + HEAL_SECONDS and Bag.Instance:GetBagConsumeInfoList().Count > 0 then
            heals_until = now + HEAL_SECONDS
            fight.rest()
            return press "H"
        end
        local middle, is_safe = safe_ground(circle, here)
        local may_stray = is_safe or not survivor.is_armed()
        fight.run_toward(survivor.is_armed() and place_of(prey) or may_stray and place_of(goods) or middle)
    end

    play.wait_for(what, is_done, function()
        if not me.StateComp:CheckCurState(State.Alive) or me.Actor.Died then return end
        if Engine.Time.Now >= next_look then
            next_look = Engine.Time.Now + LOOK_SECONDS
            look()
        end
        act()
    end)
    fight.rest()
end

return survivor
