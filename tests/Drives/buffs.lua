-- options: --set ServerConfig.enableTestCommands=true
-- In Training a bandage heals, a drink fills energy, and the bar shows and explains buffs.
local arms, lobby, play = require "lib/arms", require "lib/lobby", require "lib/play"
local find = require("reflection").find
local Characters = find "Tavrin.Character.CharacterManager"
for _, name in ipairs { "Character.CharacterDataOwner", "Buffs.BufferSyncComp", "Buffs.SurvivalBufferSyncComp" } do find("Tavrin." .. name) end

local BANDAGE, SODA = 40300001, 30600001
local SPRINT, SHIELD, BLINK = 60130001, 70123456, 60121208
local BAR = "ControlPlayerView/BoxBuffer"

lobby.enter("Training")
arms.stand_at(96, 36)
local player = Characters.GetLocalCharacter()
local data = player.CharDataOwner

local function use(item)
    arms.pick_up(item)
    play.widget "ControlPlayerView/RecConsume/ConsumeBox/UseBtn"
    play.pass(0.5)
    play.tap "H"
end

use(SODA)
play.wait_for("energy", function() return data.curEnergy > 30 end)
play.pass(0.3)
play.shot "energy"

data:EneryModify(-100)
data:SetCurrentHealth(40)
use(BANDAGE)
play.wait_for("the bandage to heal", function() return data.currentHealth == 55 end)
play.pass(0.3)
play.shot "healed"

local before = #play.children(BAR)
for _, id in ipairs { BLINK, SHIELD, SPRINT } do player.Buffer:ServerDoAddBuffer(id) end
play.wait_for("three more icons", function() return #play.children(BAR) == before + 3 end)
play.tap "D6"
play.wait_for("the blink", function() return player.Transform.Position.Z > 43 end)

local shields_icon = play.children(BAR)[2]
play.hold "LeftAlt"
play.drag(shields_icon, shields_icon, function()
    play.wait_for_text("BuffDescView/name", Texts.of(Configs.Buff_Data[SHIELD].BuffNameKey))
    play.pass(0.4)
    play.shot "bar"
end)
play.release "LeftAlt"
play.gone "BuffDescView"
play.wait_for("the icon to blink", function() return shields_icon:Get(Engine.Image).Color.A < 1 end)
assert(player.Buffer:CheckHasBufferServer(SHIELD))
play.wait_for("sprint and shield to end", function() return #play.children(BAR) == before + 1 end)
