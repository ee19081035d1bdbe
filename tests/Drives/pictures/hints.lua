-- options: --set ServerConfig.enableTestCommands=true --set BattleModel.1001.PreBattleTime=8 --set ServerConfig.enableAI=false --set BattleMatch.9.MaxCount=1
-- A picture of every hint but that for a downed mate, whose marker is a box's, with its control or thing in sight. Those of the flight come by themselves; the others are asked for.
local arms, flight, hints, lobby = require "lib/arms", require "lib/flight", require "lib/hints", require "lib/lobby"
local play, players, things, windows = require "lib/play", require "lib/players", require "lib/things", require "lib/windows"
local find = require("reflection").find

local GuideType, GuideView, GuidanceCase, Vector3 = find "Tavrin.Home.GuideType", find "Tavrin.Home.GuideView", find "Tavrin.Home.GuidanceCase", Engine.Vector3
local SKYLARK, HERON, BANDAGE, AUTO_PICKUP = 10101001, 10101002, 40300001, 601
local SQUARE = Vector3(850, 6, 740)

local function shoot(name)
    play.wait_for("the hint " .. name, function() return hints.current() == name end)
    play.pass(0.4)
    play.shot(name)
end

local view

local function case_of(name)
    for _, id in ipairs(ConfigKeys.Guidance) do
        local case = GuidanceCase.New(id)
        if tostring(case.GuideType) == name then return case end
    end
end

-- A thing needs its marker, so it is asked for. The others show whatever he is doing.
local function show(name, thing)
    local manager = players.me().Actor.m_GuidanceManager
    manager:Dispose()
    if view then view:Dispose() end
    if thing then
        manager:Init()
        manager:Withdraw(GuideType.Fire) -- he has a gun in his hand
        manager:OnGuideStartHandler(GuideType[name], thing.NetId)
        return shoot(name)
    end
    view = GuideView.New()
    view:SetData(case_of(name))
    play.pass(0.4)
    play.shot(name)
end

local function show_from_afar(name, thing, metres)
    things.go(thing.Transform.Position + Vector3(0, 1, -metres))
    players.look_at(thing.Transform.Position + Vector3(metres / 6, 2, 0))
    show(name, thing)
end

-- A host makes a prop only when its player comes near.
local function visit(manager, prop)
    things.go(Drive.FindComponents(find("Tavrin.World." .. manager), false):get_Item(0).Transform:GetChild(0).Position + Vector3(0, 1, -3))
    return things.wait_for("World." .. prop, 20)[1]
end

lobby.wait_until_online()
windows.choose_language()
require("Settings").set(AUTO_PICKUP, 0)
play.click "LobbyView/content/modes/Survival/practice"
lobby.wait_for_battle()
shoot "Move"
play.hold "W"
shoot "Rotate"
play.release "W"
hints.look_around()
shoot "Parachuting"
flight.jump()
shoot "ParachutingOp"
shoot "AirshipAllow"
shoot "Explore"

things.go(SQUARE)
arms.take(SKYLARK)
arms.pick_up(HERON)
arms.pick_up(BANDAGE)
for _, name in ipairs { "Fire", "ChangeWeapon", "GetOffWeapon", "Kill", "UseItem", "ActiveSkill", "EnergyCharge" } do show(name) end
players.me().SyncNetComp:TestCreateItem(BANDAGE)
play.widget "ControlPlayerView/NearBtn"
show "Pickup"

show_from_afar("OilDrum", visit("BombDrumManager", "SceneOilDrum"), 12)
show_from_afar("BananaTree", visit("BananaTreeManager", "SceneBananaTree"), 30)

things.go(SQUARE)
play.widget "ControlPlayerView/BattleMap/littleMap/bgPoisonHint"
show "Shrink"

-- He is alone on the island, so an empty box stands in for the fallen, and the prompts are shown by hand.
local template = find("Tavrin.Battle.BattleHelper").LoadResourcesPrefab(find("Tavrin.App.RESOURCES_RES_NAME").COMMON_EXPRESSBOX)
local ground = players.me().Transform.Position + Vector3(0, 0, 8)
find("Tavrin.Network.NetworkServer").Spawn(template:Instantiate(ground, players.me().Transform.Rotation))
local box = things.wait_for("World.ExpressBox", 20)[1]
players.look_at(ground + Vector3(-2, 1, 0))
show("KilledBox", box)
for name, prompt in pairs { PickupBox = "BoxBtn", RescueOp = "RescueBtn" } do
    local control, is_shown = play.widget("ControlPlayerView"):Find(prompt), true
    require("frame").each(function() control.Active = is_shown end)
    show(name)
    is_shown = false
end
