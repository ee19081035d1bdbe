-- Training from the first click to the last shot, with nothing but keys and mouse; then all of it again.
local hands, play, players = require "lib/hands", require "lib/play", require "lib/players"
local range, walk, find = require "lib/range", require "lib/walk", require("reflection").find

local BagModel, Pose = find "Tavrin.Items.BagModel", find "Tavrin.Character.eActorState"
for _, name in ipairs { "Items.WeaponInfo", "Items.AvatarChar", "Combat.WeaponBase" } do find("Tavrin." .. name) end
local Vector3 = Engine.Vector3

local HUD = "ControlPlayerView/"
local SKYLARK, BAT = 10101001, 10301002
local RED_DOT, SCOPE_4X, PIERCING_BARREL = 20102001, 20102004, 20106002
local HELMET, ARMOUR, PACK = 30200002, 30100002, 30300003
local FRAG, SMOKE, BANDAGE = 10401001, 10402001, 40300001
local BANDAGE_HELPS_BELOW = 75
-- They keep as many as were ever needed at once.
local LASTING_POOLS = { AudioMgr = true, CoroutinePoolTrs = true }

-- Each gun, with a target for the hip and one for the sights.
local GUNS = {
    { 10201001, "10m", "25m" }, { 10201002, "10m", "25m" },                        -- pistols
    { 10101001, "10m", "50m" }, { 10101002, "10m", "35m" }, { 10101003, "25m", "50m" }, -- rifles
    { 10105005, "10m", "25m" }, { 10106001, "10m", "10m" }, { 10106002, "10m", "25m" }, -- submachine gun, shotguns
    { 10102001, "10m", "75m" }, { 10103001, "10m", "100m" }, { 10103002, "10m", "150m" }, -- marksman, snipers
    { 10104001, "25m", "35m" },                                                    -- machine gun
    { 10107001, "10m" }, { 10107002, "10m", hold_seconds = 1.5 },                  -- launcher, bow
}

local function bag() return BagModel.Instance end

local function check_fresh_start()
    assert(players.weapons(players.me()) == "" and bag():GetBagInfoList().Count == 0, "he carries something")
    assert(bag():GetHeadWeaponInfo().weaponID == 0 and players.health(players.me()) == 100)
    assert(not range.shows_effect "fx_smoke_bomb")
    assert(play.text(HUD .. "KeyLegend/Forward/Key") == "W A S D")
    play.pass(0.5)
    play.shot "start"
end

local function dress()
    local bare = players.me().Actor:combineAvatarAndEquip().Length
    range.fetch(HELMET, ARMOUR, PACK)
    for _, tile in ipairs { "Amor/helmet", "Amor/clothes", "BagBtn" } do play.widget(HUD .. tile) end
    assert(bag():GetBagWeaponInfo().weaponID == PACK)
    assert(players.me().Actor:combineAvatarAndEquip().Length >= bare + 2, "his figure wears no helmet or armour")
    play.shot "dressed"
end

local function take_gun(id)
    if not players.weapons(players.me()):find(id, 1, true) then range.fetch(id) end
    if not (hands.weapon() and hands.weapon().ConfigId == id) then
        play.tap(id == bag():GetMainWeaponInfo().weaponID and "D1" or id == bag():GetReserveWeaponInfo().weaponID and "D2" or "D3")
    end
    local gun = hands.wait_for_weapon(id)
    if bag():GetAmmo(id) == 0 then range.fetch(gun:GetAmmoId()) end
    return gun
end

local function fire_every_gun()
    for _, row in ipairs(GUNS) do
        local id, from_hip, down_sights = unpack(row)
        take_gun(id)
        range.go_to_line()
        range.hit(from_hip, row.hold_seconds)
        play.shot("hip-" .. id)
        if down_sights then
            hands.aim(true)
            range.hit(down_sights)
            play.wait_for("the target to ring", function() return range.is_heard "hit_target" end)
            play.shot("sights-" .. id)
            hands.aim(false)
        end
        if not hands.is_out_of_ammo() then hands.reload() end
    end
end

