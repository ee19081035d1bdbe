-- What the player carries, as his own client sees it. `fill` needs a server that takes test commands,
-- and the automatic pick-up off.
local play, find = require "lib/play", require("reflection").find

local CharacterManager, BagModel = find "Tavrin.Character.CharacterManager", find "Tavrin.Items.BagModel"
for _, name in ipairs { "Character.CharacterNetCore", "Character.SyncComp", "Items.BagInfo", "Items.WeaponInfo" } do find("Tavrin." .. name) end

local SKYLARK, RED_DOT, BELT_BAG, RIFLE_AMMO, FIRST_AID = 10101001, 20102001, 30300001, 40100001, 40300002

local bag = {}

local function rows_of(list)
    local rows = {}
    for i = 0, list.Count - 1 do rows[#rows + 1] = list:get_Item(i).itemID .. "x" .. list:get_Item(i).itemNum end
    return table.concat(rows, " ")
end

local function wait_until_carried(expected)
    play.wait_for("the bag to hold " .. expected, function()
        local model = BagModel.Instance
        local gun = model:GetMainWeaponInfo()
        return expected == table.concat({ gun.weaponID, gun.mirrorID, model:GetBagWeaponInfo().weaponID, rows_of(model:GetBagInfoList()) }, " ")
    end)
end

-- Has goods laid at his feet, picks them up, and drops a part of a stack again.
function bag.fill()
    local sync, model = CharacterManager.GetLocalCharacter().SyncNetComp, BagModel.Instance
    for _, id in ipairs { SKYLARK, RED_DOT, BELT_BAG, RIFLE_AMMO, FIRST_AID } do
        sync:TestCreateItem(id)
        play.wait_for(id .. " to lie near", function() return model:CheckNearShow() end)
        sync:Cmd_PickupItem(model:GetNearInfoList():get_Item(0).netID)
        play.wait_for(id .. " to be taken", function() return not model:CheckNearShow() end)
    end
    play.wait_for("the rounds", function() return model:GetAmmo(SKYLARK) == 30 end)
    sync:Cmd_AbandonItem(model:GetBagInfoList():get_Item(0).netID, 12)
    bag.wait_until_filled()
end

-- Until he carries what `fill` has left him.
function bag.wait_until_filled()
    wait_until_carried(("%d %d %d %dx18 %dx1"):format(SKYLARK, RED_DOT, BELT_BAG, RIFLE_AMMO, FIRST_AID))
end

return bag
