-- options: --set ServerConfig.enableParachuting=false --set ServerConfig.enableAI=false --set ServerConfig.enableTestCommands=true --set BattleMatch.9.MaxCount=1 --set BattleModel.1001.PreBattleTime=2 --set BattleConfig.53.Para=1 --set BattleConfig.31.Para=3 --set BattleConfig.32.Para=80|300|30|60 --set PoisonCircleConfig.1.CircleRadius=400 --set PoisonCircleConfig.1.PoisonSafeTime=1 --set PoisonCircleConfig.2.CircleRadius=20 --set PoisonCircleConfig.2.FindPointRadius=1 --set PoisonCircleConfig.2.PoisonSafeTime=1000
-- What is worth running to, as the client of a dedicated server has it: a sword and an airdrop. Then the poison, and his own box.
local lobby, play, players = require "lib/lobby", require "lib/play", require "lib/players"
local find = require("reflection").find

local Vector3, Ground, Bag = Engine.Vector3, find "Tavrin.World.SceneRaycastHelper", find "Tavrin.Items.BagModel"
local SWORD, DEADLY, UP = 10301006, -1000, Engine.Vector3(0, 1, 0)

local function first(class)
    return play.wait_for(class, function()
        local found = Drive.FindComponents(find("Tavrin." .. class), false)
        return found.Count > 0 and found:get_Item(0)
    end)
end

local function stand_west_of(point, metres)
    players.go(Ground.GetGroundPoint(point + Vector3(-metres, 50, 0), 300))
    play.pass(0.5)
end

lobby.enter "Survival"
local me = players.me()
players.wait_for_state(me, "Alive")

local sword = first "Items.EnergyItem"
stand_west_of(sword.Transform.Position, 1)
play.wait_for("the sword to be in his hand", function() return players.weapons(me):find(SWORD .. "*", 1, true) end, function()
    play.tap "F"
    play.pass(4)
end)

local crate = first "World.DecorateAirdrop"
play.wait_for("the crate to smoke", function() return crate.IsShowEffect end)
play.pass(1.5)
players.go(crate.Transform.Position + UP * 1.6)
play.wait_for("its goods to be in reach", function() return Bag.Instance._AirBagInfoList.Count > 0 end)
play.shot "airdrop"

assert(not me.CharData.InPoisonArea, "he is poisoned inside the circle")
local health = players.health(me)
stand_west_of(first("World.PoisonCircle").OuterCenter, 410)
play.wait_for("the poison to hurt", function() return me.CharData.InPoisonArea and players.health(me) < health end)
play.shot "poison"

me.CharDataOwner:Cmd_testChangeHp(DEADLY)
local box = first "World.ExpressBox"
play.wait_for("his box to glow", function() return box.qualityEffectObj end)
assert((box.Transform.Position - me.Transform.Position):Length() < 1, "his box is not where he fell")