local function change_mode_and_scope()
    take_gun(SKYLARK)
    local fire = players.me().Actor.playerController.m_Weapon
    local mode = fire.fireMode
    play.tap "B"
    play.wait_for("another fire mode", function() return fire.fireMode ~= mode end)

    range.fetch(hands.weapon():GetAmmoId()) -- the walls are too far to come back for more
    range.fetch(RED_DOT, SCOPE_4X, PIERCING_BARREL, FRAG, FRAG, SMOKE, BANDAGE)
    range.go_to_line()
    local scope = bag():GetActiveWeaponInfo().mirrorID
    assert(scope ~= 0 and bag():GetActiveWeaponInfo().UniqueID == PIERCING_BARREL, "the parts are not on the gun")
    hands.aim(true)
    range.hit "50m"
    play.shot "scope"
    Engine.Input.FeedScroll(1)
    play.wait_for("the other scope", function() return bag():GetActiveWeaponInfo().mirrorID == RED_DOT + SCOPE_4X - scope end)
    hands.aim(true)
    range.hit "35m"
    play.shot "other-scope"
    hands.aim(false)
end

local function walk_through_house()
    walk.along({ 98, 22 }, { 52, 22 }, { 43.5, 28 }, { 43.5, 41 })
    assert(walk.place().Y > 0.15, "he is not on the house's floor")
    play.shot "house"
    walk.along { 43.5, 52 }
end

local function shoot_at_walls()
    walk.along { 41, 67 }
    local stone, gun = range.target "stone", hands.weapon()
    local rounds = gun.CurAmmo
    hands.shoot_until("five shots at the stone wall", function() return gun.CurAmmo <= rounds - 5 end, function() return range.middle_of(stone) end)
    play.pass(0.3)
    assert(stone.CurrentHealth == stone.MaxHealth, "a shot went through the stone")
    play.shot "stone"
    walk.along { 33, 67 }
    range.hit "wood"
    play.shot "wood"
end

local function throw_grenades()
    walk.along({ 58, 50 }, { 58, 22 }, { 98, 22 }, { 98, 30 })
    players.look_at(Vector3(96, 0, 44))
    hands.throw(SMOKE, function() play.shot "arc" end)
    range.wait_for_effect "fx_smoke_bomb"
    play.pass(3)
    play.shot "smoke"

    local target = range.target "10m"
    walk.along { 93, 33 }
    players.look_at(target.Transform.Position)
    local health = target.CurrentHealth
    hands.throw(FRAG, function() play.pass(3.8) end)
    play.wait_for("the grenade to hurt the target", function() return target.CurrentHealth < health end)
    play.shot "blast"
end

local function hold_grenade_too_long()
    hands.throw(FRAG, function()
        play.wait_for("his own grenade to hurt him", function() return players.health(players.me()) < BANDAGE_HELPS_BELOW end)
    end)
    play.pass(1)
    play.shot "hurt"
end

local function use_bandage()
    local count = tonumber(play.text(HUD .. "RecConsume/ConsumeBox/UseBtn/UseIcon/UseText"))
    play.tap "H"
    play.widget(HUD .. "TimeBox")
    play.pass(1)
    play.shot "bandage"
    play.wait_for_text(HUD .. "RecConsume/ConsumeBox/UseBtn/UseIcon/UseText", tostring(count - 1))
end

local function swing_bat()
    range.fetch(BAT)
    hands.take_out(BAT)
    range.go_to_line()
    walk.along { 90.3, 38.6 }
    range.hit "10m"
    play.shot "bat"
end

local function swim()
    local actor = players.me().Actor
    walk.along({ 98, 30 }, { 98, 22 }, { 146, 22 }, { 174, 35 })
    assert(actor.PoseState == Pose.Swimming, "he does not swim")
    play.shot "swimming"
    walk.along { 155, 30 }
    assert(actor.PoseState == Pose.Stand, "he swims on land")
end

-- How many objects of each name there are, hidden ones too.
local function count_objects()
    play.pass(1)
    local counts, all = {}, Drive.FindComponents(Engine.Transform, true)
    for i = 0, all.Count - 1 do
        local root = all:get_Item(i).Root.Name
        local name = root .. "/" .. all:get_Item(i).Name
        if not LASTING_POOLS[root] then counts[name] = (counts[name] or 0) + 1 end
    end
    return counts
end

local function train()
    range.enter()
    for _, step in ipairs {
        check_fresh_start, dress, fire_every_gun, change_mode_and_scope, walk_through_house, shoot_at_walls,
        throw_grenades, hold_grenade_too_long, use_bandage, swing_bat, swim,
    } do step() end
    range.leave()
    return count_objects()
end

local first, second = train(), train()
for name, count in pairs(second) do
    assert(count <= (first[name] or 0), name .. " is left over")
end
