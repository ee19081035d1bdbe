-- options: --set ServerConfig.enableTestCommands=true --set ServerConfig.enableParachuting=false --set ServerConfig.enableAI=false --set ServerConfig.aiPlayerCount=0 --set BattleModel.1001.PreBattleTime=1 --set BattleConfig.16.Para=900|6|15|30|80|6|12|4|240|240|240|1|5 --set CreatureAttributesConfig.1.PatrolTime=100
-- What lives and breaks on the island: a box, drums, bananas and their peel, a chicken, and the dragon.
local arms, hands, lobby, play = require "lib/arms", require "lib/hands", require "lib/lobby", require "lib/play"
local players, things, walk, find = require "lib/players", require "lib/things", require "lib/walk", require("reflection").find

local Vector3, BagModel = Engine.Vector3, find "Tavrin.Items.BagModel"
local go, open, shoot_until = things.go, things.open, things.shoot_until
local Bombing = find "Tavrin.World.BombingAreaManager"
find "Tavrin.World.BombDragon"

local AUTO_PICKUP = 601
local SKYLARK, BANANA, PEEL = 10101001, 40401001, 10403001
local SAWMILL_DRUMS, SAWMILL_HUT, ORCHARD_TREE = Vector3(925, 6, 1065), Vector3(911, 6, 1024), Vector3(1192, 8, 882)
local BOMBING_AREA = "ControlPlayerView/BattleMap/littleMap/recLittleMap/map/bombArea"

lobby.wait_until_online()
require("Settings").set(AUTO_PICKUP, 0)
play.click "LobbyView/content/modes/Survival/practice"
lobby.wait_for_battle()
lobby.wait_for_end_of_warm_up()
local me = players.me()
players.wait_for_state(me, "Alive")

arms.take(SKYLARK)
open(things.wait_for("World.SceneBox", 80)[1], "box")

-- One shot lights a drum, the next blows it up, and it takes the other two with it.
go(SAWMILL_DRUMS + Vector3(0, 0, -3))
local drums, stood = things.wait_for("World.SceneOilDrum", 6, 3), me.Transform.Position
shoot_until("a drum to burn", function() return drums[1].IsBurning end, drums[1], 0.6)
play.pass(0.6)
play.shot "drum-burns"
hands.shoot_until("the drum to be empty", function() return drums[1].curHp < 1 end, things.mark(drums[1], 0.6))
play.pass(0.6)
play.shot "drum-blast"
play.wait_for("all three to be gone", function() return drums[2].IsDestroyed and drums[3].IsDestroyed end)
play.pass(1)
assert(players.health(me) < 100, "The blasts did not hurt him.")
assert((me.Transform.Position - stood):Length() > 1, "The blasts did not push him.")

go(ORCHARD_TREE + Vector3(-5, 0, -4))
local tree = things.wait_for("World.SceneBananaTree", 8)[1]
players.look_at(things.mark(tree, 2)())
play.shot "trees"
shoot_until("the bananas to fall", function() return tree._isDied end, tree, 2)
play.pass(0.7)
play.shot "bananas-fall"
go(tree.Transform.Position + Vector3(0, 0, 2.2))
hands.pick_up(BANANA)
local peel = play.wait_for("the banana to leave its peel", function()
    local rows = BagModel.Instance:GetBagInfoList()
    for i = 0, rows.Count - 1 do
        if rows:get_Item(i).itemID == PEEL then return rows:get_Item(i) end
    end
end, function()
    play.tap "H"
    play.pass(2.5)
end)

-- He lays it, walks off, and comes back over it.
go(ORCHARD_TREE + Vector3(4.5, 0, 4.5))
local x, z = me.Transform.Position.X, me.Transform.Position.Z
me.SyncNetComp:Cmd_AbandonItem(peel.netID, 1)
local trap = things.wait_for("World.TrapBananaPeel", 1)[1]
walk.along { x, z - 4 }
assert(trap.beAllSet, "He has slipped on the peel that he was leaving.")
players.look_at(trap.Transform.Position)
play.shot "peel"
play.hold "W"
play.wait_for("him to slip", function() return not trap.beAllSet end)
play.release "W"
play.pass(0.3)
play.shot "slip"
play.pass(2)
assert(not hands.weapon(), "He has kept his gun.")
arms.take(SKYLARK)

local hen = things.wait_for("Ai.Animal", 60)[1]
go(hen.Transform.Position + Vector3(2.5, 0.3, 0))
players.look_at(things.mark(hen, 0.4)())
play.shot "chicken"
shoot_until("the chicken to die", function() return hen.died end, hen, 0.4)
play.pass(0.8)
play.shot "chicken-dead"
go(hen.Transform.Position + Vector3(0, 0.3, 0))
hands.pick_up(Configs.CreatureAttributesConfig[hen.ID].DeathItemID[1])
play.wait_for("the chicken to be gone", function() return hen.IsDestroyed end)

-- Areas are random: it is drawn until one lies over the Sawmill.
local bombing = Engine.Scenes.FindObject("BombingAreaManager"):Get(Bombing)
local dragon = bombing.bombDragon
bombing:RefreshBombArea()
play.wait_for("the dragon", function() return dragon.isReadyBomb end)
repeat dragon:RecoverStartBomb() until (dragon.bombingPoint - Vector3(900, 106, 1060)):Length() < 6
go(SAWMILL_HUT + Vector3(0, 0.2, 0))
play.widget(BOMBING_AREA)
assert(not dragon.isBombing, "The bombs came before the warning was over.")

me.CharDataOwner:SetCurrentHealth(100)
bombing:Bomb(SAWMILL_HUT + Vector3(1, 5.5, 0))
assert(players.health(me) == 100, "A bomb has hurt him through the roof.")
go(SAWMILL_HUT + Vector3(-11, 0, -12))
bombing:Bomb(me.Transform.Position + Vector3(0, 0, 3))
assert(players.health(me) < 100, "A bomb has not hurt him in the open.")

players.look_at(dragon.Transform.Position)
play.shot "dragon"
play.wait_for("the bombs", function() return dragon.isBombing end)
play.pass(1.5)
play.shot "dragon-spits"
players.look_at(Vector3(900, 14, 1060))
play.pass(0.2)
play.shot "bombs"
shoot_until("the dragon to die", function() return dragon.CurrentHealth < 1 end, dragon, 0)
play.pass(0.9)
play.shot "dragon-falls"
play.gone(BOMBING_AREA)
play.pass(4.5)
open(things.wait_for_chest(), "chest")
