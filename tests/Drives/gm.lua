-- options: --set ServerConfig.enableParachuting=false --set ServerConfig.aiPlayerCount=12 --set BattleModel.1001.PreBattleTime=1 --set PoisonCircleConfig.1.PoisonSafeTime=900 --set BattleConfig.16.Para=900|60|15|30|80|6|12|4|240|240|240|1|5
-- Every button of the GM panel, three times: with the shipped settings, on somebody else's object, and with enableGM.
local lobby, play, players = require "lib/lobby", require "lib/play", require "lib/players"
local things, find = require "lib/things", require("reflection").find

local Vector3, ServerConst, ConfigsHelper = Engine.Vector3, find "Tavrin.Net.ServerConst", find "Tavrin.Config.ConfigsHelper"
for _, name in ipairs { "Ai.AIDataManager", "World.BombDragon" } do find("Tavrin." .. name) end

local PANEL, SAWMILL_YARD = "GmView/panel/", Vector3(900, 6, 1012)
local GM_BUTTON = Engine.Vector2(38, 162) -- canvas units from the top left
local SWORD, PIG = 10301006, 2

local function only(class) return Drive.FindComponents(find("Tavrin." .. class), false):get_Item(0) end

local function click_gm_button()
    local point = Engine.Vector2(0, Engine.Screen.Size.Y) + Engine.Vector2(GM_BUTTON.X, -GM_BUTTON.Y) * (1 / Engine.Canvas.UnitsPerPixel)
    play.hold "LeftAlt"
    for _, is_down in ipairs { false, true, false } do
        Engine.Input.FeedPointer(-1, point, is_down)
        play.frames(2)
    end
    play.release "LeftAlt"
end

lobby.wait_until_online()
click_gm_button()
Test.showGmView()
assert(not play.find "GmView" and not ServerConst.enableGM, "GM is on in the shipped settings.")
GameMain.instance.pcGmSwitch = true
click_gm_button()
play.widget(PANEL .. "scenes")
play.shot "gm-lobby"
play.click(PANEL .. "scenes/SkillTest")
play.click "TestSceneView/bar/back"

play.click "LobbyView/content/modes/Survival/practice"
lobby.wait_for_battle()
lobby.wait_for_end_of_warm_up()
local me = players.me()
players.wait_for_state(me, "Alive")
local bots, circle, dragon = only("Ai.SurvivalAIManager"), only "World.PoisonCircle", only "World.BombDragon"
bots.Enabled = false -- or its own timetable would bring bots, and let them die
things.go(SAWMILL_YARD)
players.look_at(me.Transform.Position + Vector3(0, 0, -4))
click_gm_button()
play.widget(PANEL .. "things")
local place = GmTools.AimedPlace(me.Transform)

-- Gives a function that counts those of a class around the crosshair, at any height.
local function count(class, is_wanted)
    return function()
        local all, found = Drive.FindNetworked(find("Tavrin." .. class)), 0
        for i = 0, all.Count - 1 do
            local thing = all:get_Item(i)
            local way = thing.Transform.Position - place
            if Vector3(way.X, 0, way.Z):Length() < 8 and (not is_wanted or is_wanted(thing)) then found = found + 1 end
        end
        return found
    end
end

local function spare_bots() return bots.DataManager.SparedAICount end
local function dead_bots()
    local dead = 0
    for _, bot in ipairs(things.near("Character.CharacterNetCore", 1e5)) do dead = dead + (players.health(bot) < 1 and 1 or 0) end
    return dead
end

-- Each button, with what it changes.
local COMMANDS = {
    { "bots/harmless", function() return ConfigsHelper.Instance.CanAIDamagePlayer end },
    { "battle/poison", function() return circle.CloseDamge end },
    { "things/bomb", function() return players.health(me) end },
    { "things/airdrop", function() return only("World.ParadropManager").Transform.ChildCount end },
    { "things/sword", count("Items.Item", function(item) return item.ConfigId == SWORD end) },
    { "things/Pig", count("Ai.Animal", function(animal) return animal.ID == PIG end) },
    { "things/box3", count "World.SceneBox" },
    { "things/drum", count "World.SceneOilDrum" },
    { "things/tree", count "World.SceneBananaTree" },
    { "battle/area", function() return dragon.isReadyBomb end },
    { "battle/dragon", function() return dragon.isReadyBomb end },
    { "bots/death", dead_bots },
    { "bots/bot2", spare_bots },
    { "battle/teleport", function() return things.metres(me, { Transform = { Position = place } }) > 50 end },
}

local function nothing_changes(why)
    local before = {}
    for i, command in ipairs(COMMANDS) do
        before[i] = command[2]()
        play.click(PANEL .. command[1])
    end
    play.pass(3)
    for i, command in ipairs(COMMANDS) do assert(command[2]() == before[i], command[1] .. " has worked " .. why) end
end

nothing_changes "without enableGM."

-- A bot that nobody simulates is not his to command.
ServerConst.enableGM = true
local Commands = GMPlayerInteraction
GMPlayerInteraction = { Local = bots.DataManager:GetSparedAI(0).SceneObject:Get(Commands) }
nothing_changes "for a stranger."
GMPlayerInteraction = Commands

play.click(PANEL .. "battle/goods")
for _, command in ipairs(COMMANDS) do
    local path, look = unpack(command)
    local before = look()
    if path == "battle/area" then play.shot "gm-battle" end
    play.click(PANEL .. path)
    play.wait_for(path .. " to work", function() return look() ~= before end)
end
players.wait_for_state(me, "Alive")
play.pass(2.5)
assert(me.Transform.Position.Y < 500, "He has not come down again.")
play.click(PANEL .. "bots/harmful")
play.wait_for("the bots to do harm again", function() return ConfigsHelper.Instance.CanAIDamagePlayer end)

play.click(PANEL .. "client/overdraw")
play.click(PANEL .. "client/network")
assert(GmTools.BattleCamera.Replacement and only("Tools.R7NetworkManagerHUD").showGUI, "The client's own switches do nothing.")
play.shot "gm-overdraw"
