-- options: --set ServerConfig.enableTestCommands=true --set ServerConfig.enableAI=false --set BattleModel.1001.PreBattleTime=3000
-- The bag screen in Survival's warm-up, with the mouse. After each move the screen and the records from the server must agree.
local lobby, play, players = require "lib/lobby", require "lib/play", require "lib/players"
local Battle, find = require "Battle", require("reflection").find

local Slot = find "Tavrin.Items.CharEqpItemType"
for _, name in ipairs { "Items.CharEqpItemBase", "Items.CharEqpItemGun", "Items.CharEqpItemArmor" } do find("Tavrin." .. name) end

local SKYLARK, HERON, SPARROW, BAT, RED_DOT = 10101001, 10101002, 10201001, 10301002, 20102001
local HELMET, ARMOUR, PACK, SHELLS, SODA, FRAG = 30200002, 30100002, 30300002, 40100004, 30600001, 10401001
local AUTO_PICKUP, SOLO, SQUARE = 601, 9, Engine.Vector3(850, 6.1, 764)
local VIEW = "BagView/Columns/"
local MAIN, RESERVE = VIEW .. "Weapons/Main", VIEW .. "Weapons/Reserve"

local me = players.me

local function name_of(id) return find("Tavrin.Config.ItemConfigUtils").GetItemConfigDisplayName(id) end

local function find_row(list, id)
    for _, row in ipairs(play.children(VIEW .. list .. "/List/Viewport/content")) do
        if row:Find("Name"):Get(Engine.Text).Value == name_of(id) then return row end
    end
end

local function row(list, id, count)
    return play.wait_for(("%s in %s"):format(name_of(id), list), function()
        local found = find_row(list, id)
        return found and (not count or found:Find("Num"):Get(Engine.Text).Value == tostring(count)) and found
    end)
end

local function wait_until_worn(slot, id)
    play.wait_for(("%s to hold %d"):format(slot, id), function()
        local record = me().CharData:GetEqpDataOrin(Slot[slot])
        return (record and record.ItemID or 0) == id
    end)
    play.pass(0.3)
end

local function lay_down(id)
    me().SyncNetComp:TestCreateItem(id)
    return row("Near", id)
end

local function open()
    play.tap "Tab"
    play.widget "BagView"
end

lobby.wait_until_online()
require("Settings").set(AUTO_PICKUP, 0)
Battle.play(Configs.BattleModel[Battle.SURVIVAL], SOLO, "")
lobby.wait_for_battle()
play.wait_for("his figure", function() return me() and me().Actor.ClientHasLoadOver end)
-- The server has no deck: what is dropped up there lands on the island.
players.go(SQUARE)
play.pass(1)
open()
play.shot "empty"

-- From the ground.
play.drag(lay_down(SKYLARK), MAIN)
wait_until_worn("WeaponMain1", SKYLARK)
play.wait_for_text(MAIN .. "/Box/Name", name_of(SKYLARK))
play.drag(lay_down(HERON), RESERVE)
wait_until_worn("WeaponMain2", HERON)
play.drag(lay_down(PACK), VIEW .. "Pack")
wait_until_worn("Bag", PACK)
for _, id in ipairs { SPARROW, BAT, HELMET, ARMOUR, SODA, FRAG, SHELLS } do
    play.click(lay_down(id))
    play.wait_for(name_of(id) .. " to be taken", function() return not find_row("Near", id) end)
end

-- A part: onto a gun, to the other, into the bag, and back by its tips.
play.drag(lay_down(RED_DOT), RESERVE, function() play.shot "dragging" end)
wait_until_worn("WeaponMain2_Scope", RED_DOT)
play.drag(RESERVE .. "/Box/Parts/Mirror", MAIN)
wait_until_worn("WeaponMain1_Scope", RED_DOT)
play.gone(RESERVE .. "/Box/Parts/Mirror/Icon")
play.drag(MAIN .. "/Box/Parts/Mirror", VIEW .. "Bag")
wait_until_worn("WeaponMain1_Scope", 0)
play.click(row("Bag", RED_DOT))
play.click "BagView/Tips/Equip"
play.wait_for("the sight to leave the bag", function() return not find_row("Bag", RED_DOT) end)

-- The guns change places.
play.drag(RESERVE .. "/Box/Model", MAIN)
wait_until_worn("WeaponMain1", HERON)
play.wait_for_text(RESERVE .. "/Box/Name", name_of(SKYLARK))

-- Half a stack.
local shells = tonumber(row("Bag", SHELLS):Find("Num"):Get(Engine.Text).Value)
play.click(row("Bag", SHELLS))
play.click "BagView/Tips/DropSome"
play.shot "split"
play.click "BagView/Split/Panel/Confirm"
row("Near", SHELLS, math.floor(shells / 2))
row("Bag", SHELLS, math.ceil(shells / 2))

play.click(row("Bag", SODA))
play.pass(0.3)
play.shot "tips"
play.tap "Escape"
play.gone "BagView/Tips"

play.click(play.children(VIEW .. "Tabs/Viewport/content")[2])
play.click(VIEW .. "Clothes/Tabs/second")
play.click(VIEW .. "Clothes/Change")
play.widget(VIEW .. "Clothes/Tabs/second/UseHight")
play.wait_for("the second outfit", function() return me().CharData.curUseIndex == 1 end)
play.pass(1)
play.shot "clothes"

play.drag(VIEW .. "Head", VIEW .. "Abandon")
wait_until_worn("Helmet", 0)
row("Near", HELMET)

-- Closed and opened again, it still knows what he carries.
play.tap "Tab"
play.gone "BagView"
play.shot "closed"
open()
play.click(row("Bag", SODA))
play.click "BagView/Tips/Use"
play.wait_for("the soda to be drunk", function() return not find_row("Bag", SODA) end)
play.shot "bag"
