-- The weapons of the player. It needs a server that takes test commands.
local play, find = require "lib/play", require("reflection").find

local CharacterManager, BagModel = find "Tavrin.Character.CharacterManager", find "Tavrin.Items.BagModel"
for _, name in ipairs {
    "Character.CharacterNetCore", "Character.CharacterActor", "Character.SyncComp",
    "Items.BagInfo", "Items.WeaponInfo", "Combat.WeaponsManger", "Combat.WeaponController",
} do find("Tavrin." .. name) end
local Item = find "Tavrin.Items.Item"

local PLACE_SECONDS, AT_HIS_FEET_METRES = 0.3, 5

local arms = {}

local function player() return CharacterManager.GetLocalCharacter() end

-- Only a host can be put somewhere so.
function arms.stand_at(x, z)
    player().Transform.Position = Engine.Vector3(x, 0.05, z)
    play.pass(0.4)
end

function arms.in_hand()
    return player().Actor.m_WeaponsManger:GetActiveWeapon()
end

local function goods_of(id)
    local goods, all = {}, Drive.FindNetworked(Item)
    for i = 0, all.Count - 1 do
        local item = all:get_Item(i)
        if item.ItemId == id then goods[item.NetId] = item end
    end
    return goods
end

-- Has an item laid at his feet, and picks it up, unless he has done so by himself already.
function arms.pick_up(id)
    -- It is laid where the server knows him, and he may only just have come here.
    play.pass(PLACE_SECONDS)
    local sync, old = player().SyncNetComp, goods_of(id)
    sync:TestCreateItem(id)
    local item = play.wait_for(id .. " to be laid down", function()
        for net_id, each in pairs(goods_of(id)) do
            if not old[net_id] and (each.Transform.Position - player().Transform.Position):Length() < AT_HIS_FEET_METRES then return each end
        end
    end)
    if item.ownerId < 1 then sync:Cmd_PickupItem(item.NetId) end
    play.pass(0.3)
end

-- Picks a weapon up, and waits until he has its model in his hand. His hands must be empty.
function arms.take(id)
    arms.pick_up(id)
    return play.wait_for(id .. " to be in hand", function()
        local weapon = arms.in_hand()
        return weapon and weapon.ConfigId == id and weapon.transform and weapon
    end)
end

-- Drops the weapon in hand, and the parts and rounds that it leaves in the bag.
function arms.drop()
    local sync, weapon = player().SyncNetComp, arms.in_hand()
    sync:Cmd_DropEquipment(weapon.EqpItemType, weapon.NetId)
    play.wait_for("the weapon to be dropped", function() return not arms.in_hand() end)
    play.pass(0.2)
    local rows = BagModel.Instance:GetBagInfoList()
    for i = rows.Count - 1, 0, -1 do sync:Cmd_AbandonItem(rows:get_Item(i).netID, rows:get_Item(i).itemNum) end
end

return arms
